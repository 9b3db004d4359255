// A process that saves without pause is killed again and again. KILLS=5000 ./test save_kill runs longer.
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/mman.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <chrono>
#include <filesystem>
#include <random>

#include "LogLines.h"
#include "TestTables.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "data/save/SampleRole.h"
#include "data/save/SaveData.h"
#include "engine/base/DiskQueue.h"
#include "engine/base/Files.h"

namespace {
std::atomic<int> deviceTakes = 0;  // additional microseconds for each fsync
}
extern "C" int fsync(int file) {
    usleep(deviceTakes);
    return static_cast<int>(syscall(SYS_fsync, file));
}

namespace {
// Writes the same number into all three records, to recognise later which save they come from.
void Mark(int save) {
    FastLink::GameData().starterGuideStep = save;
    FastLink::RoleMiniData().point = save;
    FastLink::RoleData().counter = save;
    FastLink::RoleData().worldMessageList.resize(save * 37 % 500);  // saves differ in length
}

// `frames`: the saves go through DiskQueue, as while the game draws frames. The disk is slowed down, so that most kills
// interrupt a write.
[[noreturn]] void SaveWithoutPause(std::atomic<int>& finished, bool frames) {
    if (frames) {
        deviceTakes = 20'000;
        DiskQueue::Begin();
        FlushFrameSaves();
    }
    DataManager::Instance().LoadData();
    if (!DataManager::Instance().ChangeRole(1)) _exit(1);
    for (int save = finished + 2;; ++save) {  // save `finished` + 1 may be on the disk, too
        SaveTransaction hold;
        Mark(save);
        SaveData(FastLink::RoleData());
        SaveData(FastLink::RoleMiniData());
        SaveData(FastLink::GameData());
        if (!(frames ? hold.CommitOrRetryLater() : hold.Commit())) _exit(1);
        if (frames) FlushFrameSaves();
        finished = save;
        if (frames) usleep(2000);
    }
}

void KillAgainAndAgain(bool frames) {
    LogLines log;
    UseTestTables();
    const auto folder = std::filesystem::absolute(frames ? "build/save_kill_frames" : "build/save_kill");
    std::filesystem::remove_all(folder);
    Files::SetDataFolder(folder);

    DataManager& data = DataManager::Instance();
    data.LoadData();
    const auto role = std::make_shared<RoleData>(), sample = SampleRole();
    role->roleId = 1;
    role->today = role->birthDate = Date(2025, 9, 1);
    role->careerData = sample->careerData;
    data.AddRoleData(SampleSummary(), role);
    data.gameData->roleIds = {1};
    data.gameData->recordIndex = data.gameData->lastPlayed = 1;
    Mark(0);
    ASSERT_TRUE(SaveData(*data.gameData) && SaveData(*data.roleData) && SaveData(*data.roleMiniData));

    auto& finished =
        *new (mmap(nullptr, sizeof(std::atomic<int>), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0))
            std::atomic<int>(0);
    std::minstd_rand random(std::random_device{}());
    const char* const wanted = std::getenv("KILLS");
    const int kills = wanted ? std::atoi(wanted) : 300;
    int saves = 0, losses = 0;
    for (int kill = 0; kill < kills; ++kill) {
        const int before = finished;
        const pid_t child = fork();
        if (child == 0) SaveWithoutPause(finished, frames);
        ASSERT_GT(child, 0);
        // Waits for a random number of saves, and then for a random part of the time that one save takes.
        using Time = std::chrono::steady_clock;
        Time::duration one{};
        for (int left = 1 + static_cast<int>(random() % 3); left > 0; --left) {
            const auto start = Time::now();
            const int last = finished;
            while (finished == last) ASSERT_EQ(waitpid(child, nullptr, WNOHANG), 0) << "the saving process has ended";
            one = Time::now() - start;
        }
        const auto end = Time::now() + one * static_cast<int>(random() % 1000) / 1000;
        while (Time::now() < end) {
        }
        ASSERT_EQ(waitpid(child, nullptr, WNOHANG), 0) << "the saving process has ended";
        ::kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        const int reported = finished;
        saves += reported == before ? 0 : reported - before - 1;

        data.LoadData();
        const bool there = data.ChangeRole(1);
        const int save = data.gameData->starterGuideStep;
        const bool whole =
            there && save >= reported && data.roleMiniData->point == save && data.roleData->counter == save;
        losses += !whole;
        EXPECT_TRUE(whole) << "reported " << reported << ", account " << save << ", summary "
                           << data.roleMiniData->point << ", role " << data.roleData->counter;
        finished = std::max(reported, save);
    }
    munmap(&finished, sizeof finished);
    EXPECT_GT(saves, kills);
    std::printf("note: %d kills, %d finished saves, %d losses. The files stay in %s\n", kills, saves, losses,
                folder.c_str());
}
}  // namespace

TEST(SaveKill, NoFinishedSaveIsLost) { KillAgainAndAgain(false); }
TEST(SaveKill, NoFinishedSaveIsLostOnASlowDisk) { KillAgainAndAgain(true); }
