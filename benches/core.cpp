// The core library compared with plain ways of doing the same, and how often it allocates memory.
#include <fmt/format.h>

#include <random>
#include <unordered_map>

#include "Memory.h"
#include "Ratio.h"
#include "core/ActionManager.h"
#include "core/ColumnList.h"
#include "core/DevelopManager.h"
#include "core/GolfDebug.h"
#include "core/RandUtil.h"
#include "core/Text.h"
#include "core/Utility.h"
#include "core/i18nManager.h"

namespace {
volatile std::int64_t sink = 0;  // keeps the compiler from removing the work

// The counter is global, so everything that `work` causes is included. Wrapping the lambda in a
// std::function happens before the first reading and isn't counted.
std::size_t CountAllocations(const std::function<void()>& work) {
    const std::size_t before = Memory::allocationCount;
    work();
    return Memory::allocationCount - before;
}

// Prints a count and its limit. Returns false when the count is above the limit.
bool CheckCount(const char* name, double count, double maxCount) {
    std::printf("%-44s %10.2f  wanted at most %g%s\n", name, count, maxCount, count <= maxCount ? "" : "  TOO MANY");
    return count <= maxCount;
}

// The columns have the names and the order of the header line that CompareTableLoading writes.
// `Code` and `Steps` are the two that may need memory of their own.
struct BenchRow : ConfigBase {
    TABLE_ROW(BenchRow);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(float, Weight);
    COLUMN(bool, Open);
    COLUMN(int, Group);
    COLUMN(ListInt, Steps);
    COLUMN(int, Order);
    TABLE_KEY(Id);
};

struct Listener {
    std::int64_t sum = 0;
    void Receive(int n) { sum += n; }
};

bool CompareTableLoading() {
    // Row 12, for example, reads "12,row_number_12,12.5,true,3,12|13|7,49988".
    std::string table = "Id,Code,Weight,Open,Group,Steps,Order\n";
    for (int i = 0; i < 50000; ++i)
        table += fmt::format("{},row_number_{},{}.5,true,{},{}|{}|7,{}\n", i, i, i, i % 9, i, i + 1, 50000 - i);
    const auto load = [&] { sink = static_cast<std::int64_t>(CSVService::LoadObjects<BenchRow>(table).size()); };
    // The result is kept and combined last, so that the allocations are counted and printed even
    // when the time is over its limit.
    const bool quick = CompareTimes(
        "LoadObjects, 50,000 rows of 7 columns", load, "the text split into strings",
        [&] {
            std::vector<std::vector<std::string>> rows;
            // The comparison merely cuts the text into strings. LoadObjects also has to convert
            // them to numbers, flags and lists, and may take 1.5 times as long for that.
            for (const auto& line : Split(table, "\n")) rows.push_back(Split(line, ","));
            sink = static_cast<std::int64_t>(rows.size());
        },
        1.5);
    // At most two per row: one for the list `Steps`, and one for `Code` when it is too long for the string's own
    // buffer.
    return CheckCount("  allocations a row", static_cast<double>(CountAllocations(load)) / 50000, 2.01) && quick;
}

bool CompareRandomNumbers() {
    // The fixed seed gives the same sequence of throws in every run.
    std::mt19937 engine(7);
    std::uniform_int_distribution<int> dice(1, 6);
    return CompareTimes(
        "GetRandomInt, 1,000 times",
        [] {
            for (int i = 0; i < 1000; ++i) sink = Utility::GetRandomInt(1, 6);
        },
        "std::uniform_int_distribution, mt19937",
        [&] {
            for (int i = 0; i < 1000; ++i) sink = dice(engine);
        },
        1.5);
}

bool CompareEvents() {
    // The event is shared by the whole program, while the listener lives in this function. All ten
    // attachments lead to this one object, as do the ten functions, so both sides do the same
    // additions.
    auto& event = ActionManager::Socket::OnOccurError;
    Listener listener;
    std::vector<std::function<void(int)>> functions;
    for (int i = 0; i < 10; ++i) {
        event.Attach(&listener, &Listener::Receive);
        functions.push_back([&listener](int n) { listener.Receive(n); });
    }
    // One call of the comparison adds ten times the sum of 0 to 999, which is 4,995,000. Repeated
    // calls would soon overflow 32 bits, hence the 64-bit sum.
    const auto raise = [&] {
        for (int i = 0; i < 1000; ++i) event.Raise(i);
    };
    const bool quick = CompareTimes(
        "an event with ten listeners, 1,000 times", raise, "ten std::function in a vector",
        [&] {
            for (int i = 0; i < 1000; ++i)
                for (const auto& function : functions) function(i);
        },
        2);
    // Storing the sum in the volatile variable keeps the additions of both sides from being
    // removed as unused.
    sink = listener.sum;
    // A limit of 0 means that raising the event may not allocate even once in 1,000 times. The
    // count comes after the timing, so anything set up by a first raise is already in place.
    return CheckCount("  allocations a raise", static_cast<double>(CountAllocations(raise)) / 1000, 0) && quick;
}

bool CompareFormatting() {
    // Both sides advance the same counter, so the text changes with each call and can't be
    // computed beforehand. The remainder keeps it from 0 to 59, as in "07:05".
    int second = 0;
    return CompareTimes(
        "SafeFormat(\"{0:00}:{1:00}\")",
        [&] { sink = static_cast<std::int64_t>(Utility::SafeFormat("{0:00}:{1:00}", 7, ++second % 60).size()); },
        "snprintf into a string",
        [&] {
            char text[32];
            std::snprintf(text, sizeof text, "%02d:%02d", 7, ++second % 60);
            sink = static_cast<std::int64_t>(std::string(text).size());
        },
        4);
}

bool CompareTranslations() {
    std::string table = "key,en,zh-TW,kr,jp,de,fr,pt,es,it,th\n";
    std::unordered_map<std::string, std::string> map;
    std::vector<std::string> keys;
    for (int i = 0; i < 3000; ++i) {
        keys.push_back(fmt::format("cs_bench_key_{}", i));
        table += keys.back();
        // Each of the ten languages gets the same text. The replacement takes out the comma after
        // "length", which would split the cell in two: for i = 5 the cell becomes ",A text of
        // ordinary length number 5", where the leading comma separates it from its neighbour.
        for (int language = 0; language < 10; ++language)
            table +=
                fmt::format(",A text of ordinary length, number {}", i).replace(1, 27, "A text of ordinary length ");
        table += "\n";
        map[keys.back()] = "A text of ordinary length " + std::to_string(i);
    }
    // The keys, the map and the table text exist already, so the difference is what the loaded
    // translations keep. Temporary memory that the loader has given back doesn't count.
    const std::size_t before = Memory::heldBytes;
    i18nManager::_LoadI18NTxt(table);
    const std::size_t heldBytes = Memory::heldBytes - before;
    i18nManager::SetLanguageType("en");
    const bool quick = CompareTimes(
        "i18n, 3,000 keys",
        [&] {
            for (const auto& key : keys) sink = static_cast<std::int64_t>(i18nManager::i18n(key).size());
        },
        "found and copied in a hash map",
        [&] {
            for (const auto& key : keys) {
                // Every key was put into the map above, so `find` always succeeds. The copy is
                // intended, as the measurement is of a text found and copied.
                const std::string text = map.find(key)->second;
                sink = static_cast<std::int64_t>(text.size());
            }
        },
        2);
    return CheckRatio("  memory", static_cast<double>(heldBytes), "B", "its file", static_cast<double>(table.size()),
                      4) &&
           quick;
}

bool CompareSilencedLogs() {
    // This switch stays on after the function returns, so a benchmark that needs these logs would
    // have to run earlier.
    DevelopManager::Instance().noDebugLog.value = true;
    const std::string name = "conf_match";
    int frame = 0;
    return CompareTimes(
        "a silenced GolfDebug::Log of four parts, x1000",
        [&] {
            // The arguments are evaluated even when the log is silent, so `frame` still counts up.
            // Within a tenth of the joining time there is no room for building the message first
            // and dropping it afterwards.
            for (int i = 0; i < 1000; ++i) GolfDebug::Log("LoadManager , table = ", name, " , frame = ", ++frame);
        },
        "joining them",
        [&] {
            for (int i = 0; i < 1000; ++i)
                sink = static_cast<std::int64_t>(
                    ("LoadManager , table = " + name + " , frame = " + std::to_string(++frame)).size());
        },
        0.1);
}
}  // namespace

int main() {
    Log::SetQuiet(true);
    bool good = true;
    // `bench()` stands before `good`, so each benchmark runs and prints its results even after
    // another has failed. The other way round, the first failure would skip the rest.
    for (bool (*bench)() : {&CompareTableLoading, &CompareRandomNumbers, &CompareEvents, &CompareFormatting,
                            &CompareTranslations, &CompareSilencedLogs})
        good = bench() && good;
    return good ? 0 : 1;
}
