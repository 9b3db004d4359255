// The rows of all tables while they are being generated. The constructor reads those that are written by hand. The
// functions at the end of this file then add those that follow from rules. Translated cells hold their English text
// here (or the key of a text that I18N.csv already has), price cells the plain amount.
#pragma once

#include <algorithm>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/ColumnList.h"
#include "core/Csv.h"
#include "core/RandUtil.h"
#include "core/Text.h"
#include "data/conf/ConfigManger.h"

class World {
public:
    // Reads content/tables below `root`.
    explicit World(std::string root);

    // A table's rows, in the order in which its file will list them. Adding a row invalidates references to the others.
    template <class Row>
    std::vector<Row>& Rows() {
        return static_cast<ConfigTable<Row>&>(*tables_[TableNumber(TableInfoOf<Row>())]).list_;
    }
    template <class Row>
    Row& Add(KeyNumber id) {
        Row& row = Rows<Row>().emplace_back();
        row.Id = static_cast<decltype(row.Id)>(id.value);
        return row;
    }
    // The row with this id. If there is none, reports that as an error and adds an empty row.
    template <class Row>
    Row& GetOrReport(KeyNumber id) {
        for (Row& row : Rows<Row>()) {
            if (static_cast<int>(row.Id) == id.value) return row;
        }
        ReportMissingRow(TableInfoOf<Row>(), id.value);
        return Add<Row>(id);
    }

    // Reads the file `name` of content/world/lists. `Row` declares its columns.
    template <class Row>
    std::vector<Row> ReadList(const std::string& name) {
        std::vector<Row> rows;
        ReadRows("content/world/lists/" + name, ColumnsOf<Row>(), [&] { return &rows.emplace_back(); });
        return rows;
    }

    const IConfigTable& Table(int number) const { return *tables_[number]; }
    IConfigTable& Table(int number) { return *tables_[number]; }
    void* AddRow(int number) { return tables_[number]->AddRow(); }

    void AddError(const std::string& text) {
        if (std::find(errors.begin(), errors.end(), text) == errors.end()) errors.push_back(text);
    }
    std::vector<std::string> errors;  // "content/tables/conf_honor.csv:5: Type: ..."

    const std::string& Root() const { return root_; }
    std::map<std::string, std::string> files;  // other generated files: contents, by path below the root

private:
    static int TableNumber(const TableInfo& info);
    void ReadRows(const std::string& file, const std::vector<TableColumn>& columns,
                  const std::function<void*()>& newRow);
    void ReportMissingRow(const TableInfo& info, int id);

    std::string root_;
    std::vector<std::unique_ptr<IConfigTable>> tables_;
};

// Random numbers for a single row. They depend only on its id and on what they are for, so new rows don't change the
// others.
class Dice {
public:
    Dice(std::string_view purpose, int id);

    int Below(int count) { return static_cast<int>(source_.Range(0, count)); }
    int Between(int low, int high) { return low + Below(high - low + 1); }  // including both
    double Fraction() { return source_.NextFraction(); }                    // from 0 to below 1
    // Normally distributed around 0, with a deviation of 1 and never beyond 6. Uses no library function, because their
    // results differ in the last digits from system to system.
    double Gaussian();
    bool Percent(int chance) { return Below(100) < chance; }
    template <class Item>
    const Item& PickFrom(const std::vector<Item>& items) {
        return items[static_cast<std::size_t>(Below(static_cast<int>(items.size())))];
    }

private:
    RandomSource source_;
};

// Picks one of the texts for a row. If a text is added to the list or removed, only the rows that pick this text
// change. `attempt` counts how often the row had to pick again.
const std::string& PickText(const std::vector<std::string>& texts, std::string_view purpose, int id, int attempt = 0);

// ── the generators, each in its own file ──
void MakeCountries(World& world);
void MakeCourses(World& world);
void MakeCalendar(World& world);
void MakeTournaments(World& world);
void MakeGolfers(World& world);
void MakeGrowth(World& world);
void MakeEquipment(World& world);
void MakeGoals(World& world);
void MakeLeagueEquipment(World& world);
void SetLeagueGolferStats(World& world);
void MakeLeagueGoals(World& world);
void MakeHoles(World& world);
void MakeBirdieStages(World& world);
void MakeGreens(World& world);
