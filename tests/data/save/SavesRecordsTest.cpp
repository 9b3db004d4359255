// The functions of the save records.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "LogCapture.h"
#include "TestTables.h"
#include "core/AppCallbacks.h"
#include "core/CodecUtils.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/save/Account.h"
#include "data/save/Role.h"
#include "data/save/SaveFormat.h"
#include "engine/base/Clock.h"

using testing::ElementsAre;

// Checks the rules that live in the records themselves: levels derived from experience, equipped
// clubs, the encoded diamond balance, daily resets and counters with a lower limit. The fixture
// fills the tables before a test creates its records, because abilities and clubs take their data
// from table rows. The LogCapture collects warnings, and TakeLines hands them over and empties the
// list, so each check of the log covers what was logged since the previous one. Tests that replace
// the clock or the app callbacks restore them at their end.
class SavesRecords : public testing::Test {
protected:
    SavesRecords() { UseTestTables(); }
    LogCapture log_;
};

TEST_F(SavesRecords, AbilityReachesLevelOnlyAboveItsExperienceThreshold) {
    const auto levels = [](int exp) {
        const UserAbility ability(ConfAbilityEnum::Chip_Shot, exp);
        return std::array{ability.Level, ability.NowLevelExp, ability.NextLevelExp, int{ability.IsMaxLevel}};
    };
    EXPECT_EQ(levels(0), (std::array{0, 0, 10, 0}));
    EXPECT_EQ(levels(1), (std::array{1, 1, 20, 0}));
    EXPECT_EQ(levels(10), (std::array{1, 10, 20, 0}));
    // The thresholds in the test table are 0, 10 and 30. 10 points are still level 1, while 11 are
    // level 2 with 11 - 10 = 1 point in it. Above 30 the last level is reached, so the next level
    // needs 0.
    EXPECT_EQ(levels(11), (std::array{2, 1, 40, 0}));
    EXPECT_EQ(levels(31), (std::array{3, 1, 0, 1}));
    UserAbility ability = UserAbility::Create(ConfAbilityEnum::Chip_Shot, 1);
    EXPECT_EQ(ability.CurExp, 1);
    // From 1 to 31 points the ability rises from level 1 to 3, and the result is the number of
    // levels gained.
    EXPECT_EQ(ability.AddExp(30), 2);
    EXPECT_EQ(ability.FillAmount(), 1);

    // The level comes from the table, whatever the file says.
    ability.Level = 77;
    UserAbility decoded;
    Decode(Encode(ability), decoded);
    EXPECT_EQ(decoded.Level, 3);
}

TEST_F(SavesRecords, FirstEquippedClubOfATypeIsUsed) {
    GolfShaft clubs;
    EXPECT_EQ(clubs.EquipedShaft().size(), 5u);
    EXPECT_THAT(log_.TakeLines(), ElementsAre());
    // Club 6 refers to shaft 400006, which has type 1 like the shaft of club 1, so two equipped
    // clubs compete for this type.
    clubs.allShaft[6] = GolfShaftData(6, 400006, 2, true);
    // Now one type has no equipped club, which leaves four and causes the second warning.
    clubs.allShaft[2].isEquiped = false;
    EXPECT_EQ(clubs.EquipedShaft()[1]->dbId, 1) << "of two equipped clubs of a type, the first is used";
    EXPECT_THAT(log_.TakeLines(), ElementsAre("GOLF: GolfShaft EquipedShaft has same key, Type = 1",
                                              "GOLF: GolfShaft EquipedShaft is not enough, count = 4"));
    const GolfShaftData unknown(7, 5, 1, false);
    EXPECT_EQ(unknown.ShaftName() + unknown.Icon() + unknown.ShaftTypeName(), "");
    EXPECT_THAT(log_.TakeLines(), testing::Each("GOLF: GolfShaftData not found, shaftId = 5"));
}

