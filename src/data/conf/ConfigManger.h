// All loaded tables by row class. Rows are asked for like this:
//     const ConfMatch* match = ConfTable<ConfMatch>().GetByID(1004);        may be null
//     const ConfMatch& match = ConfTable<ConfMatch>().Need(1004);           throws MissingData
//     for (const ConfSchedule& event : ConfTable<ConfSchedule>().GetList())  file order
//     const ConfScheduleStage* stage = ConfTable<ConfScheduleStage>().GetByIDS({1004, 2});
// The row classes stand in ConfCalendar.h, ConfPeople.h, ConfAbilities.h, ConfItems.h, ConfGoals.h, ConfCourses.h,
// ConfStory.h and, for the league, ConfPvp*.h.
#pragma once

#include <memory>

#include "data/conf/ConfigTable.h"

// Which table a row class belongs to; a class outside the list of tables does not link.
template <class Row>
const TableInfo& TableOf();

class ConfigManger {
public:
    ConfigManger();
    static ConfigManger& Instance();

    // Null until the table was loaded.
    template <class Row>
    const ConfigTable<Row>* GetTable() const {
        const TableInfo& info = TableOf<Row>();
        return IsLoaded(info) ? static_cast<const ConfigTable<Row>*>(&Get(info)) : nullptr;
    }
    template <class Row>
    void LoadTable(const std::string& tableName) {
        LoadTable(TableOf<Row>(), tableName);
    }

    // Parses "Config/Auto/" and the name. The first load of a table wins, a later one is dropped.
    void LoadTable(const TableInfo& info, const std::string& tableName);
    // A table that was never loaded is an empty one here.
    const IConfigTable& Get(const TableInfo& info) const;
    bool IsLoaded(const TableInfo& info) const;
    // Puts a table in the place of the present one: for tools and tests, never while a game runs.
    void Replace(std::unique_ptr<IConfigTable> table);
    // Grows with every table that is put in place: whoever keeps something made of rows compares it.
    int Changes() const { return changes_; }

private:
    struct Slot {
        std::unique_ptr<IConfigTable> table;
        bool loaded = false;
    };
    std::vector<Slot> slots_;  // in the order of loading
    int changes_ = 0;
};

// The table of a row class, empty before the load.
template <class Row>
const ConfigTable<Row>& ConfTable() {
    return static_cast<const ConfigTable<Row>&>(ConfigManger::Instance().Get(TableOf<Row>()));
}
