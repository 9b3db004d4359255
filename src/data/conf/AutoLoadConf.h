// Loads all tables in their fixed order. The start does it a table a frame; tools and tests at once.
#pragma once

#include "core/VantorSingleton.h"
#include "data/conf/Tables.h"

class AutoLoadConf : public VantorSingleton<AutoLoadConf> {
public:
    // AutoLoadConf::Instance().Start(AutoLoadConf::LoadConf())
    static Steps LoadConf();
    static void LoadConfig(const TableInfo& table);
    // Whatever is not loaded yet, without waiting.
    static void LoadAll();
};
