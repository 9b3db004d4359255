// A new golfer on small tables, with saves in memory and clocks that stand still.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "LogLines.h"
#include "TempFolder.h"
#include "career/EmptyManagers.h"
#include "career/SmallTables.h"
#include "career/progression/Progression.h"
#include "career/sim/Simulation.h"
#include "core/Ports.h"
#include "core/TimeUtils.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/PowerDisk.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "engine/base/Clock.h"
#include "engine/base/WorkQueue.h"
#include "facade/GameLogic.h"

// Files in memory; counts how often each save was finished.
class SaveDisk : public PowerDisk {
public:
    std::map<std::string, int> saved;
    int Saves() const {
        int sum = 0;
        for (const auto& [name, count] : saved) sum += count;
        return sum;
    }
    bool Rename(const std::string& from, const std::string& to) override {
        if (to.ends_with(".dat")) ++saved[to.substr(to.rfind('/') + 1)];
        return PowerDisk::Rename(from, to);
    }
};

class Golfer {
public:
    LogLines log;
    TempFolder folder;
    std::shared_ptr<SaveDisk> disk = std::make_shared<SaveDisk>();
    std::vector<std::string> tips;

    Golfer() {
        Clock::Reset();
        Clock::Drive();
        Clock::SetUtcTicks(DateTime(2025, 3, 15, 12).ticks);
        TimeUtils::Startup();
        ThePorts() = Ports();
        ThePorts().ShowTip = [this](const std::string& tip) { tips.push_back(tip); };
        InstallProgression();
        InstallSimulation();
        SetSmallTables();

        Files::UseDisk(disk);
        DataManager& data = DataManager::Instance();
        data.gameData = std::make_shared<GameData>();
        data.roleMiniData.reset();
        data.roleData.reset();
        data.roleMinDict.clear();
        SaveData(*data.gameData);
        Create();
        WorkQueue::RunFrame();
        log.Take();
        disk->saved.clear();
    }
    ~Golfer() {
        WorkQueue::Clear();
        ThePorts() = Ports();
        Files::UseDisk(nullptr);
    }

    // Another golfer of the same account, who is then the one played.
    void Create() {
        auto summary = std::make_shared<RoleMiniData>();
        auto record = std::make_shared<RoleData>();
        summary->roleId = record->roleId = GameLogic::Game().GenerateId();
        summary->age = 18;
        summary->style = ConfPlayStyleEnum::BALANCED;
        record->energyUpdate = TimeUtils::UTCTimeStampByStartup();
        record->birthDate = record->today = Date(2024, 9, 1);
        DataManager::Instance().AddRoleData(summary, record);
        GameLogic::Ability().InitData(0);
        GameLogic::Train().InitData(summary->style);
        GameLogic::Game().AddPlayerId(summary->roleId);
        SaveData(*record);
        SaveData(*summary);
    }
    // Forgets the records and reads them from the files.
    void Reload() {
        DataManager& data = DataManager::Instance();
        const int role = FastLink::RoleId();
        data.LoadData();
        data.ChangeRole(role);
        GameLogic::TalentMgr().LoadAllTalentEffects();
    }

    GameData& Account() { return FastLink::GameData(); }
    RoleData& Role() { return FastLink::RoleData(); }
};
