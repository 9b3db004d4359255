#include "app/Careers.h"

#include <filesystem>
#include <random>

#include "app/StartUp.h"
#include "core/RandUtil.h"
#include "core/TimeUtils.h"
#include "core/i18nManager.h"
#include "data/conf/AutoLoadConf.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/Role.h"
#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/MainThreadQueue.h"
#include "engine/base/Preferences.h"
#include "facade/GameLogic.h"

namespace {
// Thousands of saves add up to gigabytes that nobody keeps, so the folder is in memory where the system allows it.
std::string TemporaryFolder() {
    const std::string name = "/career" + std::to_string(std::random_device{}());
    const std::string inMemory = "/dev/shm" + name;
    if (Files::RealDisk().MakeFolder(inMemory)) return inMemory;
    std::error_code none;
    return std::filesystem::temp_directory_path(none).string() + name;
}
}  // namespace

CareerFolder::CareerFolder(const std::optional<std::string>& path)
    : path_(path ? *path : TemporaryFolder()), temporary_(!path) {}

CareerFolder::~CareerFolder() {
    std::error_code ignored;
    if (temporary_) std::filesystem::remove_all(path_, ignored);
}

bool StartGameWithoutWindow(const std::string& folder, std::uint64_t seed) {
    Files::SetFlushing(false);  // no syncs: of thousands of saves only the last one matters
    Disk& disk = Files::TheDisk();
    const std::string probe = folder + "/probe";
    if (!disk.MakeFolder(folder) || !disk.Write(probe, "", false) || !disk.Delete(probe)) return false;
    if (!Files::LockFolder(folder)) return false;
    Files::SetDataFolder(folder);
    Preferences::Reload();

    MainThreadQueue::SetMainThread();
    Log::SetQuiet(true);
    Clock::Simulate();
    Clock::SetUtcTicks(DateTime(2025, 3, 15, 12).ticks);
    TimeUtils::Startup();
    RandUtil::SeedAll(seed);
    StartUp::SetAppCallbacks();
    i18nManager::Initial();
    i18nManager::LoadTxtByLanguage();
    AutoLoadConf::LoadAll();

    DataManager& data = DataManager::Instance();
    data.LoadData();
    GameLogic::Game().CheckVersionUpdate();
    const int roleId = data.gameData->lastPlayed;
    if (roleId != 0 && data.ChangeRole(roleId)) {
        const DateTime lastPlayedTime = TimeUtils::AddMMWhithUtcStart(data.roleData->energyUpdate);
        if (lastPlayedTime > TimeUtils::UTCNowByStartup()) Clock::SetUtcTicks(lastPlayedTime.ticks);
        TimeUtils::Startup();
        GameLogic::Role().LoginRole(roleId);
    }
    return true;
}
