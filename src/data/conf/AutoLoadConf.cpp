/*
 * Hands the tables to ConfigManger in the order of AllTables, which both ways of loading share.
 */
#include "data/conf/AutoLoadConf.h"

#include "core/GolfDebug.h"
#include "data/conf/ConfigManger.h"

Coroutine AutoLoadConf::LoadConf() {
    for (const TableInfo& table : AllTables()) {
        LoadConfig(table);
        co_await Wait::NextFrame();
    }
}

void AutoLoadConf::LoadConfig(const TableInfo& table) {
    GolfDebug::Log("load table:", table.name);
    ConfigManger::Instance().LoadTable(table, table.name);
}

void AutoLoadConf::LoadAll() {
    for (const TableInfo& table : AllTables()) {
        // Skipping loaded tables lets this finish what LoadConf has begun.
        if (!ConfigManger::Instance().IsLoaded(table)) LoadConfig(table);
    }
}
