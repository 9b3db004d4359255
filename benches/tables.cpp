// The tables: loading them, looking up rows, and the memory that they take.
#include <malloc.h>

#include <unordered_map>

#include "Ratio.h"
#include "core/Text.h"
#include "data/conf/AutoLoadConf.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfigManger.h"
#include "engine/base/Log.h"
#include "engine/base/Resources.h"

namespace {
// Counts the blocks that malloc has handed out, without freed memory that the heap still holds.
std::size_t HeapBytesInUse() { return mallinfo2().uordblks; }
}  // namespace

int main() {
    Log::SetQuiet(true);
    std::vector<std::pair<const TableInfo*, std::string>> texts;
    std::size_t bytes = 0;
    for (const TableInfo& info : AllTables()) {
        // The texts are read up front, so that neither measurement includes reading files. The
        // pointer requires that the list from AllTables outlives this loop.
        texts.emplace_back(&info, *Resources::Text("Config/Auto/" + info.name));
        bytes += texts.back().second.size();
    }
    std::vector<std::unique_ptr<IConfigTable>> tables;
    const auto load = [&] {
        // Each repetition starts from nothing; freeing the previous tables is part of its time.
        tables.clear();
        for (const auto& [info, text] : texts) {
            tables.push_back(info->createTable(*info));
            tables.back()->LoadText(text, info->name);
        }
    };
    std::vector<std::vector<std::string>> cells;
    // The yardstick does the least that a plain parser would: the lines "1,2" and "3,4" become two
    // vectors of two strings each.
    const auto split = [&] {
        cells.clear();
        for (const auto& [info, text] : texts) {
            for (const std::string& line : Split(text, "\n")) cells.push_back(Split(line, ","));
        }
    };
    bool good = CompareTimes("load all tables", load, "split their texts into strings", split, 3);

    AutoLoadConf::LoadAll();
    const auto& rows = ConfTable<ConfMatchNPCWeight>();
    // The map points into the table's own rows, so these must stay loaded while it is used.
    std::unordered_map<int, const ConfMatchNPCWeight*> map;
    std::vector<int> ids;
    for (const auto& row : rows.GetList()) {
        map.emplace(row.Id, &row);
        ids.push_back(row.Id);
    }
    // The write to a volatile keeps the compiler from dropping the lookups as unused.
    volatile int sum = 0;
    const auto find = [&](const auto& get) {
        int weights = 0;
        for (const int id : ids) weights += get(id)->Weight;
        sum = weights;
    };
    good &= CompareTimes(
        "GetByID, 760 rows", [&] { find([&](int id) { return rows.GetByID(id); }); }, "a standard hash map",
        [&] { find([&](int id) { return map.find(id)->second; }); }, 1.5);

    // Without this, load would free the old tables after the first reading, and the difference
    // would come out near zero. The split cells stay in both readings and cancel out.
    tables.clear();
    const std::size_t before = HeapBytesInUse();
    load();
    good &= CheckRatio("memory of all tables", static_cast<double>(HeapBytesInUse() - before), "B", "their files",
                       static_cast<double>(bytes), 6);
    return good ? 0 : 1;
}
