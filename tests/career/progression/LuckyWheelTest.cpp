/*
 * Checks the lucky wheel's prices, cooldown, prize draw, stone gift and saving with a golfer whose
 * prize tables are small and fixed. A test puts the role, account or clock into a state, calls the
 * wheel and then compares its result with what changed in the role and account. The wheel is
 * reached through one shared instance, so the golfer is set up before it is used. Tests of price
 * and timing put one prize in all slots, so that chance can't affect the result.
 */
#include "career/progression/LuckyWheelManager.h"

#include <gmock/gmock.h>

#include "career/Golfer.h"
#include "data/conf/ConfItemEnums.h"
#include "facade/RewardUtil.h"

namespace {
// The base golfer is constructed first, then the tables are set, and only then does the refresh
// draw prizes from them.
class GolferWithWheel : public Golfer {
public:
    LuckyWheelManager& wheel = LuckyWheelManager::Instance();

    GolferWithWheel() {
        // A reward is type:id:amount. Item 5:500001 has three rows and type 1 has three, so a draw
        // without limits could break the rules checked below. Two prizes from each of the five
        // types would still be ten candidates for eight slots.
        SetTable<ConfLuckyWheel>(
            "Id,Reward,Weight,GeneralWeight\n1,5:500001:6,10,10\n2,5:500001:7,10,10\n3,5:500002:6,10,10\n"
            "4,5:500002:7,10,10\n5,5:500001:8,10,10\n6,1:1:500,10,10\n7,1:1:600,10,10\n8,1:2:5,10,10\n"
            "9,2:3:600,10,10\n10,2:8:600,10,10\n11,7:7002:3,10,10\n12,7:7005:3,10,10\n13,6:10:15,10,10\n14,6:50:4,10,"
            "10\n");
        // Weight 0 keeps the first row from being drawn, so the gift is predictable: 20 of item
        // 300001.
        SetTable<ConfLuckWheelMilestone>("Id,Reward,Weight\n1,1:2:100,0\n2,3:300001:20,10\n");
        wheel.TryRefreshAndGet();
    }
    // Puts the same prize in every slot.
    void SetOnlyPrize(const std::string& reward) {
        SetTable<ConfLuckyWheel>("Id,Reward,Weight,GeneralWeight\n1," + reward + ",10,10\n");
        // The slots hold row ids. Those drawn earlier may be missing from the new one-row table,
        // so all eight are pointed at row 1.
        Role().LuckyWheelIds = std::vector(8, 1);
    }
};
}  // namespace

TEST(LuckyWheel, CooldownStartsAfterFourSpins) {
    struct Case {
        int turns, diamonds;
        int price;  // -1: refused
        bool startsCooldown;
        const char* tip;
    };
    // The first spin is free and the next three cost 20. The fourth starts the cooldown, and a
    // fifth is refused even with enough diamonds.
    const Case cases[] = {{0, 0, 0, false, ""},   {1, 19, -1, false, "cs_lack"},
                          {1, 20, 20, false, ""}, {2, 99, 20, false, ""},
                          {3, 20, 20, true, ""},  {4, 99, -1, false, "cs_luckywheel_play_times_limit"}};
    GolferWithWheel golfer;
    golfer.SetOnlyPrize("1:1:500");
    for (const Case& row : cases) {
        SCOPED_TRACE(testing::Message() << row.turns << " turns, " << row.diamonds << " diamonds");
        RoleData& role = golfer.Role();
        role.LuckyWheelPlayTimes = row.turns;
        // Clearing the end time leaves the turn count alone to decide, since the row with 3 turns
        // has just started a cooldown.
        role.LuckyWheelPlayNextAvailableTime = 0;
        golfer.Account().SetDiamond(row.diamonds);
        golfer.tips.clear();
        // Earlier rows have already paid out to this golfer, so only differences can be compared.
        const auto money = role.money;
        const int stones = role.LuckyWheelStone;
        const bool hasWon = row.price >= 0;
        // PlayWheel returns the id of the row that was won, or 0 if the spin is refused.
        EXPECT_EQ(golfer.wheel.PlayWheel(), hasWon ? 1 : 0);
        EXPECT_EQ(golfer.Account().Diamond(), row.diamonds - std::max(0, row.price));
        EXPECT_EQ(role.money - money, hasWon ? 500 : 0);
        EXPECT_EQ(role.LuckyWheelPlayTimes, row.turns + hasWon);
        EXPECT_EQ(role.LuckyWheelStone, stones + hasWon);
        EXPECT_EQ(role.LuckyWheelPlayNextAvailableTime > 0, row.startsCooldown);
        EXPECT_EQ(golfer.tips.size(), hasWon ? 0u : 1u);
    }
}

