// A golfer for tests that use the game's own tables. They are created as in the game, and are the account's second
// golfer.
#pragma once

#include "../Golfer.h"
#include "core/RandUtil.h"
#include "core/i18nManager.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/save/FastLink.h"
#include "data/save/RecordUtil.h"
#include "facade/Golfers.h"

// Switches saving off, which makes careers several times faster. For golfers that are not needed later.
class WithoutSaves {
public:
    WithoutSaves() { RecordUtil::LocalSaveEnable = false; }
    ~WithoutSaves() { RecordUtil::LocalSaveEnable = true; }
};

class Career : public Golfer {
public:
    explicit Career(std::uint64_t seed = 1) {
        SetGameTables();
        i18nManager::LoadTxtByLanguage();
        TheAppCallbacks().Today = &FastLink::Today;
        RandUtil::SeedAll(seed);
        NewRole();
        log.TakeLines();
        disk->saveCounts.clear();
    }
    void NewRole(ConfCountryEnum country = ConfCountryEnum::US, int club = 300046) {
        GameLogic::Role().CreateRole("Ann", "1", ConfPlayStyleEnum::BALANCED, country, club);
    }
    RoleMiniData& Summary() { return FastLink::RoleMiniData(); }
};
