// What a career leaves on record: world ranking, honours, hall of fame, targets.
#include <gmock/gmock.h>

#include "Career.h"
#include "career/sim/Entrants.h"
#include "career/sim/HonorManager.h"
#include "career/sim/Schedules.h"
#include "career/sim/TargetManager.h"
#include "career/sim/WorldPointManager.h"
#include "data/conf/ConfCalendarEnums.h"
#include "facade/DayResults.h"

using testing::ElementsAre;

TEST(WorldRanking, PointsFadeInTheirSecondYear) {
    Golfer golfer;
    WorldPointData& data = golfer.Role().worldPointData;
    // 520 points from `age` weeks ago, and 1 point in each of the last `weeks` weeks.
    const auto points = [&](int age, int weeks = 9) {
        // Golfer 5 gets everything. The weeks with 1 point make up the number of weeks needed for
        // a rank and are taken off the result again, which leaves the worth of the 520 points. A
        // result of -1 means that nobody is ranked.
        data = {};
        data.week = 200;
        data.pointDic[5][200 - age] = 520;
        for (int i = weeks - 1; i >= 0; --i) data.pointDic[5][200 - i] += 1;
        int myPoints = 0, rank = 0;
        const auto ranks = GameLogic::WorldPoint().GetWorldPointRanks(myPoints, rank);
        return ranks.empty() ? -1 : GetMatchData(ranks[0]->stats, MatchDataId::WORLD_POINT) - weeks;
    };
    EXPECT_EQ(points(10), 520);
    EXPECT_EQ(points(52), 520);
    // The full value holds for 52 weeks and then falls by 520 / 52 = 10 a week, so after 103 weeks
    // 520 - 51 * 10 = 10 are left. At 104 the old week is still the tenth one needed; at 105 it
    // has dropped out.
    EXPECT_EQ(points(53), 510);
    EXPECT_EQ(points(103), 10);
    EXPECT_EQ(points(104), 0) << "worth nothing, but still a week that counts";
    EXPECT_EQ(points(105), -1) << "nine weeks are too few";
    EXPECT_EQ(points(105, 10), 0);
}

TEST(WorldRanking, TiedGolfersShareARankAndNumberOneGetsAnHonour) {
    Golfer golfer;
    SetTable<ConfNpc>("Id\n1\n");
    SetTable<ConfHonor>("Id,Repeat\n14,0\n15,0\n");
    WorldPointData& data = golfer.Role().worldPointData;
    const auto add = [&](int id, int points) {
        // Everyone has ten weeks, so sums and averages give the same order: 90, 90, 80 and 70.
        for (int week = 0; week < 10; ++week) data.pointDic[id][week] = points;
    };
    data.week = 9;
    add(101, 7);
    add(102, 9);
    add(103, 9);
    add(FastLink::RoleId(), 8);
    int points = 0, rank = 0;
    std::vector<int> ranks;
    for (const auto& player : GameLogic::WorldPoint().GetWorldPointRanks(points, rank)) ranks.push_back(player->rank);
    EXPECT_THAT(ranks, ElementsAre(1, 1, 3, 4));
    EXPECT_EQ(points, 80);
    EXPECT_EQ(rank, 3);
    EXPECT_EQ(GameLogic::WorldPoint().GetPlayerAvgPoint(102), 9);
    data.week = 10;
    EXPECT_EQ(GameLogic::WorldPoint().GetPlayerAvgPoint(102), 9) << "a week without an event takes nothing away";

    PlayerData me = MakePlayer(FastLink::RoleId(), 0, 0);
    AddMatchData(me.stats, MatchDataId::WORLD_POINT, 100);
    // The first 100 points already lift the golfer from 80 to 180, past the 90 of the leaders. The
    // next two tournaments find them at the top again and must not repeat honours 14 and 15, which
    // have Repeat 0.
    for (int tournament = 0; tournament < 3; ++tournament) GameLogic::WorldPoint().AddWorldPoint({&me});
    EXPECT_EQ(FastLink::RoleMiniData().worldRank, 1);
    EXPECT_THAT(FastLink::RoleMiniData().honorGetIds, ElementsAre(15, 14)) << "each of them only once";
}

