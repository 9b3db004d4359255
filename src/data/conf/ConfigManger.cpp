/*
 * Keeps one slot per table, which holds an unloaded table until `ReplaceTable` puts in one with
 * data.
 */
#include "data/conf/ConfigManger.h"

#include "data/conf/Tables.h"

ConfigManger::ConfigManger() {
    // `AllTables` must list the tables in the order of `loadIndex`, because the other methods use
    // that number as the slot's index.
    for (const TableInfo& info : AllTables()) slots_.push_back({info.createTable(info)});
}

ConfigManger& ConfigManger::Instance() {
    static ConfigManger instance;
    return instance;
}

void ConfigManger::LoadTable(const TableInfo& info, const std::string& tableName) {
    auto table = info.createTable(info);
    table->LoadData("Config/Auto/" + tableName);
    // A table that is already loaded stays, and the new one is dropped.
    if (!IsLoaded(info)) ReplaceTable(std::move(table));
}

const IConfigTable& ConfigManger::Get(const TableInfo& info) const { return *slots_[info.loadIndex].table; }

bool ConfigManger::IsLoaded(const TableInfo& info) const { return slots_[info.loadIndex].loaded; }

void ConfigManger::ReplaceTable(std::unique_ptr<IConfigTable> table) {
    Slot& slot = slots_[table->Info().loadIndex];
    slot.table = std::move(table);
    slot.loaded = true;
    ++changeCount_;
}
