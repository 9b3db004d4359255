/*
 * Checks how the levels of a golfer's twelve abilities turn into the values used in a round. Form
 * and age act in Abilities, course and wind in Conditions::GetAbility, and GetParAbility weighs
 * the kinds of shots by the par of the hole. The tests fill small tables with SetTable before they
 * build the player or the round, since the results depend on what the tables hold by then.
 */
#include "career/sim/Abilities.h"

#include <gtest/gtest.h>

#include "Career.h"
#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfCourses.h"

namespace {
constexpr int kNpc = 100001;

// The golfer's own level is `ability` + 10, because even a course of the easiest grade takes off 10.
int AbilityOnCourse(ConfAbilityEnum id, int ability, const std::string& course, float wind = 0) {
    SetTable<ConfCourse>("Id,Green,Hazard,Slope,Len,Fairwary,Stimpmeter,Save\n1," + course + "\n");
    std::string list;
    // All twelve abilities get the same level, so a case can ask for any of them. The table holds
    // 70 less, which a player gains in a round: for `ability` 57 it says -3, the level is 67, and
    // the easiest grade brings it back to 57.
    for (int i = 0; i < 12; ++i) list += (i ? "|" : "") + std::to_string(ability + 10 - 70);
    SetTable<ConfNpc>("Id,Ability\n100001," + list + "\n");
    const auto round = Create(ConfMatchEnum::Tier_B, 1, {MakePlayer(kNpc, 0, 0)}, 1, {.windSpeed = wind, .temp = 20});
    return Conditions(*round).GetAbility(round->players[kNpc], id);
}
}  // namespace

TEST(Abilities, DependOnCourseAndWind) {
    Golfer golfer;
    SetTable<ConfSchedule>("Id,Courses\n1,1\n");
    std::string rows = "Id,BattleRate,WindRate\n";
    // Only row 3 has a WindRate, so wind lowers Fairway_Shot but not Fade_Draw.
    for (int id = 1; id <= 12; ++id) rows += std::to_string(id) + ",1," + (id == 3 ? "1" : "0") + "\n";
    SetTable<ConfAbility>(rows);

    using enum ConfAbilityEnum;
    struct Case {
        const char* description;
        ConfAbilityEnum id;
        int ability;
        const char* course;  // green, hazard, slope, length, fairway, green speed, short game
        float wind;
        int value;
    };
    // A grade takes off ten times its number: Chip_Shot starts at 90 and grade 3 leaves 60. A
    // slope of 40 counts as 12, so 210 becomes 90. The fairway moves the two driving abilities by
    // 5 in opposite directions, from 57 to 52 and 62.
    const Case cases[] = {
        {"hard fairways stop straight drives", Driving_Accuracy, 57, "1,1,1,1,1,10,0", 0, 52},
        {"hard fairways lengthen drives", Driving_Distance, 57, "1,1,1,1,1,10,0", 0, 62},
        {"soft fairways hold straight drives", Driving_Accuracy, 57, "1,1,1,1,2,10,0", 0, 62},
        {"soft fairways shorten drives", Driving_Distance, 57, "1,1,1,1,2,10,0", 0, 52},
        {"each group has its grade", Chip_Shot, 80, "9,3,9,9,2,10,0", 0, 60},
        {"never below 5", Flop_Shot, 40, "1,1,12,1,2,10,0", 0, 5},
        {"a grade beyond the last one", Flop_Shot, 200, "1,1,40,1,2,10,0", 0, 90},
        {"slow greens, long putt", Long_Putting, 80, "1,1,1,1,2,7,0", 0, 96},
        {"slow greens, short putt", Short_Putting, 80, "1,1,1,1,2,7,0", 0, 48},
        {"green speed 9", Green_Reading, 80, "1,1,1,1,2,9,0", 0, 88},
        {"green speed 10", Green_Reading, 80, "1,1,1,1,2,10,0", 0, 87},
        {"green speed 12", Long_Putting, 80, "1,1,1,1,2,12,0", 0, 80},
        {"green speed 13", Long_Putting, 80, "1,1,1,1,2,13,0", 0, 79},
        {"green speed 13, short putt", Short_Putting, 80, "1,1,1,1,2,13,0", 0, 80},
        {"wind 5", Fairway_Shot, 100, "1,1,1,1,2,10,0", 5, 97},
        {"wind 10", Fairway_Shot, 60, "1,1,1,1,2,10,0", 10, 56},
        {"no wind", Fairway_Shot, 100, "1,1,1,1,2,10,0", 0, 100},
        {"an ability that wind does not touch", Fade_Draw, 100, "1,1,1,1,2,10,0", 10, 100},
    };
    for (const Case& c : cases) EXPECT_EQ(AbilityOnCourse(c.id, c.ability, c.course, c.wind), c.value) << c.description;
    // Wind 20 costs no more than wind 13. The level is high enough that the lower limit of 5 can't
    // be what makes both sides equal.
    EXPECT_EQ(AbilityOnCourse(Fairway_Shot, 200, "1,1,1,1,2,10,0", 13),
              AbilityOnCourse(Fairway_Shot, 200, "1,1,1,1,2,10,0", 20));
}

TEST(Abilities, ParDecidesWhichShotsCount) {
    Golfer golfer;
    SetTable<ConfSchedule>("Id,Courses\n1,1\n");
    // Each ability is another power of ten, so a digit of the result tells how often that shot
    // counts. Par 5 gives 10211: two middle shots and one each of tee, long and green.
    const ShotAbilities shots = {
        .TEEAbility = 1, .LongAbility = 10, .MiddleAbility = 100, .SaveAbility = 1000, .GreenAbility = 10000};
    const auto byPar = [&](int save, int par) {
        SetTable<ConfCourse>("Id,Save\n1," + std::to_string(save) + "\n");
        return Conditions(*Create(ConfMatchEnum::Tier_B, 1, {}, 1, {.temp = 20})).GetParAbility(shots, par);
    };
    EXPECT_EQ(byPar(0, 3), 10101);
    EXPECT_EQ(byPar(0, 4), 10111);
    EXPECT_EQ(byPar(0, 5), 10211);
    EXPECT_EQ(byPar(0, 6), 10221);
    // Save is the share of SaveAbility in percent: 10111 * 0.75 + 1000 * 0.25 = 7833.25.
    EXPECT_EQ(byPar(25, 4), 7834);  // rounded up
}

TEST(Abilities, DependOnFormAndAge) {
    Golfer golfer;  // has abilities of level 5, the last one of level 7; in a round, each is 70 higher
    const auto lastAbility = [&](int status, const char* age) {
        golfer.Role().status = status;
        SetTable<ConfAge>(std::string("Id,Level,Discount\n18,") + age + "\n");
        PlayerData player = MakePlayer(FastLink::RoleId(), 0, 0);
        return Abilities(player)[11];
    };
    // Form 60 and 80 leave the 77 as it is, while 100 multiplies it by 1.2 and 30 by 0.7.
    EXPECT_EQ(lastAbility(80, "999,100"), 77);
    EXPECT_EQ(lastAbility(60, "999,100"), 77);
    EXPECT_EQ(lastAbility(100, "999,100"), 93);  // 92.4, rounded up
    EXPECT_EQ(lastAbility(30, "999,100"), 54);   // 53.9, rounded up
    EXPECT_EQ(lastAbility(80, "999,90"), 70);    // 69.3, rounded up
    // The age's level limit applies after its discount: 69.3 is cut to 65. The other order would
    // give 58.5, rounded up to 59.
    EXPECT_EQ(lastAbility(80, "65,90"), 65);
}
