// Replaces one of the game's tables with a few rows, for tests.
//     SetTable<ConfMatch>("Id,TrainExp\n1001,1\n");
#pragma once

#include <string_view>

#include "data/conf/ConfigManger.h"
#include "data/conf/Tables.h"

// Columns that are not in the header are 0 or blank.
inline void SetTable(const TableInfo& info, std::string_view csv) {
    auto table = info.createTable(info);
    table->LoadText(csv, info.name);
    ConfigManger::Instance().ReplaceTable(std::move(table));
}
template <class Row>
void SetTable(std::string_view csv) {
    SetTable(TableInfoOf<Row>(), csv);
}

// Undoes SetTable.
inline void SetGameTables() {
    for (const TableInfo& info : AllTables()) {
        auto table = info.createTable(info);
        table->LoadData("Config/Auto/" + info.name);
        ConfigManger::Instance().ReplaceTable(std::move(table));
    }
}
