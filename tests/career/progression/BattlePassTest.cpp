/*
 * Plays battle pass rounds from start to end: gaining points, reaching levels, claiming free and
 * bought rewards, and moving on to the next round. GetBattlePass drives the rounds: it starts the
 * first one, and once a round's time is over it begins the next, but only if no reward is left to
 * claim. Tests therefore call it after each change of time or claims, and they hold a reference to
 * the account's battlePassData to see the effect. A null callback is allowed and still moves the
 * round on.
 */
#include <gmock/gmock.h>

#include "career/Golfer.h"
#include "career/progression/BattlePassManager.h"
#include "data/conf/ConfItemEnums.h"
#include "facade/CareerStep.h"
#include "facade/Golfers.h"
#include "facade/Training.h"

using GameLogic::BattlePassManager;

namespace {
// Reward1 is the free side and Reward2 the bought one; level 2 has nothing on the bought side.
// Point is the total needed for a level, not the step from the level before. ReturnPoint is what a
// player who got that far takes into the next round.
void SetBattlePassTable() {
    // The free reward of level 2 is only granted for a video; round 2 is the last.
    SetTable<ConfBattlePassReward>(
        "Id,Round,Level,Point,AdsClaim,Reward1,Reward2,ReturnPoint\n1,1,1,100,0,1:2:1,1:2:10,10\n"
        "2,1,2,200,1,1:2:2,,20\n3,1,3,300,0,1:2:4,1:2:40|3:300001:1,30\n4,2,1,100,0,1:2:1,,10\n");
}
// Gives 0 for a null row, so that a missing level fails the comparison instead of crashing the
// test.
int Level(const ConfBattlePassReward* row) { return row ? row->Level : 0; }
}  // namespace

TEST(BattlePass, NextRoundWaitsUntilFreeRewardsAreClaimed) {
    Golfer golfer;
    SetBattlePassTable();
    BattlePassManager& pass = BattlePassManager::Instance();
    BattlePassData& data = golfer.Account().battlePassData;
    pass.AddPoint(50, true);
    EXPECT_EQ(data.point, 0);  // no round has started
    EXPECT_EQ(pass.GetUpgradePointNeed(), 0);
    EXPECT_FALSE(pass.UpgradeBattlePass());

    int calls = 0;
    const auto readPass = [&] { pass.GetBattlePass([&](BattlePassData&) { ++calls; }); };
    readPass();
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(data.round, 1);
    // A round lasts 27 days (27 * 86400 s), so the steps of 28 days below always pass its end.
    EXPECT_EQ((data.endTime - TimeUtils::UTCNowByStartup()).WholeSeconds(), 2332800);

    pass.AddPoint(199, true);
    EXPECT_EQ(Level(pass.GetNowLevelConfig()), 1);
    EXPECT_EQ(Level(pass.GetNextLevelConfig()), 2);
    pass.AddPoint(1, true);
    EXPECT_EQ(Level(pass.GetNowLevelConfig()), 2);
    EXPECT_TRUE(pass.ClaimBattlePassReward(2, 1));  // the video was seen
    // In order: already claimed, level not reached, bought side not unlocked, no such side, no
    // such level.
    for (const auto& [level, position] : std::vector<std::pair<int, int>>{{2, 1}, {3, 1}, {1, 2}, {1, 3}, {9, 1}}) {
        EXPECT_FALSE(pass.ClaimBattlePassReward(level, position)) << level << " " << position;
    }
    EXPECT_EQ(golfer.Account().Diamond(), 2);

    // The round goes on while the free reward of level 1 is unclaimed. The claimed video reward must not count for it.
    Clock::Advance(28 * 86400);
    readPass();
    EXPECT_EQ(data.round, 1);
    // Points gained after the end are dropped, although rewards can still be claimed.
    pass.AddPoint(100, true);
    EXPECT_EQ(data.point, 200);  // the round is over
    EXPECT_TRUE(pass.ClaimBattlePassReward(1, 1));
    readPass();
    EXPECT_EQ(data.round, 2);
    // Level 2 was reached, so its ReturnPoint of 20 opens the new round.
    EXPECT_EQ(data.point, 20);
    EXPECT_TRUE(data.normalRewards.empty());

    Clock::Advance(28 * 86400);
    readPass();
    EXPECT_EQ(data.round, 2);  // the last round repeats
    // 20 points reached no level in this round, so nothing is carried over.
    EXPECT_EQ(data.point, 0);
    const DateTime end = data.endTime;
    // An end further away than a whole round can't be right and is set anew. No time passes in
    // between, so the result equals the earlier end exactly.
    data.endTime = end + TimeSpan::FromSeconds(400 * 86400);
    readPass();
    EXPECT_EQ(data.endTime, end) << "the round began while the clock was a year ahead";
    golfer.Reload();
    EXPECT_EQ(golfer.Account().battlePassData.round, 2);
}

