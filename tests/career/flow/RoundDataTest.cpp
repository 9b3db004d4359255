// What the screens after a round show: standings, the golfer's card, duels.
#include "career/flow/RoundData.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include "../Golfer.h"
#include "career/flow/CollegeLeaderboard.h"
#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "data/conf/ConfCourses.h"

namespace {
using testing::ElementsAre;

// Golfers N1 to N9 and, from another country, M1 to M9; colleges N1 to N9; the player's golfer and college "Me"; and a
// course of nine holes.
class RoundScreens : public testing::Test {
protected:
    // Lies outside the colleges 1 to 9 and matches the row "50,Me" of the team table.
    static constexpr int kMyCollegeId = 50;

    RoundScreens() {
        // Schedule 7 is an event for single golfers and schedule 8 one for teams. The tests choose
        // between them by setting scheduleId.
        SetTable<ConfSchedule>("Id,MatchId,Stage,Participant,ScheduleType,Courses\n7,1002,1,1,1,3\n8,1001,1,2,1,3\n");
        SetTable<ConfScheduleStage>("MatchId,Stage,Name\n1002,1,The tour\n1001,1,The league\n");
        SetTable<ConfCourse>(
            "Id,Name,Bg,Holes,Yards,Difficulty\n3,The Links,11|12|13|14|15|16|17|18|19,4|4|3|5|4|4|3|5|4,"
            "4000|4010|1500|5000|4000|4000|1500|5000|4105,2\n");
        SetTable<ConfHoleShaft>("Id,Driver,LongIron,ShortIron,Wedge,Putter\n1,1,1,0,1,2\n2,0,0,1,0,0\n");
        std::string golfers = "Id,Name,Country\n", teams = "Id,Name\n50,Me\n";
        for (int i = 1; i <= 9; ++i) {
            const std::string n = std::to_string(i);
            // The number is appended to a prefix: i = 3 gives golfer 100003 named N3 and golfer
            // 200003 named M3.
            golfers += "10000" + n + ",N" + n + ",840\n" + "20000" + n + ",M" + n + ",36\n";
            teams += n + ",N" + n + "\n";
        }
        SetTable<ConfNpc>(golfers);
        SetTable<ConfTeam>(teams);
        FastLink::RoleMiniData().name = "Me";
        FastLink::RoleMiniData().clubId = kMyCollegeId;
        golfer_.log.TakeLines();
    }

    // The strokes are relative to par, one entry for each hole played. Their number is recorded in
    // the statistics before the vector is moved into the player, as it may be empty afterwards.
    static PlayerData MakeGolfer(int id, int team, std::vector<int> strokes) {
        PlayerData player = MakePlayer(id, team, 0);
        AddMatchData(player.stats, MatchDataId::HOLES, static_cast<int>(strokes.size()));
        player.holeStrokes = std::move(strokes);
        return player;
    }
    static int Id(int number) { return number == 0 ? FastLink::RoleId() : 100000 + number; }

