/*
 * Checks how rounds are scored: strokes on a hole, ranks, team points, achievements and play-offs.
 * The tests of ranks and teams write the strokes themselves through RoundWithScores, so the right
 * result is known. The others simulate holes, or create rounds and let Battle play them. Where
 * luck decides, they repeat the round many times and check limits, and where a score has to be
 * forced, SetTable narrows the tables first.
 */
#include "career/sim/Rounds.h"

#include <gmock/gmock.h>

#include "Career.h"
#include "career/sim/Entrants.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfGoalEnums.h"
#include "facade/Goals.h"

using testing::ElementsAre;

namespace {
BattleData RoundWithScores(const std::vector<std::vector<int>>& strokes, int teamSize = 0) {
    BattleData round;
    for (int i = 0; i < static_cast<int>(strokes.size()); ++i) {
        // Golfers are split in their order: with 6 golfers and a team size of 3, numbers 0 to 2
        // form team 1 and 3 to 5 team 2. Size 0 leaves everyone in team 0, which means no team.
        const int team = teamSize ? 1 + i / teamSize : 0;
        PlayerData& player = round.players[i] = MakePlayer(i, team, 0);
        player.holeStrokes = strokes[i];
        // Ranks are made from this total, so it has to match the strokes.
        AddMatchData(player.stats, MatchDataId::TOTAL, TotalStrokes(player));
        if (!team) continue;
        if (!round.teams.contains(team)) round.teams[team] = MakeTeam(team, 0);
        round.teams[team].playerIds.push_back(i);
    }
    return round;
}

std::vector<int> Ranks(const std::vector<PlayerData*>& players) {
    std::vector<int> ranks;
    for (const PlayerData* player : players) ranks.push_back(player->rank);
    return ranks;
}
}  // namespace

TEST(Round, TiedGolfersShareARank) {
    BattleData round = RoundWithScores({{2}, {-1}, {-3}, {-1}});
    const auto ranks = GetPlayerTotalRanks(round);
    // -3 leads, the two golfers with -1 share rank 2, and the next one is fourth, as three are
    // ahead.
    EXPECT_THAT(Ranks(ranks), ElementsAre(1, 2, 2, 4));
    EXPECT_EQ(ranks[1]->playerId, 1);  // tied golfers keep the order of the round
    // The pointers in ranks belong to the old round and must not be used after this line.
    round = RoundWithScores({{0}, {0}, {1}});
    EXPECT_THAT(Ranks(GetPlayerTotalRanks(round)), ElementsAre(1, 1, 3));
    EXPECT_THAT(Ranks(GetPlayerRanks(round, MatchDataId::TOTAL, true)), ElementsAre(1, 2, 2));
}

TEST(Round, TeamsScoreAPointForEachWonPairing) {
    struct Case {
        const char* description;
        std::vector<std::vector<int>> strokes;  // two holes for each golfer; the first half of them is team 1
        std::array<float, 2> score;             // if `isRandom` is set, swapped in about half of the rounds
        bool isRandom;
    };
    const Case cases[] = {
        {"two to one", {{0, 0}, {1, 1}, {0, 0}, {1, 0}, {0, 0}, {0, 1}}, {2, 1}, false},
        {"level, with a level pairing", {{0, 0}, {1, 1}, {0, 1}, {1, 0}, {0, 0}, {1, 0}}, {2, 1}, true},
        {"level, one each", {{0, 0}, {1, 1}, {1, 0}, {0, 0}}, {1, 1}, false},
    };
    for (const Case& c : cases) {
        int firstWins = 0;
        for (int i = 0; i < 40; ++i) {
            // Pairings go by position: golfer 0 meets 3, 1 meets 4, 2 meets 5. In the first case
            // the totals are 0:1, 2:0 and 0:1, which makes two points to one. In the second case
            // the last pairing is 1:1 and the teams are level without it, so chance gives that
            // point away.
            BattleData round = RoundWithScores(c.strokes, static_cast<int>(c.strokes.size()) / 2);
            auto score = BattleUtils::CalculateTeamScore(round, round.teams[1], round.teams[2]);
            // Counted before the swap, which hides the side that won.
            firstWins += score[0] > score[1];
            if (c.isRandom && score[0] < score[1]) std::swap(score[0], score[1]);
            EXPECT_EQ(score, c.score) << c.description;
        }
        EXPECT_TRUE(!c.isRandom || (firstWins > 5 && firstWins < 35)) << c.description;
    }
}

TEST(Round, TeamsMeetInTheOrderOfTheirIndex) {
    BattleData round = RoundWithScores({{0}, {0}, {0}}, 1);
    // Indexes 1 and 2 form a pair, so teams 2 and 3 meet. Team 1 has index 3 and nobody at 4, and
    // gets null just like the unknown team 9.
    round.teams[1].matchIndex = 3;
    round.teams[2].matchIndex = 1;
    round.teams[3].matchIndex = 2;
    EXPECT_EQ(GetVSTeam(round, 2)->teamId, 3);
    EXPECT_EQ(GetVSTeam(round, 3)->teamId, 2);
    EXPECT_EQ(GetVSTeam(round, 1), nullptr);
    EXPECT_EQ(GetVSTeam(round, 9), nullptr);
}

