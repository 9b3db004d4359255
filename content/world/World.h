// The rows of all tables while the world is being made. Hand-written tables are read first; the makers add what follows
// from rules. Translated cells hold their English text here, price cells the plain amount.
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

    // A table's rows, in the order in which they will stand in its file.
    template <class Row>
    std::vector<Row>& Rows() {
        return static_cast<ConfigTable<Row>&>(*tables_[TableNumber(TableOf<Row>())]).list_;
    }
    template <class Row>
    Row& Add(int id) {
        Row& row = Rows<Row>().emplace_back();
        row.Id = id;
        return row;
    }
    // The row with that id; without one it is named as a fault of the table's file and an empty row is given.
    template <class Row>
    Row& Need(int id) {
        for (Row& row : Rows<Row>()) {
            if (row.Id == id) return row;
        }
        Missing(TableOf<Row>(), id);
        return Add<Row>(id);
    }

    // A list of content/world/lists, by a row class of its own.
    template <class Row>
    std::vector<Row> List(const std::string& name) {
        std::vector<Row> rows;
        Read("content/world/lists/" + name, ColumnsOf<Row>(), [&] { return &rows.emplace_back(); });
        return rows;
    }

    const IConfigTable& Table(int number) const { return *tables_[number]; }
    IConfigTable& Table(int number) { return *tables_[number]; }
    void* AddRow(int number) { return tables_[number]->AddRow(); }

    void Fault(const std::string& text) {
        if (std::find(faults.begin(), faults.end(), text) == faults.end()) faults.push_back(text);
    }
    std::vector<std::string> faults;  // "content/tables/conf_honor.csv:5: Type: ..."

    const std::string& Root() const { return root_; }
    std::map<std::string, std::string> files;  // what is made beside the tables: path below the root, and text

private:
    static int TableNumber(const TableInfo& info);
    void Read(const std::string& file, const std::vector<TableColumn>& columns, const std::function<void*()>& newRow);
    void Missing(const TableInfo& info, int id);

    std::string root_;
    std::vector<std::unique_ptr<IConfigTable>> tables_;
};

// A row's own source of chance, from its table and id: a new row moves no old one.
class Dice {
public:
    Dice(std::string_view what, int id);

    int Below(int count) { return static_cast<int>(source_.Range(0, count)); }
    int Between(int low, int high) { return low + Below(high - low + 1); }  // both included
    double Part() { return source_.Unit(); }                                // from 0 to below 1
    // Around 0 with a deviation of 1, never beyond 6; no library function, since their last digits differ.
    double Bell();
    bool Percent(int chance) { return Below(100) < chance; }
    template <class Item>
    const Item& Of(const std::vector<Item>& items) {
        return items[static_cast<std::size_t>(Below(static_cast<int>(items.size())))];
    }

private:
    RandomSource source_;
};

// Picks one text for a row so that a text added to the list, or taken from it, moves only the rows that it concerns.
// `turn` counts the picks of a row that must choose again.
const std::string& Pick(const std::vector<std::string>& texts, std::string_view what, int id, int turn = 0);

// ── the makers, each in a file of its own ──
void MakeCountries(World& world);
void MakeCourses(World& world);
void MakeCalendar(World& world);
void MakeEvents(World& world);
void MakeGolfers(World& world);
void MakeGrowth(World& world);
void MakeEquipment(World& world);
void MakeGoals(World& world);
void MakeLeagueEquipment(World& world);
void MakeLeaguePeople(World& world);
void MakeLeagueGoals(World& world);
void MakeHoles(World& world);
void MakeBirdies(World& world);
void MakeGreens(World& world);
