/*
 * Checks how abilities grow and how they count in play. Experience points decide an ability's
 * level, and both live in the role's data, so changes made through AbilityManager can be saved and
 * read back after a reload. The level used in play is computed on top of that, from the playing
 * style, the clubs, the ball and the talents. Each test builds its own Golfer first, because the
 * manager is a shared instance that works on the current golfer's data.
 */
#include <gmock/gmock.h>

#include "career/Golfer.h"
#include "career/progression/AbilityManager.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfItemEnums.h"
#include "facade/Goals.h"

using GameLogic::AbilityManager;
using enum ConfAbilityEnum;

TEST(Abilities, StartHigherAfterEarlierCareers) {
    Golfer golfer;
    AbilityManager& abilities = AbilityManager::Instance();
    EXPECT_EQ(golfer.Role().abilityDic.size(), 12u);
    EXPECT_EQ(abilities.GetAbility(Green_Reading)->Level, 7);
    // Level 7 starts at 701 points, one above its threshold of 700.
    EXPECT_EQ(abilities.GetAbility(Green_Reading)->CurExp, 701);

    abilities.InitData(2);
    EXPECT_EQ(abilities.GetAbility(1)->Level, 9);
    EXPECT_EQ(FastLink::RoleMiniData().totalAbilityLevel, 12 * 9);
    EXPECT_TRUE(golfer.log.TakeLines().empty());
    abilities.InitData(55);  // more careers than the table has rows: the last row counts
    EXPECT_EQ(abilities.GetAbility(1)->Level, 9);
    // The row id is 100 plus the number of earlier careers, so 55 careers look for row 155. The
    // miss is logged before the last row is used.
    EXPECT_THAT(golfer.log.TakeLines(), testing::ElementsAre("GOLF: propTable is null,id=155"));

    SetTable<ConfBaseProp>("Id,AbilityLv\n100,60\n");  // no row for level 60, and no value for eleven abilities
    abilities.InitData(0);
    // Level 60 is beyond the experience table and is lowered to 50, the highest level. Abilities
    // without a value start at 0.
    EXPECT_EQ(abilities.GetAbility(1)->Level, 50);
    EXPECT_EQ(abilities.GetAbility(2)->Level, 0);
}

TEST(Abilities, ALevelIsReachedAboveItsThreshold) {
    Golfer golfer;
    AbilityManager& abilities = AbilityManager::Instance();
    UserAbility& ability = *abilities.GetAbility(Flop_Shot);  // 501 points: level 5
    const auto achievementValue = [](ConfAchvTriggerEnum trigger) {
        return GameLogic::Achv().GetAchvSaveValue(trigger);
    };
    struct Case {
        int exp, gained, level;
    };
    // The cases build on each other. From 501 points, 99 more make 600, which is still level 5.
    // Zero and negative amounts change nothing, one more point makes 601 and level 6, and 200 more
    // make 801 and level 8.
    for (const Case& c : std::vector<Case>{{99, 0, 5}, {0, 0, 5}, {-5, 0, 5}, {1, 1, 6}, {200, 2, 8}}) {
        EXPECT_EQ(abilities.AddAbilityExp(Flop_Shot, c.exp, false), c.gained);
        EXPECT_EQ(ability.Level, c.level);
    }
    // Nothing is written while the last argument is false, so a caller can add several amounts
    // before saving.
    EXPECT_EQ(golfer.disk->SaveCount(), 0);
    EXPECT_EQ(achievementValue(ConfAchvTriggerEnum::ABILITY_LEVEL), 8);
    EXPECT_EQ(achievementValue(ConfAchvTriggerEnum::ALL_ABILITY_LEVEL), 5);

    EXPECT_EQ(abilities.AddAbilityExp(Flop_Shot, 100, true), 1);
    EXPECT_EQ(golfer.disk->saveCounts.size(), 3u);
    // Adding this to 901 points would overflow an int, so the sum stops at INT32_MAX. The 41
    // levels lead from 9 to the maximum of 50.
    EXPECT_EQ(abilities.AddAbilityExp(Flop_Shot, INT32_MAX, true), 41);
    EXPECT_EQ(ability.CurExp, INT32_MAX);
    EXPECT_TRUE(ability.IsMaxLevel);
    EXPECT_EQ(abilities.AddAbilityExp(Flop_Shot, 5, true), 0);

    abilities.SetAbilityLevel(Flop_Shot, 20);
    // The result is one less than asked, in line with a level being reached only above its
    // threshold. A level outside the table, such as 99, leaves the ability as it was.
    EXPECT_EQ(ability.Level, 19);
    abilities.SetAbilityLevel(Flop_Shot, 99);
    EXPECT_EQ(ability.Level, 19);
    // There are twelve abilities, so id 13 is the first unknown one. It gains nothing and is
    // logged.
    EXPECT_EQ(abilities.AddAbilityExp(ConfAbilityEnum(13), 5, true), 0);
    EXPECT_THAT(golfer.log.TakeLines(), testing::ElementsAre("GOLF: ability id not found in dict, id=13"));
}

TEST(Abilities, RepeatedRewardsForOneAbilityAreAddedUp) {
    Golfer golfer;
    const auto granted = AbilityManager::Instance().AddAbility("3:50|4:20|3:100");
    // Ability 3 appears twice and gets one entry with 50 + 100 points.
    ASSERT_EQ(granted.size(), 2u);
    EXPECT_EQ(granted[0].CurExp, 150);
    golfer.Reload();
    // The 501 points from the start plus 150 make 651, read back from the disk.
    EXPECT_EQ(AbilityManager::Instance().GetAbility(3)->CurExp, 651);
}

TEST(Abilities, PlayingLevelIncludesStyleClubBallAndTalents) {
    Golfer golfer;
    AbilityManager& abilities = AbilityManager::Instance();
    // The levels are computed anew on each call, so every change below shows up at once.
    const auto level = [&](ConfAbilityEnum id) { return abilities.GetBattleAbilityLevelDic().Get(id); };
    // 70 from the style, 150 % of level 5 (rounded down), and 1 from the driver's first step.
    EXPECT_EQ(level(Driving_Distance), 70 + 7 + 1);
    EXPECT_EQ(level(Driving_Accuracy), 70 + 5 + 1);
    EXPECT_EQ(level(Green_Reading), 70 + 7);

    golfer.Account().golfShaft.allShaft[1].starCount2 = 2;  // the driver adds 2, and 10 % of level 5, rounded down
    EXPECT_EQ(level(Driving_Distance), 70 + 7 + 2 + 0);
    golfer.Role().ballData.ballId = ConfGolfBallEnum::DurableTour;  // the ball adds 3, and 50 % of level 5
    // Each share is rounded down by itself: 7.5, 0.5 and 2.5 count as 7, 0 and 2. Rounding their
    // sum of 10.5 would give 10 instead of 9.
    EXPECT_EQ(level(Driving_Distance), 70 + 7 + 2 + 3 + 2);
    golfer.Role().TalentPoint = 10;
    EXPECT_TRUE(GameLogic::TalentMgr().UnlockTalent(1));  // the talent adds 8, half of it to each of two abilities
    EXPECT_EQ(level(Driving_Distance), 70 + 7 + 2 + 3 + 2 + 4);

    golfer.log.TakeLines();
    FastLink::RoleMiniData().style = ConfPlayStyleEnum(9);  // base 0, ratio 100
    // An unknown style adds no base and counts the ability's own level 7 in full. The club, ball
    // and talent changes above don't touch this ability.
    EXPECT_EQ(level(Green_Reading), 7);
    EXPECT_EQ(golfer.log.TakeLines().size(), 1u);
}
