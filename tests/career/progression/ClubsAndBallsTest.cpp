/*
 * Covers the golfer's equipment: clubs, which are upgraded with fragments and exchanged through
 * GolfShaftManager, and balls, which wear out and are handled by the ball manager. Clubs and
 * fragments belong to the account, balls to the golfer's own record, and an upgrade also raises an
 * ability in the golfer's summary. Refused actions return false or change nothing, and some leave
 * a line in the log, so several tests compare the log as well. Reloads show which changes were
 * saved.
 */
#include <gmock/gmock.h>

#include "career/Golfer.h"
#include "career/progression/GolfShaftManager.h"
#include "core/ActionManager.h"
#include "core/MissingData.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfItemEnums.h"

using GameLogic::GolfShaftManager;
using enum ConfGolfBallEnum;

TEST(Clubs, EachUpgradeStepCostsFragments) {
    Golfer golfer;
    GolfShaftManager& clubs = GolfShaftManager::Instance();
    auto& chips = golfer.Account().golfShaft.shaftChip;
    std::vector<int> upgraded;
    ScopedListeners listeners;
    listeners.Add(ActionManager::GolfShaft::Upgrade, [&](int id) { upgraded.push_back(id); });

    EXPECT_FALSE(clubs.UpgradeGolfShaft(1, true));
    // 13 fragments pay for exactly two steps: the first costs 6 and leaves 7, the second costs
    // those 7.
    chips[500001] = 13;
    EXPECT_TRUE(clubs.IsGolfShaftChipCanUpgradeAll());
    const int before = FastLink::RoleMiniData().abilityDic.Get(ConfAbilityEnum::Driving_Distance);
    EXPECT_TRUE(clubs.UpgradeGolfShaft(1, true));
    EXPECT_EQ(chips[500001], 7);
    EXPECT_EQ(golfer.disk->SaveCount(), 2);  // account and summary, once each
    EXPECT_EQ(FastLink::RoleMiniData().abilityDic.Get(ConfAbilityEnum::Driving_Distance), before + 1);
    EXPECT_TRUE(clubs.UpgradeGolfShaft(1, true));
    EXPECT_EQ(chips[500001], 0);
    EXPECT_THAT(upgraded, testing::ElementsAre(1, 1));

    chips[500001] = 99;
    EXPECT_FALSE(clubs.UpgradeGolfShaft(1, true));  // a step that costs nothing cannot be taken
    golfer.Account().golfShaft.allShaft[1].starCount2 = 4;
    // Empties the log, so that just the lines of the next two calls are compared. Club 1 has no
    // row for its next step and is logged; club 9 isn't owned and is refused silently.
    golfer.log.TakeLines();
    EXPECT_FALSE(clubs.UpgradeGolfShaft(1, true));
    EXPECT_FALSE(clubs.UpgradeGolfShaft(9, true));
    EXPECT_THAT(golfer.log.TakeLines(), testing::ElementsAre("GOLF: UpgradeGolfShaft conf is null, dbId = 1"));

    chips[500002] = 99;
    DataManager::Instance().roleMiniData.reset();
    // The upgrade also needs the golfer's summary. It must fail before the fragments are taken, or
    // they would be lost without a step.
    EXPECT_THROW(clubs.UpgradeGolfShaft(2, true), MissingDataError);
    EXPECT_EQ(chips[500002], 99);
}

TEST(Clubs, OneOfEachKindIsEquipped) {
    Golfer golfer;
    GolfShaftManager& clubs = GolfShaftManager::Instance();
    EXPECT_TRUE(clubs.AddNewGolfShaft(400011, 3, true));
    EXPECT_FALSE(clubs.AddNewGolfShaft(1, 3, true));
    // The first argument of AddNewGolfShaft is a club's id in the tables. The owned club gets an
    // id of its own, here 6, after the five that a golfer starts with.
    const auto& club = golfer.Account().golfShaft.allShaft[6];
    EXPECT_EQ(club.starCount2, 3);
    EXPECT_FALSE(club.isEquiped);
    // The first id is the club to equip, the second the one it replaces. The new club must be
    // unequipped, the old one equipped, and both of the same type.
    EXPECT_FALSE(clubs.ChangeGolfShaft(6, 2, true));  // a club of another type
    EXPECT_FALSE(clubs.ChangeGolfShaft(6, 6, true));
    EXPECT_FALSE(clubs.ChangeGolfShaft(1, 6, true));
    EXPECT_FALSE(clubs.DeleteGolfShaft(1, true));
    EXPECT_TRUE(clubs.ChangeGolfShaft(6, 1, true));
    golfer.Reload();
    // Club 1 could not be deleted while equipped. Now club 6 has taken its place, so five clubs
    // stay equipped.
    EXPECT_TRUE(clubs.DeleteGolfShaft(1, true));
    golfer.Reload();
    EXPECT_FALSE(clubs.DeleteGolfShaft(1, true));
    EXPECT_EQ(golfer.Account().golfShaft.EquipedShaft().size(), 5u);
}

TEST(Balls, CountAndDurabilityFollowFromWearPoints) {
    Golfer golfer;
    GameLogic::IBallManager& balls = GameLogic::Ball();
    balls.AddBall(Sand, 3);
    struct Case {
        double points;
        int count, durability;
    };
    // Wear is stored as one number per kind, 20 points for each Sand ball. A started ball counts
    // as whole, so 55 points are 3 balls, the current one with 15 left; 40 are 2 balls with a
    // fresh one in use, not one with 0. Halves round to the even number: 4.5 gives 4 and 5.5 gives
    // 6.
    for (const Case& c :
         std::vector<Case>{{60, 3, 20}, {55, 3, 15}, {40, 2, 20}, {5, 1, 5}, {4.5, 1, 4}, {5.5, 1, 6}}) {
        golfer.Role().ballData.balls[Sand] = c.points;
        EXPECT_EQ(balls.GetBallCount(Sand), c.count) << c.points;
        EXPECT_EQ(balls.GetBallNowDurability(Sand), c.durability) << c.points;
    }
    EXPECT_EQ(balls.GetBallCount(Normal), 0);

    golfer.disk->saveCounts.clear();
    // Adding Normal balls is ignored without a log line. They aren't counted, and can be used
    // without owning any.
    balls.AddBall(Normal, 5);
    balls.AddBall(Sand, 0);
    balls.AddBall(ConfGolfBallEnum(1), 5);
    balls.AddBall(Xmas, 5);  // its row has no durability
    EXPECT_EQ(golfer.disk->SaveCount(), 0);
    EXPECT_THAT(golfer.log.TakeLines(),
                testing::ElementsAre("GOLF: AddBall: count error:0", "GOLF: AddBall: ballId error:1",
                                     "GOLF: AddBall: ballId error:Xmas"));
}

TEST(Balls, OnlyOwnedBallsCanBeUsed) {
    Golfer golfer;
    GameLogic::IBallManager& balls = GameLogic::Ball();
    balls.ChangeBall(Sand);
    EXPECT_EQ(balls.GetUsingBallId(), Normal);
    balls.AddBall(Sand, 1);
    balls.ChangeBall(Sand);
    golfer.Reload();
    EXPECT_EQ(balls.GetUsingBallId(), Sand);
    balls.ChangeBall(Normal);
    EXPECT_EQ(balls.GetUsingBallId(), Normal);
    EXPECT_FALSE(balls.IsBallUnlock());
    FastLink::RoleMiniData().matchId = ConfMatchEnum::Tier_B;
    EXPECT_TRUE(balls.IsBallUnlock());
}
