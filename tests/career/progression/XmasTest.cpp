/*
 * Drives the christmas season's rules through XmasManager and RedDotManager: lighting lamps,
 * claiming daily tasks and exchanging socks. Each test first builds a Season, which fills the
 * three tables, opens the activity and runs the daily reset, and then it calls the managers and
 * reads the golfer's goods. The managers are shared instances, so a test steers them through
 * tables, goods and the clock. Goods 900001 pay for lamps and are earned by tasks; goods 900002
 * are the socks that lamps give and the exchange takes.
 */
#include <gmock/gmock.h>

#include "career/Golfer.h"
#include "career/progression/RedDotManager.h"
#include "career/progression/XmasManager.h"
#include "data/conf/ConfGoalEnums.h"
#include "services/ActivityManager.h"

using GameLogic::XmasManager;
using enum ConfXmasTaskEnum;

namespace {
class Season : public Golfer {
public:
    std::vector<ItemData> items;

    Season() {
        std::string pool = "Id,Day,Reward,MinCount,MaxCount,MinSock,MaxSock\n";
        for (int lamp = 13; lamp >= 1; --lamp) {  // in reverse, as the table's order must not matter
            // Rewards read as type:id:count and are separated by "|". Each row offers four prizes,
            // of which a lamp draws some, and the last four columns bound the number of prizes and
            // of socks.
            pool += std::to_string(lamp) + "," + std::to_string(lamp) + ",1:1:1|1:2:1|1:201:1|3:300001:1,2,3,1,3\n";
        }
        SetTable<ConfXmasRewardPool>(pool);
        SetTable<ConfXmasTask>("Id,Reward\n1,3:900001:3\n2,3:900001:5\n");
        // Row 2 has a reward that can't be parsed on purpose, so the exchange test can tell a
        // damaged row from a good one.
        SetTable<ConfXmasExchange>("Id,SrcReward,TargetReward\n1,3:900002:5,1:2:9\n2,3:900002:5,damaged\n");
        OpenForDays(30);
        XmasManager::Instance().TryResetXmas(TimeUtils::UtcNow());  // as RoleManager::LoginRole does
    }
    // The activity list is static and outlives the golfer, so it is emptied here; otherwise the
    // season would stay open for the next test.
    ~Season() { ActivityManager::RefreshActivityList({}); }
    static void OpenForDays(int days) {
        // The timestamp is in milliseconds and the end of the activity in seconds, hence the
        // division before whole days of 86400 seconds are added.
        ActivityManager::RefreshActivityList(
            {{ActivityID::christmas, TimeUtils::UTCTimeStampByStartup() / 1000 + days * 86400}});
    }
};
}  // namespace

TEST(SeasonalTree, ThirteenLampsCanBeLitEachDay) {
    Season season;
    XmasManager& xmas = XmasManager::Instance();
    auto& goods = season.Role().goods;
    EXPECT_EQ(xmas.LightTree(season.items), XmasError::LackGoods);
    goods[900001] = 20;
    for (int lamp = 1; lamp <= 13; ++lamp) {
        EXPECT_EQ(xmas.LightTree(season.items), XmasError::Success);
        // The same vector is passed each time and still holds three entries, so LightTree must
        // replace its content and not append to it.
        ASSERT_EQ(season.items.size(), 3u);  // socks and two prizes
        EXPECT_EQ(season.items[0].id, 900002);
        EXPECT_THAT(season.items[0].count, testing::AllOf(testing::Ge(1), testing::Le(3)));
    }
    EXPECT_EQ(xmas.LightTree(season.items), XmasError::TodayReachLimit);
    // Thirteen lamps cost one piece each, 20 - 13 = 7. The refused fourteenth press costs nothing.
    EXPECT_EQ(goods[900001], 7);
    EXPECT_FALSE(RedDotManager::Instance().IsHaveChristmasTreeMainRedDot());

    Clock::Advance(86400);
    EXPECT_TRUE(RedDotManager::Instance().IsHaveChristmasTreeMainRedDot());  // a new day on the device's clock
    EXPECT_EQ(xmas.GetLightTreeCount(), 0);
    // The new table lacks a row for the first lamp. The press must fail before anything is paid or
    // counted, which the next three checks confirm.
    SetTable<ConfXmasRewardPool>("Id,Day\n2,2\n");
    EXPECT_EQ(xmas.LightTree(season.items), XmasError::NoConf);
    EXPECT_EQ(goods[900001], 7);
    EXPECT_EQ(xmas.GetLightTreeCount(), 0);
}

TEST(SeasonalTree, LampShowsOnlyTheEnergyThatTheGolferGets) {
    Season season;
    SetTable<ConfXmasRewardPool>("Id,Day,Reward,MinCount,MaxCount,MinSock,MaxSock\n1,1,1:3:20,1,1,1,1\n");
    season.Role().goods[900001] = 1;
    // Energy is capped at 200, so only 10 of the 20 in the reward fit, and the shown item has to
    // say 10.
    season.Role().energy = 190;
    EXPECT_EQ(XmasManager::Instance().LightTree(season.items), XmasError::Success);
    ASSERT_EQ(season.items.size(), 2u);
    EXPECT_EQ(season.items[1].count, 10);
}