    Golfer golfer_;
};

// "1 N1 -3, T2 Me 0, T2 N2 0": the rows of a tab in their order.
template <class Rows, class NameOf>
std::string LeaderboardText(const Rows& rows, const NameOf& nameOf) {
    std::string text;
    for (const auto& row : rows) {
        // Dereferencing a row gives a reference, which has to be stripped before a member can be
        // named. std::invoke then reads Strokes in the same way for rows of golfers and rows of
        // teams.
        const int strokes = std::invoke(&std::remove_reference_t<decltype(*row)>::Strokes, *row);
        text += (text.empty() ? "" : ", ") + std::string(row->IsEquel ? "T" : "") + std::to_string(row->Rank) + " " +
                nameOf(*row) + " " + std::to_string(strokes);
    }
    return text;
}

using Scores = std::vector<std::pair<int, int>>;  // golfer and score; 0 is the player's golfer, n is Nn
// One set of expected texts serves the golfers' and the teams' leaderboard, as both are built from
// the same scores.
struct StandingsCase {
    const char* name;
    std::vector<Scores> rounds;
    std::string lastRoundRows, allRoundsRows;  // the tab of the last round, and the tab of all rounds
    std::vector<int> rowMove;                  // move of the player's row: tab, index before, index now
};
// What RankAnim holds when the player's row does not move or is missing.
const std::vector<int> kNoMove = {-999, -999, -999};
// In "from last to first" the first round leaves the order N1 0, N2 2, Me 5, so the player's index
// is 2. The totals are then Me -1, N1 1, N2 2, which is index 0. Golfers who tie share a rank, and
// the next rank skips: two at T1 are followed by 3.
const std::vector<StandingsCase> kStandingsCases = {
    {"one round",
     {{{1, 3}, {0, -2}, {2, -2}, {3, 0}}},
     "T1 Me -2, T1 N2 -2, 3 N3 0, 4 N1 3",
     "T1 Me -2, T1 N2 -2, 3 N3 0, 4 N1 3",
     kNoMove},
    {"from last to first",
     {{{0, 5}, {1, 0}, {2, 2}}, {{0, -6}, {1, 1}, {2, 0}}},
     "1 Me -6, 2 N2 0, 3 N1 1",
     "1 Me -1, 2 N1 1, 3 N2 2",
     {-1, 2, 0}},
    {"the same place",
     {{{0, 1}, {1, 0}, {2, 2}}, {{0, 0}, {1, 0}, {2, 0}}},
     "T1 Me 0, T1 N1 0, T1 N2 0",
     "1 N1 0, 2 Me 1, 3 N2 2",
     kNoMove},
    {"a tie across the own row",
     {{{1, 0}, {0, 2}, {2, 1}}, {{1, 1}, {0, -1}, {2, 0}}},
     "1 Me -1, 2 N2 0, 3 N1 1",
     "T1 N1 1, T1 Me 1, T1 N2 1",
     {-1, 2, 1}},
    {"only others in the last round",
     {{{0, 1}, {1, 0}}, {{1, 3}, {2, -1}}},
     "1 N2 -1, 2 N1 3",
     "1 N2 -1, 2 Me 1, 3 N1 3",
     kNoMove},
    {"never there", {{{1, 1}, {2, 0}}, {{1, -3}, {2, 0}}}, "1 N1 -3, 2 N2 0", "1 N1 -2, 2 N2 0", kNoMove},
    {"three rounds",
     {{{0, 0}, {1, 1}}, {{0, 0}, {1, 1}}, {{0, 5}, {1, 0}}},
     "1 N1 0, 2 Me 5",
     "1 N1 2, 2 Me 5",
     {-1, 0, 1}},
};

TEST_F(RoundScreens, RankGolfersAndTeamsInTheSameWay) {
    for (const StandingsCase& c : kStandingsCases) {
        SCOPED_TRACE(c.name);
        auto single = std::make_shared<MatchSchedule>(), team = std::make_shared<MatchSchedule>();
        single->scheduleId = 7;
        team->scheduleId = 8;
        single->state = MatchState::PLAYING;
        for (const Scores& scores : c.rounds) {
            for (auto& tournament : {single, team}) {
                tournament->battleDatas.push_back(std::make_shared<BattleData>());
                // Read after the round was added, so the rounds are numbered from 1, which is also
                // how their tabs are looked up.
                tournament->battleDatas.back()->round = static_cast<int>(tournament->battleDatas.size());
            }
            BattleData &golf = *single->battleDatas.back(), &college = *team->battleDatas.back();
            for (const auto& [number, score] : scores) {
                // Splits the score over two holes: a score of 3 becomes 2 and 1. The college below
                // reaches the same 3 with -1 from one golfer and 4 from the teammate, so both
                // leaderboards must show equal totals.
                golf.players[Id(number)] = MakeGolfer(Id(number), 0, {score - 1, 1});
                const int collegeId = number == 0 ? kMyCollegeId : number, teammate = 200001 + number;
                college.players[Id(number)] = MakeGolfer(Id(number), collegeId, {score - 4});
                college.players[teammate] = MakeGolfer(teammate, collegeId, {4});
                college.teams[collegeId] = MakeTeam(collegeId, 0);
                // The teammate is listed first although they have more strokes, which makes the
                // later check of the order within a team meaningful. Golfer 999 has no results in
                // the round and must not get a row.
                college.teams[collegeId].playerIds = {teammate, Id(number), 999};
            }
        }
        const auto check = [&](const auto& data, const auto& nameOf) {
            EXPECT_EQ(LeaderboardText(data.RoundPlayerDatas.at(static_cast<int>(c.rounds.size())), nameOf),
                      c.lastRoundRows);
            EXPECT_EQ(LeaderboardText(data.RoundPlayerDatas.at(RankAnim::kAllRounds), nameOf), c.allRoundsRows);
            // One tab for each round and one for all rounds together.
            EXPECT_EQ(data.RoundPlayerDatas.size(), c.rounds.size() + 1);
            EXPECT_THAT(c.rowMove,
                        ElementsAre(data.RankAnim.RoundIndex, data.RankAnim.OldIndex, data.RankAnim.NewIndex));
        };
        const VOBattlePlayersData golfers(VOScheduleData(single, single->battleDatas.back()), nullptr);
        check(golfers, [](const BattlePlayerDataItemData& row) { return row.PlayerName; });
        const VOCGLBattleTeamsData teams(VOScheduleData(team, team->battleDatas.back()));
        check(teams, [](const CGLBattleTeamPlayerData& row) { return row.ItemName; });
        // The golfers' leaderboard made from a team event must report no move, even in the cases
        // where the team's own row moves.
        EXPECT_FALSE(
            VOBattlePlayersData(VOScheduleData(team, team->battleDatas.back()), nullptr).RankAnim.HasRowMoved());
        EXPECT_EQ(golfers.StageName, "The tour");
        EXPECT_TRUE(golfers.isNeedMainAnim);
        EXPECT_FALSE(teams.isNeedMainAnim);
        for (const auto& row : teams.RoundPlayerDatas.at(1)) {
            // Two of the three listed golfers remain, as 999 did not play, and the one with fewer
            // strokes comes first.
            ASSERT_EQ(row->Players.size(), 2u);
            EXPECT_LT(row->Players[0]->Strokes(), row->Players[1]->Strokes());
        }
    }
}

TEST_F(RoundScreens, TeamTotalExcludesGolfersWhoMissedARound) {
    auto tournament = std::make_shared<MatchSchedule>();
    tournament->scheduleId = 8;
    // Golfer 100001 plays both rounds, while 100002 and 100003 play one each.
    for (const int second : {100002, 100003}) {
        auto round = std::make_shared<BattleData>();
        round->round = static_cast<int>(tournament->battleDatas.size()) + 1;
        round->teams[1] = MakeTeam(1, 0);
        round->teams[1].playerIds = {100001, second};
        for (const int id : {100001, second}) round->players[id] = MakeGolfer(id, 1, {1, 1});
        tournament->battleDatas.push_back(round);
    }
    const VOCGLBattleTeamsData data(VOScheduleData(tournament, tournament->battleDatas.back()));
    const auto& all = *data.RoundPlayerDatas.at(RankAnim::kAllRounds).front();
    // Just 100001 is left in the total, with 2 strokes over par in each of two rounds, so 4
    // strokes on 4 holes. The tab of round 2 also shows 4, but as 2 from each of two golfers.
    ASSERT_EQ(all.Players.size(), 1u);
    EXPECT_EQ(all.Strokes(), 4);
    EXPECT_EQ(all.Holes(), 4);
    EXPECT_EQ(data.RoundPlayerDatas.at(2).front()->Strokes(), 4) << "the round's own tab still has both";
}

TEST_F(RoundScreens, ScorecardShowsResultAndClubsOfEachHole) {
    auto round = std::make_shared<BattleData>();
    round->scheduleId = 7;
    round->round = 2;
    // Strokes against par: an ace on a par 4, an eagle, a birdie, an albatross, a par, a bogey, and three over par. The
    // last two holes were not played.
    round->players[Id(0)] = MakeGolfer(Id(0), 0, {-3, -2, -1, -3, 0, 1, 3});
    // Each entry is the id of a row in the club table. Row 99 does not exist, so the fifth hole
    // tests what happens without one.
    round->players[Id(0)].holeShafts = {2, 1, 1, 1, 99, 1, 1};
    const VOBattleStrokePlayHolesData card(VOBattleData(round), nullptr, false);

    std::vector<std::string> names;
    for (const auto& hole : card.HoleDatas) names.push_back(hole->BallType());
    // The name depends on par as well: three under par is one stroke and thus an ace on the first
    // hole, a par 4, but an albatross on the fourth, a par 5. Holes not played count as par.
    EXPECT_THAT(names, ElementsAre("HIO", "Eagle", "Birdie", "Albatross", "Par", "Bogey", "Bogey+", "Par", "Par"));
    // Clubs are numbered in the order of the table's columns, from 1 for the driver to 5 for the
    // putter. Row 2 has a single short iron, so the result is 3.
    EXPECT_THAT(card.HoleDatas[0]->Shafts, ElementsAre(3));
    // Row 1 stands for a driver, a long iron, a wedge and two putts. The driver comes first and
    // the putts last, but the two clubs between them may come in either order.
    EXPECT_THAT(card.HoleDatas[1]->Shafts, ElementsAre(1, testing::AnyOf(2, 4), testing::AnyOf(2, 4), 5, 5));
    EXPECT_THAT(card.HoleDatas[4]->Shafts, ElementsAre(1, 4, 2, 5)) << "plausible clubs, as row 99 is missing";
    // The table holds tenths of a yard: 4010 becomes 401.
    EXPECT_FLOAT_EQ(card.HoleDatas[1]->Yards, 401);
    EXPECT_EQ(card.HoleDatas[1]->BgType, "12");
    EXPECT_EQ(card.HoleDatas[8]->BgType, "11");
    EXPECT_EQ(golfer_.log.TakeLines().size(), 3u);

    // Holes count from 1 and both ends are included. The strokes are absolute here: 4 - 3, 4 - 2
    // and 3 - 1.
    EXPECT_THAT(card.GetStorkes(1, 3), ElementsAre(1, 2, 2));
    EXPECT_THAT(card.GetPars(8, 9), ElementsAre(4, 4));
    // A range that starts after its end is empty, and one that starts before the first hole still
    // gives all nine.
    EXPECT_THAT(card.GetPars(10, 9), ElementsAre());
    EXPECT_EQ(card.GetPars(0, 9).size(), 9u);
    // The seven played holes add up to -3 - 2 - 1 - 3 + 0 + 1 + 3 = -5.
    EXPECT_EQ(card.GetStorkesTotal(1, 7) - card.GetParsTotal(1, 7), -5);
    EXPECT_EQ(card.PlaceInfoData.PlaceName(), "The Links");
}

TEST_F(RoundScreens, DuelEndsWhenLeadExceedsRemainingHoles) {
    struct Case {
        const char* name;
        std::vector<int> blue, red;
        int lead, played;
    };
    const std::vector<int> parHoles(9, 0);
    // In "5 and 4" blue wins the first five holes, and a lead of 5 with four holes left ends the
    // duel. In "a lead equal to the holes left" red leads by 3 with three to play, which is not
    // enough; blue wins those and the duel is level. The last case ends after four holes, as red
    // has no further results.
    for (const Case& c : std::vector<Case>{
             {"level", parHoles, parHoles, 0, 9},
             {"1 up on the last hole", parHoles, {0, 0, 0, 0, 0, 0, 0, 0, 1}, 1, 9},
             {"5 and 4", parHoles, {1, 1, 1, 1, 1, 1, 1, 1, 1}, 5, 5},
             {"a lead equal to the holes left", {1, 1, 1, 0, 0, 0, 0, 0, 0}, {0, 0, 0, 0, 0, 0, 1, 1, 1}, 0, 9},
             {"a golfer without all results", parHoles, {1, 0, 0, 0}, 1, 4},
         }) {
        SCOPED_TRACE(c.name);
        const auto duel = std::make_shared<BattleTeamPlayerResultData>(
            std::vector<int>(9, 4), MakeGolfer(Id(1), 1, c.blue), MakeGolfer(Id(0), 2, c.red));
        EXPECT_EQ(duel->WinCount(), c.lead);
        EXPECT_EQ(duel->BattleCount(), c.played);
        EXPECT_EQ(duel->GetHolePoint(c.played - 1), c.lead);
        // A hole after the end of the duel still reports the final lead, but an index beyond the
        // ninth hole gives 0.
        EXPECT_EQ(duel->GetHolePoint(c.played), c.played < 9 ? c.lead : 0);
        EXPECT_TRUE(duel->RedIsYou);
        const VOBattleTeamRecordData record(0, duel);
        // The record has one entry for each hole that was played, so the last entry carries the
        // final lead.
        ASSERT_EQ(static_cast<int>(record.blueRedPlayerDatas.size()), c.played);
        EXPECT_EQ(record.blueRedPlayerDatas.back()->upNum, c.lead);
        EXPECT_EQ(record.blueRedPlayerDatas[0]->BlueStrokes, 4 + c.blue[0]);
    }
}

TEST_F(RoundScreens, TiedTeamMatchKeepsItsRandomWinner) {
    // Twenty rounds, because the winner is random: it may also be the golfer who has already won the last hole.
    for (int i = 0; i < 20; ++i) {
        BattleData round;
        // The first golfer loses the second hole and wins the third, so the match is level after
        // all holes and the winner has to be drawn.
        round.players[100001] = MakeGolfer(100001, 1, {0, 1, 0});
        round.players[100002] = MakeGolfer(100002, 2, {0, 0, 1});
        TeamData a = MakeTeam(1, 0), b = MakeTeam(2, 0);
        a.playerIds = {100001};
        b.playerIds = {100002};
        const auto score = BattleUtils::CalculateTeamScore(round, a, b);
        EXPECT_EQ(std::abs(score[0] - score[1]), 1);
        // A second call must return the same score. If the winner were drawn anew each time, two
        // screens could show different results for one match.
        EXPECT_EQ(BattleUtils::CalculateTeamScore(round, a, b), score);
    }
}
}  // namespace
