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

#include "LogCapture.h"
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
std::atomic<int> flushDelayMicroseconds = 0;  // additional microseconds for each fsync
}
// Calls to fsync that link to this definition wait first and then flush for real. The syscall is
// made directly, because calling fsync here would call this function again. Its result and errno
// are passed on unchanged.
extern "C" int fsync(int file) {
    usleep(flushDelayMicroseconds);
    return static_cast<int>(syscall(SYS_fsync, file));
}

namespace {
// Writes the same number into all three records, to recognise later which save they come from.
void MarkRecords(int save) {
    FastLink::GameData().starterGuideStep = save;
    FastLink::RoleMiniData().point = save;
    FastLink::RoleData().counter = save;
    // Save 1 gets 37 entries, save 2 gets 74 and save 14 gets 518 % 500 = 18, so files grow and
    // shrink from one save to the next.
    FastLink::RoleData().worldMessageList.resize(save * 37 % 500);  // saves differ in length
}

// `drawsFrames`: the saves go through DiskQueue, as while the game draws frames. The disk is slowed down, so that most
// kills interrupt a write.
[[noreturn]] void SaveWithoutPause(std::atomic<int>& lastFinishedSave, bool drawsFrames) {
    // Runs in the forked child and ends only by _exit or the kill. The delay set here stays in the
    // child's own memory, so the parent's flushes are not slowed. The thread must start here, too,
    // because fork copies no thread but the calling one.
    if (drawsFrames) {
        flushDelayMicroseconds = 20'000;
        DiskQueue::StartThread();
        WriteSavesOfThisFrame();
    }
    DataManager::Instance().LoadData();
    if (!DataManager::Instance().ChangeRole(1)) _exit(1);
    for (int save = lastFinishedSave + 2;; ++save) {  // save `lastFinishedSave` + 1 may be on the disk, too
        SaveTransaction transaction;
        MarkRecords(save);
        SaveData(FastLink::RoleData());
        SaveData(FastLink::RoleMiniData());
        SaveData(FastLink::GameData());
        if (!(drawsFrames ? transaction.CommitOrRetryLater() : transaction.Commit())) _exit(1);
        if (drawsFrames) WriteSavesOfThisFrame();
        // Reported only after the commit. A kill between the two leaves a save on the disk that is
        // one newer than the reported number, which the parent must accept.
        lastFinishedSave = save;
        if (drawsFrames) usleep(2000);
    }
}

void KillRepeatedly(bool drawsFrames) {
    LogCapture log;
    UseTestTables();
    const auto folder = std::filesystem::absolute(drawsFrames ? "build/save_kill_frames" : "build/save_kill");
    std::filesystem::remove_all(folder);
    Files::SetDataFolder(folder);

    DataManager& data = DataManager::Instance();
    data.LoadData();
    const auto role = std::make_shared<RoleData>(), sample = MakeSampleRole();
    role->roleId = 1;
    role->today = role->birthDate = Date(2025, 9, 1);
    role->careerData = sample->careerData;
    data.AddRoleData(MakeSampleRoleSummary(), role);
    data.gameData->roleIds = {1};
    data.gameData->recordIndex = data.gameData->lastPlayed = 1;
    // Save 0 matches the initial lastFinishedSave, so a kill before the child's first save still
    // finds three records that agree.
    MarkRecords(0);
    ASSERT_TRUE(SaveData(*data.gameData) && SaveData(*data.roleData) && SaveData(*data.roleMiniData));

    // A shared mapping, because after fork an ordinary variable would exist twice and the parent
    // would not see the child's progress. It also outlives the killed child.
    auto& lastFinishedSave =
        *new (mmap(nullptr, sizeof(std::atomic<int>), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0))
            std::atomic<int>(0);
    std::minstd_rand random(std::random_device{}());
    const char* const killsText = std::getenv("KILLS");
    const int kills = killsText ? std::atoi(killsText) : 300;
    int saves = 0, losses = 0;
    for (int kill = 0; kill < kills; ++kill) {
        const int before = lastFinishedSave;
        const pid_t child = fork();
        if (child == 0) SaveWithoutPause(lastFinishedSave, drawsFrames);
        ASSERT_GT(child, 0);
        // Waits for a random number of saves, and then for a random part of the time that one save takes.
        using Time = std::chrono::steady_clock;
        Time::duration saveDuration{};
        // Waits for 1 to 3 saves and keeps the duration of the last one. If it waits for just one,
        // that duration includes the child's start and loading.
        for (int remainingSaves = 1 + static_cast<int>(random() % 3); remainingSaves > 0; --remainingSaves) {
            const auto start = Time::now();
            const int last = lastFinishedSave;
            // With WNOHANG, waitpid returns 0 while the child runs. A child that gave up with
            // _exit would otherwise leave this loop waiting for ever.
            while (lastFinishedSave == last)
                ASSERT_EQ(waitpid(child, nullptr, WNOHANG), 0) << "the saving process has ended";
            saveDuration = Time::now() - start;
        }
        // Multiplies before dividing, to keep the fraction: 250 gives a quarter of the duration.
        // The loop below spins, because a sleep may end later than asked.
        const auto end = Time::now() + saveDuration * static_cast<int>(random() % 1000) / 1000;
        while (Time::now() < end) {
        }
        ASSERT_EQ(waitpid(child, nullptr, WNOHANG), 0) << "the saving process has ended";
        ::kill(child, SIGKILL);
        // Waits for the end of the child, so that the counter and the files no longer change when
        // they are read below.
        waitpid(child, nullptr, 0);
        const int reported = lastFinishedSave;
        // The child starts at `before` + 2. With `before` 10 it finishes 12, 13 and 14, and 14 -
        // 10 - 1 = 3 saves are counted.
        saves += reported == before ? 0 : reported - before - 1;

        data.LoadData();
        const bool roleLoaded = data.ChangeRole(1);
        const int save = data.gameData->starterGuideStep;
        // With 14 reported, three records marked 15 are complete. Account 15 with role 14 is a
        // loss, as is 13 in all three.
        const bool isComplete =
            roleLoaded && save >= reported && data.roleMiniData->point == save && data.roleData->counter == save;
        losses += !isComplete;
        EXPECT_TRUE(isComplete) << "reported " << reported << ", account " << save << ", summary "
                                << data.roleMiniData->point << ", role " << data.roleData->counter;
        // The next child must number its saves above both what was reported and what is on the
        // disk, or an old save could pass for a new one.
        lastFinishedSave = std::max(reported, save);
    }
    munmap(&lastFinishedSave, sizeof lastFinishedSave);
    // Each kill waits for at least one save, so this also demands that some children got further
    // than that.
    EXPECT_GT(saves, kills);
    std::printf("note: %d kills, %d finished saves, %d losses. The files stay in %s\n", kills, saves, losses,
                folder.c_str());
}
}  // namespace

TEST(SaveKill, NoFinishedSaveIsLost) { KillRepeatedly(false); }
TEST(SaveKill, NoFinishedSaveIsLostOnASlowDisk) { KillRepeatedly(true); }