TEST(LuckyWheel, CooldownLastsOneDayDespiteAWrongClock) {
    GolferWithWheel golfer;
    golfer.SetOnlyPrize("1:1:500");
    golfer.Account().SetDiamond(100);
    Clock::Advance(30 * 86400);  // the device's clock is a month ahead
    for (int turn = 0; turn < 4; ++turn) EXPECT_EQ(golfer.wheel.PlayWheel(), 1);
    EXPECT_FALSE(golfer.wheel.IsFreeOrWillFree());
    Clock::SetUtcTicks(DateTime(2025, 3, 15, 12).ticks);
    // The stored end came from the fast clock. This refresh has to bring it to one day after the
    // corrected time, or the player would wait far longer.
    golfer.wheel.TryRefreshAndGet();
    Clock::Advance(86400 - 1);
    golfer.wheel.TryRefreshAndGet();
    EXPECT_FALSE(golfer.wheel.IsFreeOrWillFree());
    Clock::Advance(1);
    // The elapsed cooldown is noticed even before a refresh. IsFreeAvailable is checked only after
    // one.
    EXPECT_TRUE(golfer.wheel.IsFreeOrWillFree());
    golfer.wheel.TryRefreshAndGet();
    EXPECT_TRUE(golfer.wheel.IsFreeAvailable());

    // All turns are used but no end time is stored. A refresh must still lead to a free spin one
    // day later, or the wheel would stay locked.
    golfer.Role().LuckyWheelPlayTimes = 4;
    golfer.Role().LuckyWheelPlayNextAvailableTime = 0;
    golfer.wheel.TryRefreshAndGet();
    Clock::Advance(86400);
    EXPECT_TRUE(golfer.wheel.IsFreeOrWillFree());
}

TEST(LuckyWheel, WorksAfter2038) {
    GolferWithWheel golfer;
    golfer.SetOnlyPrize("1:1:500");
    // Signed 32-bit seconds end on 19 January 2038, between the spin and the end of its cooldown.
    // In 2039 both times are past that limit, and 2107 is past the unsigned one too.
    for (const int year : {2038, 2039, 2107}) {
        Clock::SetUtcTicks(DateTime(year, 1, 18, 12).ticks);
        golfer.Account().SetDiamond(100);
        golfer.Role().LuckyWheelPlayTimes = 0;
        for (int turn = 0; turn < 4; ++turn) EXPECT_EQ(golfer.wheel.PlayWheel(), 1);
        const std::int64_t remainingSeconds =
            golfer.wheel.GetLuckyWheelPlayNextAvailableTime() - TimeUtils::GetNowUtcTameStamp();
        EXPECT_EQ(remainingSeconds, 86400) << year;
        golfer.wheel.TryRefreshAndGet();
        EXPECT_FALSE(golfer.wheel.IsFreeOrWillFree());
        Clock::Advance(86400);
        golfer.wheel.TryRefreshAndGet();
        EXPECT_TRUE(golfer.wheel.IsFreeAvailable());
    }
}

TEST(LuckyWheel, PrizesAreMixedAndStayForAYear) {
    GolferWithWheel golfer;
    for (int draw = 0; draw < 1000; ++draw) {
        // Year 0 makes a new draw due, otherwise the loop would see the same prizes 1000 times.
        golfer.Role().LuckyWheelRefreshYear = 0;
        const auto ids = golfer.wheel.TryRefreshAndGet().luckyWheelIds;
        ASSERT_EQ(ids.size(), 8u);
        std::map<ConfItemTypeEnum, int> kinds;
        std::map<std::pair<ConfItemTypeEnum, int>, int> items;
        for (const int id : ids) {
            const ItemData item = *RewardUtil::StrToReward(golfer.wheel.GetConfLuckyWheelById(id)->Reward);
            // The extra parentheses keep the comma inside the braces from splitting the macro's
            // arguments.
            ASSERT_LE((++items[{item.type, item.id}]), 2);
            ASSERT_LE(++kinds[item.type], item.type == ConfItemTypeEnum::SHAFT_CHIP ? 3 : 2);
        }
    }

    const auto [ids, year] = golfer.wheel.TryRefreshAndGet();
    EXPECT_EQ(year, 2025);
    // The year returned is the one in which the next draw is due, and the role's own date decides:
    // the last day of 2024 keeps the prizes, the next day replaces them.
    golfer.Role().today = Date(2024, 12, 31);
    EXPECT_EQ(golfer.wheel.TryRefreshAndGet().luckyWheelIds, ids);
    golfer.Role().today = Date(2025, 1, 1);
    EXPECT_EQ(golfer.wheel.TryRefreshAndGet().refreshYear, 2026);

    golfer.Role().LuckyWheelIds.back() = 99;  // a row that an older version had
    // The next draw is not due before 2026, so only the unknown id can cause this change.
    EXPECT_THAT(golfer.wheel.TryRefreshAndGet().luckyWheelIds, testing::Not(testing::Contains(99)));
}

