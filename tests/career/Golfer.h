// A new golfer for tests of the career, with small data tables, saves in memory and clocks that stand still.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "LogCapture.h"
#include "TempFolder.h"
#include "career/SmallTables.h"
#include "career/progression/Progression.h"
#include "career/sim/Simulation.h"
#include "core/AppCallbacks.h"
#include "core/TimeUtils.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/PowerCutDisk.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "engine/base/Clock.h"
#include "engine/base/MainThreadQueue.h"

// Keeps the saves in memory and counts how often each one was written.
class SaveDisk : public PowerCutDisk {
public:
    std::map<std::string, int> saveCounts;
    int SaveCount() const {
        int sum = 0;
        for (const auto& [name, count] : saveCounts) sum += count;
        return sum;
    }
    bool Rename(const std::string& from, const std::string& to) override {
        if (to.ends_with(".dat")) ++saveCounts[to.substr(to.rfind('/') + 1)];
        return PowerCutDisk::Rename(from, to);
    }
};

class Golfer {
public:
    LogCapture log;
    TempFolder folder;
    std::shared_ptr<SaveDisk> disk = std::make_shared<SaveDisk>();
    std::vector<std::string> tips;

    Golfer();
    ~Golfer();

    // Adds another golfer to the account and plays them from now on.
    void AddGolfer();
    // Forgets the records and reads them from the files.
    void Reload();

    GameData& Account() { return FastLink::GameData(); }
    RoleData& Role() { return FastLink::RoleData(); }
};
