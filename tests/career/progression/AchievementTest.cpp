/*
 * Reports values to AchievementManager and checks the stored counters, the awards they finish and
 * the point boxes that those awards open. Control runs in one direction: DoAchvUpdate changes a
 * counter, a finished award can be claimed for points, and the sum of claimed points opens boxes
 * that pay out items. Counter updates alone write nothing to disk, while a successful claim saves
 * at once. The red dot event reaches its listeners when MainThreadQueue runs a frame.
 */
#include <gmock/gmock.h>

#include "career/Golfer.h"
#include "career/progression/AchievementManager.h"
#include "core/ActionManager.h"
#include "data/conf/ConfGoalEnums.h"

using GameLogic::AchievementManager;
using enum ConfAchvTriggerEnum;

namespace {
// Awards 1 and 2 can both be finished. Award 4 has a condition that isn't a number, and award 5 an
// unknown comparison. Of a condition such as 2|300, the last number is the one compared. Boxes 1
// and 2 need 50 and 51 points, to test the exact limit.
void SetAchievementTables() {
    SetTable<ConfAchv>(
        "Id,GroupId,TriggrId,CompareType,Condition,Points\n1,1,10402,>=,5,20\n2,1,10101,>,2|300,30\n3,2,10402,<,9,50\n"
        "4,2,10402,>=,many,10\n5,2,10402,about,5,10\n6,2,10401,>=,0,10\n");
    SetTable<ConfAchvPointReward>("Id,NeedPoint,Reward\n1,50,1:2:7\n2,51,1:2:9\n3,1,damaged\n4,50,1:1:5\n");
}
}  // namespace

TEST(Achievements, CountersAddUpAndRecordsKeepTheBest) {
    Golfer golfer;
    AchievementManager& achievements = AchievementManager::Instance();
    struct Case {
        int value;
        bool saveMax;
        int expectedValue, events;
    };
    int events = 0;
    ScopedListeners listeners;
    listeners.Add(ActionManager::Common::RefreshRedDot, [&] { ++events; });
    // The cases share one golfer, so each starts from the value the previous one left. Positive
    // values are added (290 + 5 = 295) and raise the event. Negative ones are records stored
    // without their sign: with saveMax a lower one is ignored, without it 290 replaces 310. Sums
    // stop at INT32_MAX, and INT32_MIN, whose negation doesn't fit an int, ends there too.
    for (const Case& c : std::vector<Case>{{0, true, 0, 0},
                                           {-310, true, 310, 0},
                                           {-290, true, 310, 0},
                                           {-290, false, 290, 0},
                                           {5, true, 295, 1},
                                           {INT32_MAX, true, INT32_MAX, 1},
                                           {INT32_MIN, true, INT32_MAX, 0}}) {
        events = 0;
        achievements.DoAchvUpdate(KICKOFF_YARDS, c.value, c.saveMax);
        MainThreadQueue::RunFrame();
        EXPECT_EQ(achievements.GetAchvSaveValue(KICKOFF_YARDS), c.expectedValue);
        EXPECT_EQ(events, c.events);
    }
    EXPECT_EQ(golfer.disk->SaveCount(), 0);
}

TEST(Achievements, PointsAreClaimedOnceAndOpenBoxes) {
    Golfer golfer;
    SetAchievementTables();
    AchievementManager& achievements = AchievementManager::Instance();
    const auto canClaim = [&](int id) { return achievements.IsAchvPointCanGet(ConfTable<ConfAchv>().GetByID(id)); };
    const auto canOpenBox = [&](int id) {
        return achievements.IsAchvRewardCanGet(ConfTable<ConfAchvPointReward>().GetByID(id));
    };
    // Award 3 asks for less than 9, which a missing value taken as 0 would wrongly meet.
    EXPECT_FALSE(canClaim(3));  // no value was ever reported
    achievements.DoAchvUpdate(EAGLE, 4, true);
    achievements.DoAchvUpdate(KICKOFF_YARDS, -300, true);
    EXPECT_FALSE(canClaim(1));
    EXPECT_FALSE(canClaim(2));  // its condition needs more than 300
    EXPECT_TRUE(canClaim(3));
    // Eagles are added up, so 4 + 1 reaches the 5 that award 1 needs.
    achievements.DoAchvUpdate(EAGLE, 1, true);
    achievements.DoAchvUpdate(KICKOFF_YARDS, -301, true);
    EXPECT_TRUE(canClaim(1));
    EXPECT_TRUE(canClaim(2));
    EXPECT_FALSE(canClaim(4));  // its condition can't be read
    EXPECT_FALSE(canClaim(5));
    // The group's count includes finished awards whose points haven't been claimed yet.
    EXPECT_EQ(achievements.GetAchvGroupFinishCount(1), 2);
    achievements.LowerCounterBy(EAGLE, 3);  // as a refund does
    EXPECT_TRUE(canClaim(1)) << "a finished award stays finished";

    EXPECT_TRUE(achievements.ClaimAchvPoint(1));
    EXPECT_EQ(golfer.disk->SaveCount(), 1);
    EXPECT_FALSE(achievements.ClaimAchvPoint(1));
    EXPECT_FALSE(achievements.ClaimAchvPoint(99));
    EXPECT_FALSE(canOpenBox(1));
    // 20 + 30 points make exactly 50, which is enough for box 1 but one short for box 2.
    EXPECT_TRUE(achievements.ClaimAchvPoint(2));
    EXPECT_EQ(achievements.GetAchvPointsSum(), 50);
    EXPECT_TRUE(canOpenBox(1));
    EXPECT_FALSE(canOpenBox(2));

    golfer.disk->saveCounts.clear();
    EXPECT_TRUE(achievements.ReceivePointReward(1));
    EXPECT_EQ(golfer.disk->SaveCount(), 1);
    EXPECT_FALSE(achievements.ReceivePointReward(1));
    EXPECT_FALSE(achievements.ReceivePointReward(3));  // its reward can't be read, so it isn't marked as claimed
    EXPECT_FALSE(achievements.ReceivePointReward(99));
    // The result isn't a yes or no: it is the number of points the claimed box needed, or 0 for an
    // unclaimed one.
    EXPECT_EQ(achievements.IsPointRewardGet(1), 50);
    EXPECT_EQ(achievements.IsPointRewardGet(3), 0);
    EXPECT_EQ(golfer.Account().Diamond(), 7);
    // Box 4 pays money instead of diamonds, so this claim touches two records. The reload shows
    // that both the claim and the points were saved.
    EXPECT_TRUE(achievements.ReceivePointReward(4));
    golfer.Reload();
    EXPECT_TRUE(achievements.IsAchvPointGet(2));
    EXPECT_FALSE(canOpenBox(1));
    EXPECT_FALSE(canOpenBox(4)) << "money is in the golfer's record, the claim in the account's";
}