TEST_F(SavesRecords, DamagedDiamondBalanceReadsAsZero) {
    GameData account;
    EXPECT_EQ(account.Diamond(), 0);
    account.SetDiamond(80);
    EXPECT_EQ(account.Diamond(), 80);
    EXPECT_EQ(account.diamondEncode, DecodeUtil::EncodeToStr(80));
    std::string crashText;
    TheAppCallbacks().AddCrashException = [&](const std::exception& error) { crashText = error.what(); };
    // A single flipped bit must be enough to be noticed. Diamond() then returns 0, empties the
    // stored text and reports the exception through the callback.
    account.diamondEncode[3] ^= 1;
    EXPECT_EQ(account.Diamond(), 0);
    EXPECT_EQ(account.diamondEncode, "");
    EXPECT_NE(crashText, "");
    // The callback refers to the local crashText and must not outlive this test.
    TheAppCallbacks() = AppCallbacks();
}

TEST_F(SavesRecords, TourTicketIsFreeAgainEachDay) {
    Clock::Simulate();
    Clock::SetUtcTicks(DateTime(2026, 5, 1, 20, 0, 0).ticks);
    TimeUtils::Startup();
    DailyData daily;
    daily.SetTourTicketFree(false);
    EXPECT_FALSE(daily.IsTourTicketFree());
    EXPECT_EQ(daily.expiredTime, DateTime(2026, 5, 2));
    // Five hours after 20:00 it is 01:00 on the next day. The expiry of May 2 has passed, so the
    // ticket is free again and the expiry moves to May 3.
    Clock::Advance(5 * 3600);
    EXPECT_TRUE(daily.IsTourTicketFree());
    EXPECT_EQ(daily.expiredTime, DateTime(2026, 5, 3));
    // The free ticket was used while the device's clock was a month ahead.
    daily = {DateTime(2026, 6, 3), false};
    // An expiry a month ahead hasn't passed, but it is too far away to come from the present day.
    // It is replaced, or the golfer would wait until June.
    EXPECT_TRUE(daily.IsTourTicketFree());
    EXPECT_EQ(daily.expiredTime, DateTime(2026, 5, 3));
    Clock::Reset();
}

TEST_F(SavesRecords, TalentWheelAndChristmasCountersAreUpdated) {
    RoleData role;
    // Upgrading a locked talent does nothing. After unlocking it has level 1, the upgrade makes it
    // 2, and unlocking it again must not set it back.
    role.UpgradeTalent(5);
    EXPECT_FALSE(role.IsUnlockTalent(5));
    role.UnlockTalent(5);
    role.UpgradeTalent(5);
    role.UnlockTalent(5);
    EXPECT_EQ(role.GetTalentLevel(5), 2);
    EXPECT_THAT(role.GetAllUnlockedTalents(), ElementsAre(5));
    role.AddTalentTotalExp(1, 3);
    role.AddTalentTotalExp(1, 4);
    EXPECT_EQ(role.GetTalentExp(1), 7);
    role.AddTalentPoint(2);
    // 2 - 3 stops at 0, and no warning is logged for it.
    role.SubTalentPoint(3);
    EXPECT_EQ(role.TalentPoint, 0);
    EXPECT_THAT(log_.TakeLines(), ElementsAre());
    role.AddTalentPoint(0);
    EXPECT_THAT(log_.TakeLines(), ElementsAre("GOLF: point must be >0, otherwise call SubTalent"));

    role.RefreshLuckyWheelIds({3, 4}, 0);
    role.AddLuckyWheelPlayTimes();
    role.ReduceMilestone(5);
    EXPECT_EQ(role.LuckyWheelStone, 0);
    EXPECT_EQ(role.LuckyWheelPlayTimes, 1);

    role.XmasReset(Date(2026, 12, 24));
    role.XmasGiftBought = true;
    // The time of day is dropped by Date, so this is the same day as before and the gift stays
    // bought. The next date clears it.
    role.XmasReset(Date(DateTime(2026, 12, 24, 18, 0)));
    EXPECT_TRUE(role.XmasGiftBought);
    role.XmasReset(Date(2026, 12, 25));
    EXPECT_FALSE(role.XmasGiftBought);
}