TEST(BattlePass, NextRoundWaitsUntilPremiumRewardsAreClaimed) {
    for (const bool bought : {false, true}) {
        Golfer golfer;
        SetBattlePassTable();
        BattlePassManager& pass = BattlePassManager::Instance();
        BattlePassData& data = golfer.Account().battlePassData;
        pass.GetBattlePass(nullptr);
        pass.AddPoint(350, true);
        if (bought) pass.UnlockBattlePassPremium();
        bool hasClaimable = false;
        // With passAd true, rewards that need a video count as claimable too. The answer comes
        // through a callback, which has run by the time the call returns.
        const auto canClaimAny = [&](bool passAd) {
            pass.IsBattlePassAllCanGet([&](bool can) { hasClaimable = can; }, passAd, &data);
            return hasClaimable;
        };
        EXPECT_TRUE(canClaimAny(false));
        golfer.disk->saveCounts.clear();
        // 350 points reach all three levels, but the free reward of level 2 needs a video and is
        // left out. That leaves 1 + 4 diamonds in two items; the bought side adds 10, 40 and one
        // good, which makes five items and 55 diamonds.
        EXPECT_EQ(pass.ClaimAllBattlePassReward().size(), bought ? 5u : 2u);
        EXPECT_EQ(golfer.disk->SaveCount(), 3);
        EXPECT_EQ(golfer.Account().Diamond(), bought ? 55 : 5);
        EXPECT_TRUE(pass.ClaimAllBattlePassReward().empty());
        EXPECT_FALSE(canClaimAny(false));
        EXPECT_TRUE(canClaimAny(true));

        GameLogic::Game().SetAdFree();  // from now on, no reward needs a video
        pass.SetNowBattlePassExpire();
        pass.GetBattlePass(nullptr);
        // The time is over, but without ads the reward of level 2 can now be claimed directly, so
        // it holds the round back.
        EXPECT_EQ(data.round, 1);
        EXPECT_TRUE(canClaimAny(false));
        EXPECT_EQ(pass.ClaimAllBattlePassReward().size(), 1u);

        // Marks just level 1 as claimed on the bought side, which leaves level 3 open. That keeps
        // the round going for a buyer and means nothing to anyone else.
        data.premiumRewards = {1};
        pass.GetBattlePass(nullptr);
        EXPECT_EQ(data.round, bought ? 1 : 2);
        if (!bought) continue;
        // Buying while the pass is already unlocked must not be lost: round 2 starts with
        // premiumUnlocked set, but with no bought reward claimed.
        pass.UnlockBattlePassPremium();  // bought again: counts for the next round
        pass.ClaimAllBattlePassReward();
        pass.GetBattlePass(nullptr);
        EXPECT_EQ(data.round, 2);
        EXPECT_TRUE(data.premiumUnlocked);
        EXPECT_TRUE(data.premiumRewards.empty());
    }
}