TEST(HallOfFame, AdmitsThreeGolfersAYear) {
    Career career;
    career.Role().today = Date(2040, 8, 25);
    auto& hall = GameLogic::HofManager::Instance();
    const auto first = hall.SelectHof();
    EXPECT_EQ(first.size(), 3u);
    EXPECT_EQ(hall.SelectHof(), first) << "there is only one class a year";
    EXPECT_EQ(career.Role().hofData.yearLogs.size(), 7u) << "the log began with six years";
    OrderedSet<int> ids;
    for (const auto& [year, members] : career.Role().hofData.yearLogs) {
        // Add returns false for an id that is already there, so no golfer may appear in two
        // classes.
        for (const int id : members) EXPECT_TRUE(ids.Add(id));
    }

    // An old and successful golfer enters the Hall of Fame at the ninth chance at the latest.
    career.Summary().age = 39;
    // The honours are in place first, so that at 39 only the age stands in the way. Such a refusal
    // does not use up a chance: selection stays 0.
    for (int honour = 1; honour <= 15; ++honour) GameLogic::Honor().LogHonor(static_cast<ConfHonorEnum>(honour), false);
    EXPECT_FALSE(hall.CheckPlayerHof());
    EXPECT_EQ(career.Role().hofData.selection, 0);
    career.Summary().age = 40;
    int years = 1;
    // Each failed chance raises selection by one, so after the first failure both it and years are
    // 1. When the loop ends, years is the number of the chance that succeeded.
    for (; !hall.CheckPlayerHof(); ++years) EXPECT_EQ(career.Role().hofData.selection, years);
    EXPECT_LE(years, 9);
    for (int year = 0; year < 20; ++year) EXPECT_FALSE(hall.CheckPlayerHof()) << "a golfer enters only once";
}

TEST(Targets, AreMetByEnoughGoodTournaments) {
    Career career;
    // Targets lists pairs of type and limit that one tournament must meet together, and Schedules
    // how many such tournaments are needed. The row with MatchSeason 0 serves a season without a
    // row of its own, here the third.
    SetTable<ConfTarget>(
        "Id,Targets,Schedules,MatchSeason,MatchId\n1,1:10|2:4,2,1,1002\n2,4:-3,1,2,1002\n3,5:4,1,0,1002\n");
    auto& manager = GameLogic::TargetManager::Instance();
    TargetData& target = career.Role().targetData;
    MatchSchedule tournament;
    tournament.scheduleId = 101;
    const auto play = [&](int rank, int birdies, int total) {
        PlayerData player = MakePlayer(FastLink::RoleId(), 0, 0);
        player.rank = rank;
        AddMatchData(player.stats, MatchDataId::BIRDIE, birdies);
        AddMatchData(player.stats, MatchDataId::TOTAL, total);
        manager.CheckTarget(&tournament, &player);
        return target.targetAchieve;
    };
    manager.ChooseNewTarget(ConfMatchEnum::Tier_B);
    ASSERT_EQ(target.targetId, 1);
    // Needed twice: rank 10 or better with at least 4 birdies. This call is the first and the one
    // with rank 1 and 4 birdies the second; the three between them miss a condition each and do
    // not count.
    EXPECT_FALSE(play(10, 4, 0));
    EXPECT_FALSE(play(11, 9, 0));
    EXPECT_FALSE(play(0, 9, 0)) << "not ranked";
    EXPECT_FALSE(play(1, 3, 0));
    EXPECT_TRUE(play(1, 4, 0));

    manager.ChooseNewTarget(ConfMatchEnum::Tier_B);
    ASSERT_EQ(target.targetId, 2);
    EXPECT_FALSE(play(1, 0, -2));
    EXPECT_TRUE(play(1, 0, -3)) << "fewer strokes are better";

    manager.ChooseNewTarget(ConfMatchEnum::Tier_B);
    ASSERT_EQ(target.targetId, 3);
    EXPECT_FALSE(play(1, 9, -9));
    // A target for the team's rank is checked through this overload, and tournaments of the golfer
    // do not meet it. Rank 8 misses the limit of 4, and rank 4 just meets it.
    manager.CheckTarget(TargetType::TEAM_PLAYOFF_RANK, 8, true);
    EXPECT_FALSE(target.targetAchieve);
    manager.CheckTarget(TargetType::TEAM_PLAYOFF_RANK, 4, true);
    EXPECT_TRUE(target.targetAchieve);
    manager.ChooseNewTarget(ConfMatchEnum::Tier_A);
    // Another competition starts the count of seasons again at 1. The table has no row for tier A,
    // so no target is set.
    EXPECT_EQ(target.season, 1);
    EXPECT_EQ(target.targetId, 0);
}
