/*
 * Prepares the global state that career code works on and creates one golfer in it. The
 * constructor sets clock, callbacks, managers, tables and the disk in memory before it makes the
 * account, and the golfer comes last because creating one uses all of these. The destructor takes
 * back the callbacks, the disk and the list of golfers, while Reload reads the same golfer again
 * from the saves.
 */
#include "career/Golfer.h"

#include "career/EmptyManagers.h"
#include "core/i18nManager.h"
#include "data/conf/ConfPeopleEnums.h"
#include "facade/DayResults.h"

Golfer::Golfer() {
    Clock::Reset();
    Clock::Simulate();
    Clock::SetUtcTicks(DateTime(2025, 3, 15, 12).ticks);
    TimeUtils::Startup();
    TheAppCallbacks() = AppCallbacks();
    TheAppCallbacks().ShowTip = [this](const std::string& tip) { tips.push_back(tip); };
    TheAppCallbacks().ShowNotice = [this](const std::string& key) { tips.push_back(i18nManager::i18n(key)); };
    RegisterProgressionManagers();
    RegisterSimulationManagers();
    SetSmallTables();

    Files::UseDisk(disk);
    DataManager& data = DataManager::Instance();
    data.gameData = std::make_shared<GameData>();
    data.roleMiniData.reset();
    data.roleData.reset();
    data.roleMinDict.clear();
    SaveData(*data.gameData);
    FastLink::Result().Reset();
    AddGolfer();
    GameLogic::TalentMgr().LoadAllTalentEffects();  // an earlier test's golfer had the same id
    MainThreadQueue::RunFrame();
    // Log lines and save counts from the setup are dropped, so a test sees just what it causes
    // itself.
    log.TakeLines();
    disk->saveCounts.clear();
}

Golfer::~Golfer() {
    MainThreadQueue::Clear();
    // The callbacks capture `this` and must not outlive the golfer.
    TheAppCallbacks() = AppCallbacks();
    Files::UseDisk(nullptr);
    DataManager::Instance().roleMinDict.clear();
}

void Golfer::AddGolfer() {
    auto summary = std::make_shared<RoleMiniData>();
    auto record = std::make_shared<RoleData>();
    // Summary and record share one id, which ties them together.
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

void Golfer::Reload() {
    DataManager& data = DataManager::Instance();
    // The id is read before loading, so that the same golfer can be chosen again afterwards.
    const int role = FastLink::RoleId();
    data.LoadData();
    data.ChangeRole(role);
    GameLogic::TalentMgr().LoadAllTalentEffects();
}