// 30 energy is worth 15 diamonds here. A reward that is energy alone can't be claimed while energy
// is full; it waits, and turns into diamonds once the round's time is over.
TEST(BattlePass, UnusedEnergyRewardsBecomeDiamondsAtTheEnd) {
    for (const int energy : {200, 180}) {
        SCOPED_TRACE(energy);
        const bool isEnergyFull = energy == 200;
        Golfer golfer;
        SetTable<ConfBattlePassReward>(
            "Id,Round,Level,Point,AdsClaim,Reward1,Reward2,ReturnPoint\n1,1,1,100,0,1:3:30,1:2:10|1:3:30,10\n"
            "2,1,2,200,0,1:3:30,1:3:30,20\n3,2,1,100,0,1:2:1,,10\n");
        golfer.Role().energy = energy;
        BattlePassManager& pass = BattlePassManager::Instance();
        BattlePassData& data = golfer.Account().battlePassData;
        pass.GetBattlePass(nullptr);
        pass.AddPoint(250, true);
        bool hasClaimable = false;
        pass.IsBattlePassAllCanGet([&](bool can) { hasClaimable = can; }, true, &data);
        EXPECT_EQ(hasClaimable, !isEnergyFull);
        // At 180 there is room, so level 1 is granted and fills the energy. At 200 the claim is
        // refused and the reward stays open.
        EXPECT_EQ(pass.ClaimBattlePassReward(1, 1).has_value(), !isEnergyFull);
        pass.UnlockBattlePassPremium();
        const auto items = pass.ClaimAllBattlePassReward();  // energy is full by now, so diamonds replace it
        // Only level 1 of the bought side is paid now, because it also holds 10 diamonds; its
        // energy adds 15. The energy of level 2 stays unclaimed until the end.
        ASSERT_EQ(items.size(), 1u);
        EXPECT_EQ(items[0].id, static_cast<int>(ConfResourceEnum::DIAMOND));
        EXPECT_EQ(items[0].count, 10 + 15) << "energy on the bought side becomes diamonds";
        pass.SetNowBattlePassExpire();
        pass.GetBattlePass(nullptr);
        EXPECT_EQ(data.round, 1);
        pass.ClaimAllBattlePassReward();
        // After the end, both energy rewards of level 2 bring 15 each. The free one of level 1
        // adds 15 only if it was refused earlier, so the totals are 70 for full energy and 55
        // otherwise.
        EXPECT_EQ(golfer.Account().Diamond(), 10 + 15 + 15 + (isEnergyFull ? 15 + 15 : 15))
            << "at the end, the energy that is left becomes diamonds";
        pass.GetBattlePass(nullptr);
        EXPECT_EQ(data.round, 2);
    }
}

TEST(BattlePass, LevelsBeyondTheLastCannotBeBought) {
    Golfer golfer;
    SetBattlePassTable();
    BattlePassManager& pass = BattlePassManager::Instance();
    BattlePassData& data = golfer.Account().battlePassData;
    pass.GetBattlePass(nullptr);
    EXPECT_FALSE(pass.UpgradeBattlePass());  // no diamonds
    golfer.Account().SetDiamond(100);
    EXPECT_EQ(pass.GetUpgradeDiamondNeed(), 10);
    EXPECT_TRUE(pass.UpgradeBattlePass());
    EXPECT_EQ(data.point, 100);
    EXPECT_EQ(golfer.Account().Diamond(), 90);
    // One point short of level 3 still costs 5 diamonds, against 10 for the 100 points missing
    // before.
    data.point = 299;
    EXPECT_EQ(pass.GetUpgradeDiamondNeed(), 5);
    EXPECT_TRUE(pass.UpgradeBattlePass());
    data.point = 350;
    EXPECT_FALSE(pass.UpgradeBattlePass());  // at the highest level
    EXPECT_EQ(data.point, 350);
    EXPECT_EQ(golfer.Account().Diamond(), 85);
}

TEST(BattlePass, TalentsIncreaseGainedPoints) {
    Golfer golfer;
    SetBattlePassTable();
    BattlePassManager::Instance().GetBattlePass(nullptr);
    GameLogic::TalentMgr().UnlockTalent(3);  // brings a tenth more points
    // 15 points and a tenth more are 16.5, which is stored as 16.
    BattlePassManager::Instance().AddPoint(15, true);
    EXPECT_EQ(golfer.Account().battlePassData.point, 16);
}

TEST(BattlePass, GetBattlePassWaitsForTheRunningCareerStep) {
    Golfer golfer;
    SetBattlePassTable();
    bool called = false;
    // The step has an empty body, yet it counts as running until Finish is called, and the
    // callback is held back until then.
    CareerStep::Start([] {});
    BattlePassManager::Instance().GetBattlePass([&](BattlePassData&) { called = true; });
    EXPECT_FALSE(called);
    CareerStep::Finish();
    EXPECT_TRUE(called);
}
