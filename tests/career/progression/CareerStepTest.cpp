/*
 * Runs hundreds of record changes inside a career step and checks what the outside sees of them.
 * CareerStep::Start takes the work, a SaveTransaction within it gathers the writes, and
 * CareerStep::Finish ends the step, after which the held events reach their listeners. The main
 * thread runs frames meanwhile, so a listener called too early would read records that are still
 * being changed. If the work throws before the commit, the files stay as they were.
 */
#include <gtest/gtest.h>

#include "career/Golfer.h"
#include "core/ActionManager.h"
#include "facade/Belongings.h"
#include "facade/CareerStep.h"
#include "facade/Goals.h"
#include "facade/Training.h"

namespace {
// Changes money, fans, abilities or something else, as a career step does. `i` chooses one of eight such changes.
void ChangeRecords(int i) {
    using namespace GameLogic;
    constexpr auto kReason = ItemChangeReason::TimeLineEvent;
    // Cases 5 and 7 use `i` as a key, so the achievement and goods maps keep growing during the
    // step. Case 3 yields -1, 0 or 1 energy, so losses and empty changes occur as well.
    switch (i % 8) {
        case 0: return (void)Item().AddReward("1:1:7|1:2:1|3:300001:1|5:500001:1|7:7005:1", kReason, true);
        case 1: return Item().AddMoney(-3, true);
        case 2: return (void)Item().AddFans(1, true);
        case 3: return Item().AddEnergy(i % 3 - 1, true);
        case 4: return (void)Ability().AddAbilityExp(static_cast<ConfAbilityEnum>(i % 12 + 1), 3, true);
        case 5: return Achv().DoAchvUpdate(static_cast<ConfAchvTriggerEnum>(10000 + i), 1, true);
        case 6: return XmasMgr().AddMatchCount();
        default: return Item().AddGood(i, 1, true);
    }
}
}  // namespace

TEST(CareerStep, ListenersAreCalledOnlyAfterItEnds) {
    Golfer golfer;
    std::size_t eventCount = 0, readSum = 0;
    // Walks the same maps that the step inserts into, which would be unsafe while it runs. The sum
    // is checked at the end to show that the loops had something to read.
    const auto readRecords = [&] {
        EXPECT_FALSE(CareerStep::IsRunning());
        ++eventCount;
        for (const auto& [id, count] : FastLink::RoleData().goods) readSum += count;
        for (const auto& [id, count] : FastLink::GameData().achievementData.dataDic) readSum += count;
        GameLogic::Achv().IsAchvPointAllCanGet();
        GameLogic::GolfShaft().IsGolfShaftChipCanUpgradeAll();
    };
    ScopedListeners listeners;
    for (auto* event : {&ActionManager::Common::ResoucesChanged, &ActionManager::Common::EnergyChanged,
                        &ActionManager::Common::GoodsChanged, &ActionManager::Common::BallChanged,
                        &ActionManager::Common::RefreshRedDot}) {
        listeners.Add(*event, readRecords);
    }

    constexpr int kChanges = 4000;
    golfer.disk->saveCounts.clear();
    std::atomic<bool> isOver = false;
    CareerStep::Start([&] {
        SaveTransaction transaction;
        for (int i = 0; i < kChanges; ++i) ChangeRecords(i);
        transaction.CommitOrRetryLater();
        // Set last, after the commit, so the waiting loop can't leave while files are still being
        // written.
        isOver = true;
    });
    {
        const auto keepShown = CareerStep::DelayEndWhileHeld();  // the step doesn't end while it is being shown
        while (!isOver) MainThreadQueue::RunFrame();
        // Checked inside the block, while keepShown still delays the end: the work is done and
        // frames have run, yet no listener may have been called.
        EXPECT_EQ(eventCount, 0u);
    }
    CareerStep::Finish();
    EXPECT_GT(eventCount, kChanges / 2u);
    EXPECT_GT(readSum, 0u);
    // 4000 changes, many of which ask for a save, end up as one write for each of three files.
    for (const auto& [file, times] : golfer.disk->saveCounts) EXPECT_EQ(times, 1) << file;
    EXPECT_EQ(golfer.disk->saveCounts.size(), 3u);
}

TEST(CareerStep, LeavesFilesUnchangedWhenItFails) {
    Golfer golfer;
    const auto filesBefore = static_cast<PowerCutDisk&>(*golfer.disk).Saves();
    CareerStep::Start([] {
        SaveTransaction transaction;
        for (int i = 0; i < 100; ++i) ChangeRecords(i);
        // The exception destroys the transaction before any commit, which discards its changes. It
        // must not escape from Start or Finish, or the test itself would fail.
        throw std::runtime_error("a rule failed");
    });
    CareerStep::Finish();
    EXPECT_EQ(static_cast<PowerCutDisk&>(*golfer.disk).Saves(), filesBefore);
}
