/*
 * Brings up the game's state for runs without a window: save folder, simulated clock, random
 * numbers, texts, tables and saves, in that order. The folder comes first, as preferences and
 * saves are read from it. CareerFolder creates its temporary folder while it initialises path_, so
 * temporaryFolder_ has to stay declared before path_.
 */
#include "app/Careers.h"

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
#include "facade/Golfers.h"

// Thousands of saves add up to gigabytes that nobody keeps, so a temporary folder is in memory.
CareerFolder::CareerFolder(const std::optional<std::string>& path)
    : path_(path ? *path : temporaryFolder_.emplace(TemporaryFolder::Storage::Memory).Path()) {}

bool StartGameWithoutWindow(const std::string& folder, std::uint64_t seed) {
    Files::SetFlushing(false);  // no syncs: of thousands of saves only the last one matters
    Disk& disk = Files::TheDisk();
    const std::string probe = folder + "/probe";
    // Writes and deletes a small file, as a folder can exist and still refuse writes.
    if (folder.empty() || !disk.MakeFolder(folder) || !disk.Write(probe, "", false) || !disk.Delete(probe))
        return false;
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
    // A lastPlayed of 0 means that there is no golfer to continue, and the clock stays at its
    // fixed start.
    if (roleId != 0 && data.ChangeRole(roleId)) {
        const DateTime lastPlayedTime = TimeUtils::AddMMWhithUtcStart(data.roleData->energyUpdate);
        // Moves the clock only forwards, so a continued career never finds its last energy update
        // in the future.
        if (lastPlayedTime > TimeUtils::UTCNowByStartup()) Clock::SetUtcTicks(lastPlayedTime.ticks);
        TimeUtils::Startup();
        GameLogic::Role().LoginRole(roleId);
    }
    return true;
}