TEST(SeasonalTree, TasksAreClaimedOnceADay) {
    Season season;
    XmasManager& xmas = XmasManager::Instance();
    EXPECT_EQ(xmas.ClaimTask(LOGIN, season.items), XmasError::TaskNotFinished);
    EXPECT_TRUE(RedDotManager::Instance().IsHaveChristmasTreeTaskRedDot());  // checking the red dot counts as a login
    EXPECT_TRUE(RedDotManager::Instance().IsHaveChristmasTreeRedDot());
    EXPECT_EQ(xmas.ClaimTask(LOGIN, season.items), XmasError::Success);
    EXPECT_EQ(xmas.ClaimTask(LOGIN, season.items), XmasError::TaskAlreadyClaimed);
    EXPECT_EQ(season.Role().goods[900001], 3);
    EXPECT_FALSE(RedDotManager::Instance().IsHaveChristmasTreeTaskRedDot());

    for (int match = 1; match <= 20; ++match) {
        // Checked before each round is added, so the task must still be open after 19 rounds and
        // finished by the twentieth.
        EXPECT_FALSE(xmas.IsTaskFinished(static_cast<int>(FINISH_MATCH20)));
        xmas.AddMatchCount();
    }
    EXPECT_TRUE(xmas.AvaialbeClaimTask(static_cast<int>(FINISH_MATCH20)));
    // The counter starts again from zero once the task is finished, so that further rounds count
    // towards the next one.
    EXPECT_EQ(season.Role().XmasMatchCount, 0);

    xmas.CheckDate(Date(2024, 12, 23));
    EXPECT_FALSE(xmas.IsTaskFinished(static_cast<int>(REACH_DATE1224)));
    xmas.CheckDate(Date(2024, 12, 24));
    // The task table has no row for this task. The failed claim must not mark it as claimed, so it
    // stays available.
    EXPECT_EQ(xmas.ClaimTask(REACH_DATE1224, season.items), XmasError::NoConf);
    EXPECT_TRUE(xmas.AvaialbeClaimTask(static_cast<int>(REACH_DATE1224)));

    // The clock stands at noon here, so this stops one second before midnight, when a reset must
    // change nothing. The next second begins a new day.
    Clock::Advance(12 * 3600 - 1);
    xmas.TryResetXmas(TimeUtils::UtcNow());
    EXPECT_TRUE(xmas.IsTaskFinished(static_cast<int>(LOGIN)));
    Clock::Advance(1);
    xmas.TryResetXmas(TimeUtils::UtcNow());
    EXPECT_FALSE(xmas.IsTaskFinished(static_cast<int>(LOGIN)));
    // 3 come from the login claimed above and 5 from the reset, which pays finished tasks that
    // were left unclaimed. The claimed login isn't paid again.
    EXPECT_EQ(season.Role().goods[900001], 3 + 5) << "the reward for twenty rounds, which had not been claimed";
}

TEST(SeasonalTree, TaskCanBeFinishedByTheFirstRoundAfterMidnight) {
    Season season;
    XmasManager& xmas = XmasManager::Instance();
    // Round 20 finishes the task and restarts the counter, so 19 rounds are left over at midnight.
    // The fortieth makes 19 + 1 = 20 and finishes the task of the new day.
    for (int match = 1; match <= 39; ++match) xmas.AddMatchCount();
    Clock::Advance(86400);
    xmas.AddMatchCount();
    // AddMatchCount has already moved on to the new day, so this second reset must neither wipe
    // the fresh result nor pay the old reward twice.
    xmas.TryResetXmas(TimeUtils::UtcNow());  // as the home page does after the round
    EXPECT_TRUE(xmas.AvaialbeClaimTask(static_cast<int>(FINISH_MATCH20)));
    EXPECT_EQ(season.Role().goods[900001], 5) << "the reward of the day before, which had not been claimed";
}

TEST(SeasonalTree, SocksAreExchangedOnlyDuringTheSeason) {
    Season season;
    XmasManager& xmas = XmasManager::Instance();
    std::optional<ItemData> item;
    auto& goods = season.Role().goods;
    goods[900002] = 12;
    EXPECT_TRUE(RedDotManager::Instance().IsHaveChristmasTreeExchangeRedDot());
    EXPECT_EQ(xmas.ExchangeItemBySock(1, item), XmasError::Success);
    EXPECT_EQ(item->count, 9);
    EXPECT_EQ(xmas.ExchangeItemBySock(2, item), XmasError::NoConf);
    EXPECT_EQ(xmas.ExchangeItemBySock(3, item), XmasError::NoConf);
    // Only the successful exchange took socks, 12 - 5 = 7. The next one leaves 2, too few for a
    // third, and two exchanges at 9 diamonds make 18.
    EXPECT_EQ(goods[900002], 7);
    EXPECT_EQ(xmas.ExchangeItemBySock(1, item), XmasError::Success);
    EXPECT_EQ(xmas.ExchangeItemBySock(1, item), XmasError::LackGoods);
    EXPECT_EQ(season.Account().Diamond(), 18);

    // Plenty of goods and a finished task, so that the closed season is the only possible reason
    // for the refusals below.
    goods[900001] = goods[900002] = 50;
    xmas.FinishTask(LOGIN);
    Clock::Advance(31 * 86400);
    EXPECT_EQ(xmas.LightTree(season.items), XmasError::NotOpen);
    EXPECT_EQ(xmas.ClaimTask(LOGIN, season.items), XmasError::NotOpen);
    EXPECT_EQ(xmas.ExchangeItemBySock(1, item), XmasError::NotOpen);
    EXPECT_FALSE(RedDotManager::Instance().IsHaveChristmasTreeRedDot());
    EXPECT_EQ(goods[900001], 50);
    EXPECT_EQ(goods[900002], 50);
}
