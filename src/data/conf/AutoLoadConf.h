// Loads all tables in their fixed order: one per frame when the game starts, all in one call in tools and tests.
#pragma once

#include "core/VantorSingleton.h"
#include "data/conf/Tables.h"

class AutoLoadConf : public VantorSingleton<AutoLoadConf> {
public:
    // Returns a coroutine that loads one table per frame:
    //     AutoLoadConf::Instance().StartCoroutine(AutoLoadConf::LoadConf());
    static Coroutine LoadConf();
    static void LoadConfig(const TableInfo& table);
    // Loads the tables that are not loaded yet, without waiting for frames.
    static void LoadAll();
};
