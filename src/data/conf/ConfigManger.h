// All loaded tables, by row class:
//     const ConfMatch* match = ConfTable<ConfMatch>().GetByID(1004);        may be null
//     const ConfMatch& match = ConfTable<ConfMatch>().GetOrThrow(1004);     throws MissingDataError
//     for (const ConfSchedule& tournament : ConfTable<ConfSchedule>().GetList())  file order
//     const ConfScheduleStage* stage = ConfTable<ConfScheduleStage>().GetByIDS({1004, 2});
// The row classes are in ConfCalendar.h, ConfPeople.h, ConfAbilities.h, ConfItems.h, ConfGoals.h, ConfCourses.h,
// ConfStory.h and, for the league, ConfPvp*.h.
#pragma once

#include <memory>

#include "data/conf/ConfigTable.h"

// Describes the table of a row class. Does not link for a class that is missing in the list of tables (Tables.cpp).
template <class Row>
const TableInfo& TableInfoOf();

class ConfigManger {
public:
    ConfigManger();
    static ConfigManger& Instance();

    // Null until the table is loaded.
    template <class Row>
    const ConfigTable<Row>* GetTable() const {
        const TableInfo& info = TableInfoOf<Row>();
        return IsLoaded(info) ? static_cast<const ConfigTable<Row>*>(&Get(info)) : nullptr;
    }
    template <class Row>
    void LoadTable(const std::string& tableName) {
        LoadTable(TableInfoOf<Row>(), tableName);
    }

    // Loads the resource "Config/Auto/" + `tableName`. Has no effect if the table is loaded already.
    void LoadTable(const TableInfo& info, const std::string& tableName);
    // Returns an empty table if it is not loaded.
    const IConfigTable& Get(const TableInfo& info) const;
    bool IsLoaded(const TableInfo& info) const;
    // Replaces a table. Only for tools and tests, never while a game runs.
    void ReplaceTable(std::unique_ptr<IConfigTable> table);
    // Grows whenever a table is loaded or replaced. Code that caches something computed from rows checks this number.
    int TableChangeCount() const { return changeCount_; }

private:
    struct Slot {
        std::unique_ptr<IConfigTable> table;
        bool loaded = false;
    };
    std::vector<Slot> slots_;  // in the order in which they are loaded
    int changeCount_ = 0;
};

// The table of a row class; empty until it is loaded.
template <class Row>
const ConfigTable<Row>& ConfTable() {
    return static_cast<const ConfigTable<Row>&>(ConfigManger::Instance().Get(TableInfoOf<Row>()));
}