TEST(LuckyWheel, UselessPrizesAreNotWon) {
    GolferWithWheel golfer;
    golfer.Role().LuckyWheelIds = {13, 14, 13, 13, 13, 13, 13, 13};  // boosts of 10 and of 50 percent
    // With a boost of 20 percent still active, the 10 percent prize is useless, so the spin must
    // pick the single slot with row 14.
    golfer.Role().luckyBallData.LeftCount = 3;
    golfer.Role().luckyBallData.AddRate = 20;
    EXPECT_EQ(golfer.wheel.PlayWheel(), 14);
    // Now neither boost helps. The spin is refused without taking the 20 diamonds or counting a
    // turn.
    golfer.Role().luckyBallData.AddRate = 100;
    golfer.Account().SetDiamond(100);
    EXPECT_EQ(golfer.wheel.PlayWheel(), 0);
    EXPECT_EQ(golfer.Account().Diamond(), 100);
    EXPECT_EQ(golfer.Role().LuckyWheelPlayTimes, 1);

    golfer.SetOnlyPrize("1:3:50");
    golfer.Role().energyUpdate = TimeUtils::UTCTimeStampByStartup();
    golfer.Role().energy = 160;
    EXPECT_EQ(golfer.wheel.PlayWheel(), 0) << "ten would be lost";
    // 150 + 50 just reaches the limit of 200, while 160 + 50 would exceed it by ten.
    golfer.Role().energy = 150;
    EXPECT_EQ(golfer.wheel.PlayWheel(), 1);
}

TEST(LuckyWheel, TenSpinsEarnAGift) {
    GolferWithWheel golfer;
    golfer.Role().LuckyWheelStone = 9;
    EXPECT_FALSE(golfer.wheel.GetWheelStoneReward());
    // A gift takes ten stones and the rest is kept: 12 - 10 = 2.
    golfer.Role().LuckyWheelStone = 12;
    EXPECT_EQ(golfer.wheel.GetWheelStoneReward()->id, 300001);
    EXPECT_EQ(golfer.Role().goods[300001], 20);
    EXPECT_EQ(golfer.Role().LuckyWheelStone, 2);
}

// Price, prize and count reach the disk together, or none of them does.
TEST(LuckyWheel, FailedWriteSavesTheWholeSpinOrNothing) {
    for (int write = 0; write < 6; ++write) {
        SCOPED_TRACE(write);
        GolferWithWheel golfer;
        golfer.SetOnlyPrize("1:1:500");
        golfer.Account().SetDiamond(100);
        // With one turn used the spin costs 20, so the account as well as the role has something
        // to save.
        golfer.Role().LuckyWheelPlayTimes = 1;
        golfer.Role().money = 0;
        SaveData(golfer.Account());
        SaveData(golfer.Role());
        golfer.disk->writesUntilFailure = write;
        golfer.wheel.PlayWheel();
        // Failures are switched off before the reload, which replaces the state in memory by what
        // was really written.
        golfer.disk->writesUntilFailure = -1;
        golfer.Reload();
        // The prize money shows which state was saved, and the diamonds and the turn count must
        // belong to the same one.
        const bool isSaved = golfer.Role().money == 500;
        EXPECT_EQ(golfer.Account().Diamond(), isSaved ? 80 : 100);
        EXPECT_EQ(golfer.Role().LuckyWheelPlayTimes, isSaved ? 2 : 1);
    }
}
