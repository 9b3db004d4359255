#include "data/conf/ConfigManger.h"

#include "data/conf/Tables.h"

ConfigManger::ConfigManger() {
    for (const TableInfo& info : AllTables()) slots_.push_back({info.make(info)});
}

ConfigManger& ConfigManger::Instance() {
    static ConfigManger instance;
    return instance;
}

void ConfigManger::LoadTable(const TableInfo& info, const std::string& tableName) {
    auto table = info.make(info);
    table->LoadData("Config/Auto/" + tableName);
    if (!IsLoaded(info)) Replace(std::move(table));
}

const IConfigTable& ConfigManger::Get(const TableInfo& info) const { return *slots_[info.number].table; }

bool ConfigManger::IsLoaded(const TableInfo& info) const { return slots_[info.number].loaded; }

void ConfigManger::Replace(std::unique_ptr<IConfigTable> table) {
    Slot& slot = slots_[table->Info().number];
    slot.table = std::move(table);
    slot.loaded = true;
    ++changes_;
}
