// Checks the league's prices and rewards, with tables of a few rows each.
#include <gmock/gmock.h>

#include <map>

#include "career/SmallTables.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfPvpMatches.h"
#include "league/economy/ConquestRules.h"
#include "league/economy/Duels.h"
#include "league/economy/PassLevels.h"
#include "league/economy/Prizes.h"

namespace {
// A level starts at its row's TotalTrophy and lasts until the next row's: 99 cups are still level
// 1, 100 are level 2, and 9999 stay on the last level, 3.
TEST(Economy, LevelAndRewardDependOnCups) {
    SetTable<ConfPvpMatch1vs1>(
        "Id,Level,Cost,TotalTrophy,WinTrophy,LoseTrophy,WinExp,LoseExp\n600001,1,50,0,20,5,9,4\n600002,2,80,100,22,8,9,"
        "4\n"
        "600003,3,120,250,24,10,9,4\n");
    const std::pair<int, int> cases[] = {{0, 1}, {99, 1}, {100, 2}, {249, 2}, {250, 3}, {9999, 3}};
    for (const auto& [cups, level] : cases) EXPECT_EQ(Duels::LevelForCups(cups).Level, level) << cups;
    // Both outcomes use the level 2 row with a Cost of 80. A win pays twice that, 160 gold; a
    // defeat pays none and subtracts LoseTrophy, hence -8 cups, but still gives 4 exp.
    const auto won = Duels::OutcomeOf(Duels::LevelForCups(100), true),
               lost = Duels::OutcomeOf(Duels::LevelForCups(100), false);
    EXPECT_TRUE(won.gold == 160 && won.cups == 22 && won.exp == 9);
    EXPECT_TRUE(lost.gold == 0 && lost.cups == -8 && lost.exp == 4);
}

TEST(Economy, MoreCupsAndWinsBringStrongerOpponents) {
    std::string rows = "Id,Trophy\n";
    for (int i = 0; i <= 200; ++i) rows += std::to_string(i + 1) + "," + std::to_string(20 * i) + "\n";
    SetTable<ConfPvpMatch1vs1Npc>(rows);
    RandomSource random(1);
    const auto averageOpponentCups = [&](int cups, double star, int streak) {
        double sum = 0;
        std::vector<int> recentOpponents;
        std::map<int, int> opponentCounts;
        for (int i = 0; i < 200; ++i) {
            const auto& golfer = Duels::PickOpponent(cups, star, streak, recentOpponents, random);
            EXPECT_THAT(recentOpponents, testing::Not(testing::Contains(golfer.Id)));
            // The oldest entry leaves before the new one joins, so the list never grows beyond
            // kMaxRecentOpponents. The check above must come first, or the golfer would be found
            // in the list he has just joined.
            if (recentOpponents.size() == Duels::kMaxRecentOpponents) recentOpponents.erase(recentOpponents.begin());
            recentOpponents.push_back(golfer.Id);
            opponentCounts[golfer.Id] += 1;
            sum += golfer.Trophy;
        }
        EXPECT_GE(opponentCounts.size(), 15);
        return sum / 200;
    };
    // A streak of 2 is the baseline at about 2000 cups. One more win, or a streak of -3, must
    // shift the average by more than 200 cups.
    const double star = Duels::ComputerGolferStrength(2000).star, evenCups = averageOpponentCups(2000, star, 2);
    EXPECT_NEAR(evenCups, 2000, 20);
    EXPECT_GT(averageOpponentCups(2000, star, 3), evenCups + 200);
    EXPECT_LT(averageOpponentCups(2000, star, -3), evenCups - 200);
    EXPECT_LT(averageOpponentCups(2000, 1, 0), evenCups - 200) << "old clubs get weaker opponents";
    EXPECT_LT(averageOpponentCups(0, 1, -9), 400) << "nobody is weaker than the weakest";
    EXPECT_GT(averageOpponentCups(9999, 10, 9), 3600) << "nor stronger than the strongest";
}

TEST(Economy, RewardRotatesThroughItsPool) {
    const std::pair<int, const char*> turns[] = {{0, "a"}, {1, "b"}, {4, "b"}, {5, "c"}, {-1, "c"}};
    // The index is the remainder by the pool's size: 4 % 3 = 1 gives "b". In C++ the remainder of
    // -1 is -1, so negative values have to be wrapped round to the last entry, "c".
    for (const auto& [dayOrSeason, reward] : turns)
        EXPECT_EQ(Prizes::PickRotatingReward("plain", "a;b;c", dayOrSeason), reward) << dayOrSeason;
    EXPECT_EQ(Prizes::PickRotatingReward("plain", "", 7), "plain");

    SetTable<ConfPvPMatchWeeklyReward>("Id,Rank,Reward\n1,1,first\n2,3,third\n3,30,thirtieth\n");
    // These rows are not sorted by rank. A lookup that took the first row with a sufficient Rank
    // would give "thirtieth" to the winner.
    SetTable<ConfPvPGreenReward>("Id,Rank,Reward\n1,30,thirtieth\n2,1,first\n3,3,third\n");
    // Rank is the last place of a bracket, so place 2 falls into the one that ends at 3. Beyond 30
    // the tables differ: the weekly one still gives its last reward, the green one nothing.
    const std::tuple<int, const char*, const char*> ranks[] = {{0, "first", "first"},
                                                               {1, "first", "first"},
                                                               {2, "third", "third"},
                                                               {30, "thirtieth", "thirtieth"},
                                                               {31, "thirtieth", ""}};
    for (const auto& [rank, weekly, green] : ranks) {
        EXPECT_EQ(Prizes::RewardForWeeklyRank(rank, 1), weekly) << rank;
        EXPECT_EQ(Prizes::RewardForGreenRank(rank, 1), green) << rank;
    }
}

TEST(Economy, BoxGivesOneRewardOfEachGroupByWeight) {
    SetTable<ConfPvpBoxReward>(
        "Id,BoxId,Group,RewardType,RewardId,RewardCount,Weight\n1,1,1,1,1,50,1\n2,1,1,1,1,99,3\n3,1,2,1,2,5,1\n"
        "4,2,1,1,1,7,1\n");
    RandomSource random(1);
    std::map<std::string, int> drawn;
    // Weights of 1 and 3 in group 1 make the 99 come up in 3 of 4 draws, so 3000 times. The
    // standard deviation is about 27, which leaves ample room within 150. Group 2 has one row, so
    // there are two possible results.
    for (int i = 0; i < 4000; ++i) ++drawn[Prizes::PickBoxRewards(1, random)];
    EXPECT_EQ(drawn.size(), 2u);
    EXPECT_NEAR(drawn["1:1:99|1:2:5"], 3000, 150);
}

TEST(Economy, InvalidPricesAreRejected) {
    SetTable<ConfPvpResource>("Id\n1\n2\n");
    SetTable<ConfPvpGoods>("Id\n300002\n");
    SetTable<ConfPvpBall>("Id\n300003\n");
    using Costs = Prizes::Costs;
    // Equal items are added up (50 + 25 = 75), and a missing count means 1. The upper limit holds
    // for the sum, too: 21691754 passes, but one more in a second part is refused. Negative
    // counts, ids that are in none of the tables above, a trailing separator and a fourth field
    // make the whole price invalid.
    const std::pair<const char*, std::optional<Costs>> prices[] = {
        {"1:1:50|1:1:25|2:300002", Costs{{1, 1, 75}, {2, 300002, 1}}},
        {"4:300003:0", Costs{{4, 300003, 0}}},
        {"1:2:21691754", Costs{{1, 2, 21691754}}},
        {"1:2:21691755", {}},
        {"1:2:21691754|1:2", {}},
        {"1:2:-1", {}},
        {"1:7:5", {}},
        {"3:100001:5", {}},
        {"1:1:5|", {}},
        {"1:1:5:5", {}},
        {"", {}}};
    for (const auto& [text, costs] : prices) EXPECT_EQ(Prizes::ReadPrice(text), costs) << text;
}

TEST(Economy, PassLevelsContinueBeyondTheTable) {
    SetTable<ConfPvpBattlePassReward>(
        "Id,Round,Level,Point,Reward1,Reward2\n3,1,3,450,1:1:7|4:1:2,1:2:5\n1,1,1,100,1:1:1,1:1:50\n2,1,2,250,,2:3:"
        "1\n4,2,1,100,,\n5,2,3,200,,\n"
        "6,3,1,100,,\n");
    struct Case {
        int points, level, progress, required;
    };
    // Past the table, levels go on in steps of its last difference, 450 - 250 = 200. Levels 4 and
    // 5 thus begin at 650 and 850, and 1000 points are 150 into the next one. Negative points
    // count as 0.
    const Case cases[] = {{-5, 0, 0, 100}, {0, 0, 0, 100}, {250, 2, 0, 200}, {449, 2, 199, 200}, {1000, 5, 150, 200}};
    for (const auto& [points, level, progress, required] : cases) {
        const PassLevels levels(1, points);
        EXPECT_TRUE(levels.valid);
        EXPECT_EQ(levels.currentLevel, level) << points;
        EXPECT_EQ(levels.progressPoint, progress) << points;
        EXPECT_EQ(levels.requiredPoint, required) << points;
    }
    for (const int round : {2, 3, 4}) EXPECT_FALSE(PassLevels(round, 500).valid) << "a gap, one row, none";

    const PassLevels levels(1, 1000);
    // The argument is the last level already paid out. Level 1 gives 1, and level 3 gives 7, which
    // levels 4 and 5 repeat: 1 + 3 * 7 = 22. The second item adds up to 3 * 2 = 6.
    EXPECT_EQ(levels.DueFreeRewards(0), "1:1:22|4:1:6") << "levels 3, 4 and 5";
    EXPECT_EQ(levels.DuePremiumRewards(4), "1:2:5");
    EXPECT_EQ(levels.DuePremiumRewards(5), "");
    EXPECT_EQ(PassLevels(1, 260).DuePremiumRewards(1), "2:3:1");
}

TEST(Economy, ConquestCoursesOpenOneAfterAnother) {
    SetTable<ConfPvpConquestCourse>("Id,HoleCount,IsShow\n5,2,true\n1,2,true\n3,2,false\n7,0,true\n9,2,true\n");
    std::map<int, int> passed = {{1, 1}};
    const auto openCourses = [&] {
        std::vector<int> ids;
        // Courses follow one another by id, not by row. Ids without a row must stay closed, and
        // the lookup in the map yields 0 for courses that were never played.
        for (int id = 1; id <= 9; ++id) {
            if (ConquestRules::IsOpen(id, [&](int course) { return passed[course]; })) ids.push_back(id);
        }
        return ids;
    };
    EXPECT_THAT(openCourses(), testing::ElementsAre(1));
    passed[1] = 2;
    EXPECT_THAT(openCourses(), testing::ElementsAre(1, 5)) << "the hidden course does not count";
    passed[5] = passed[7] = 9;
    EXPECT_THAT(openCourses(), testing::ElementsAre(1, 5, 7)) << "a course without holes is never conquered";

    SetTable<ConfPvpConquestCourseMap>("CourseId,Hole,CdTime,OldTag\n1,2,100,0\n1,1,100,0\n1,3,5,1\n1,4,0,0\n");
    // Hole 3 has an OldTag of 1 and is skipped, so 4 follows 2. Once all are passed, the last hole
    // is returned again; a course without rows gives a null pointer.
    const std::pair<int, int> next[] = {{0, 1}, {1, 2}, {2, 4}, {3, 4}, {99, 4}};
    for (const auto& [passedHoles, hole] : next)
        EXPECT_EQ(ConquestRules::NextHole(1, passedHoles)->Hole, hole) << passedHoles;
    EXPECT_EQ(ConquestRules::NextHole(2, 0), nullptr);
}

TEST(Economy, TravelProgressAllowsForSpeedUps) {
    SetTable<ConfPvpConquestCourseMap>("CourseId,Hole,CdTime,OldTag\n1,1,100,0\n1,2,0,0\n");
    struct Case {
        ConquestRules::Travel travel;
        std::int64_t now;
        float progress;
        const char* errorText;
    };
    // A travel holds course, hole, arrival and, after a speed-up, the arrival first planned. The
    // start is the planned arrival minus CdTime: in the second case 200 - 100 = 100 s, so at 130
    // s, 30 of the remaining 60 s are over. An arrival of 0 counts as arrived.
    const Case cases[] = {{{1, 1, 200'000, 0}, 150'000, 0.5f, ""},
                          {{1, 1, 160'000, 200'000}, 130'000, 0.5f, ""},
                          {{1, 1, 200'000, 0}, 50'000, 0, ""},
                          {{1, 1, 200'000, 0}, 200'000, 1, ""},
                          {{1, 1, 0, 0}, 5, 1, ""},
                          {{1, 2, 200'000, 0}, 150'000, 0, "invalid cdTime = 0"},
                          {{1, 3, 200'000, 0}, 150'000, 0, "hole config not found"}};
    for (const auto& [travel, now, progress, expectedError] : cases) {
        std::string errorText;
        EXPECT_FLOAT_EQ(ConquestRules::TravelProgress(travel, now, &errorText), progress);
        EXPECT_EQ(errorText, expectedError);
    }
}
}  // namespace