TEST(Round, HoleScoresStayWithinTheirRange) {
    Golfer golfer;
    SetTable<ConfSigleHoleRange>("Id,MinStroke,MaxStroke,MinDevitation,MaxDevitation\n3,2,5,0.5,3\n4,3,9,0,0\n");
    // A fixed seed makes the 5000 holes below repeatable; they are enough to reach both limits of
    // par 3.
    RandUtil::SeedAll(3);
    int best = 9, worst = 0;
    for (int i = 0; i < 5000; ++i) {
        const int strokes = BattleUtils::SimulateHole(200, 0.5, 3, 5, 0);
        best = std::min(best, strokes);
        worst = std::max(worst, strokes);
    }
    EXPECT_EQ(best, 2);
    EXPECT_EQ(worst, 5);
    // The table gives par 4 no deviation, so luck has no effect. Whatever is less than one stroke away from par counts
    // as par.
    EXPECT_EQ(BattleUtils::SimulateHole(370, 0.5, 4, 1, 0), 4);
    EXPECT_EQ(BattleUtils::SimulateHole(370, 1, 4, 1, 0), 3);
    // A higher last argument means more strokes, and the step from par to 5 lies between 1.7 and
    // 1.8.
    EXPECT_EQ(BattleUtils::SimulateHole(370, 0.5, 4, 1, 1.7f), 4);
    EXPECT_EQ(BattleUtils::SimulateHole(370, 0.5, 4, 1, 1.8f), 5);
}

TEST(Round, EachHoleCountsForItsAchievements) {
    Career career;
    // The course has a single par 4, so a round is one hole and the counters can be compared with
    // the number of rounds.
    SetTable<ConfCourse>("Id,Holes,Bg,Difficulty\n" +
                         std::to_string(ConfTable<ConfSchedule>().GetOrThrow(301).Courses) + ",4,4,1\n");
    SetTable<ConfHoleShaft>("Id,Par,HoleType,Strokes,Weight,Putter\n1,4,4,2,1,0\n2,4,4,3,1,1\n3,4,4,4,1,2\n");
    constexpr int kRounds = 20;
    int missedGreens = 0, longestDrive = 0;
    for (const char strokes : {'2', '3', '4'}) {
        // The least and the most strokes are the same, which forces the score of the hole.
        SetTable<ConfSigleHoleRange>("Id,MinStroke,MaxStroke\n4," + std::string{strokes} + "," + strokes + "\n");
        for (int i = 0; i < kRounds; ++i) {
            const auto round = Create(ConfMatchEnum::Tier_S, 301, {MakePlayer(FastLink::RoleId(), 0, 0)}, 1, {});
            Battle::DoBattle(*round);
            const BattleStats& stats = round->players[FastLink::RoleId()].stats;
            missedGreens += 1 - GetMatchData(stats, MatchDataId::GIR);
            longestDrive = std::max(longestDrive, GetMatchData(stats, MatchDataId::DRIVE_DISTANCE));
        }
    }
    const auto value = [](ConfAchvTriggerEnum trigger) { return GameLogic::Achv().GetAchvSaveValue(trigger); };
    EXPECT_EQ(value(ConfAchvTriggerEnum::HOLE_IN_ONE_FAIRWAY), kRounds);  // the second stroke goes in, without a putt
    EXPECT_EQ(value(ConfAchvTriggerEnum::HOLE_IN_ONE_GREEN), kRounds);    // one putt
    // No score here is above par, so a missed green still ends as a save.
    EXPECT_EQ(value(ConfAchvTriggerEnum::SAVE_BALL), missedGreens);
    EXPECT_EQ(value(ConfAchvTriggerEnum::KICKOFF_YARDS), longestDrive);
    EXPECT_GT(missedGreens, 0);
}

TEST(Round, PlayOffEndsWithOneWinner) {
    Career career;
    int wins = 0;
    for (int i = 0; i < 300; ++i) {
        const auto round =
            Create(ConfMatchEnum::Tier_S, 301, {MakePlayer(104050, 0, 0), MakePlayer(104051, 0, 0)}, 1, {.temp = 24});
        const int winner = Battle::DoPlayoffBattle(*round);
        const auto &first = round->players[104050].holeStrokes, &second = round->players[104051].holeStrokes;
        ASSERT_EQ(first.size(), second.size());
        ASSERT_LE(first.size(), 3u);
        for (std::size_t hole = 0; hole + 1 < first.size(); ++hole) EXPECT_EQ(first[hole], second[hole]);
        // Play stops at the first hole that is not level, so the last hole decides. If the last
        // one is level too, this expression expects 104051.
        EXPECT_EQ(winner, first.back() < second.back() ? 104050 : 104051);
        wins += winner == 104050;
    }
    EXPECT_GT(wins, 100);
    EXPECT_LT(wins, 220);
}

TEST(Round, EveryTiedGolferPlaysAllPlayOffHoles) {
    Career career;
    for (int i = 0; i < 300; ++i) {
        const auto round =
            Create(ConfMatchEnum::Tier_S, 301,
                   {MakePlayer(104050, 0, 0), MakePlayer(104051, 0, 0), MakePlayer(104052, 0, 0)}, 1, {.temp = 24});
        const auto& winner = round->players[Battle::DoPlayoffBattle(*round)].holeStrokes;
        // Nobody drops out early: even a golfer who has fallen behind must have as many holes as
        // the winner.
        for (const auto& [id, player] : round->players) ASSERT_EQ(player.holeStrokes.size(), winner.size());
    }
}
