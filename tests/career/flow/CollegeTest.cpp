// What the screens of the college season show: standings, who moves on, the bracket, the season's summary.
#include <gmock/gmock.h>

#include "../Golfer.h"
#include "career/flow/CollegeBracket.h"
#include "career/flow/CollegeChampions.h"
#include "career/flow/CollegeRanks.h"
#include "career/flow/VOScheduleData.h"
#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "core/MissingData.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfPeopleEnums.h"

namespace {
using testing::ElementsAre;
using testing::HasSubstr;
using enum ConfNCAAAreaEnum;
// Feeds hand-made seasons and playoffs to the data classes of the college screens and compares the
// results, often as short strings. The fixture installs small tables in which team ids 1 to 16
// match the letters A to P, and makes team 5, E, the player's. MakeSeason() builds the standings
// of a regular season from points, while MakePlayoff() plays a bracket up to a given round. The
// ToText() functions turn rows and pairings into text, so one expected string covers order, rank,
// name and separators.
constexpr int kMyCollegeId = 5;

// Teams A, B, C ... with the ids 1, 2, 3 ...; E is the player's. Golfer N1 plays for A, N2 for B.
class College : public testing::Test {
protected:
    College() {
        std::string teams = "Id,Name,ShortName,AreaId\n", golfers = "Id,Name,Country\n";
        for (int id = 1; id <= 16; ++id) {
            const std::string name(1, static_cast<char>('A' + id - 1));
            // In this table even ids belong to area 1 and odd ids to area 2, so E (5) is in area
            // 2. MakeSeason() ignores this and takes the area from the position of a team's list.
            teams += std::to_string(id) + "," + name + "," + name + "," + std::to_string(1 + id % 2) + "\n";
            // Golfer ids are 100000 plus the team id, which lets a test derive a golfer from a
            // team: 100003 is N3 of team C.
            golfers += std::to_string(100000 + id) + ",N" + std::to_string(id) + ",840\n";
        }
        SetTable<ConfTeam>(teams);
        SetTable<ConfNpc>(golfers);
        SetTable<ConfNCAAArea>("Id,Name,Short\n1,East,E\n2,Midwest,MW\n");
        SetTable<ConfMatch>("Id,Name\n1001,League\n");
        SetTable<ConfScheduleStage>("MatchId,Stage,Name\n1001,1,Season\n1001,2,Playoffs\n");
        SetTable<ConfSchedule>("Id,MatchId,Stage,Participant,ScheduleType\n7,1001,1,2,1\n8,1001,2,1,1\n");
        FastLink::RoleMiniData().clubId = kMyCollegeId;
        FastLink::RoleMiniData().name = "Me";
        // Drops what was logged during setup.
        golfer_.log.TakeLines();
    }

    // A lastRank of 0 means that the team had no place before, as at the first event.
    struct Standing {
        int points, lastRank = 0;
    };
    // One list for each area. Places follow from the points, as in a season.
    static std::shared_ptr<MatchBase> MakeSeason(const std::vector<std::vector<Standing>>& areas) {
        auto season = std::make_shared<MatchBase>();
        season->matchId = ConfMatchEnum::CGL;
        season->stage = 1;
        season->kind = MatchKind::NCAARegularMatch;
        int id = 0, area = 0;
        for (const auto& teams : areas) {
            ++area;
            for (const Standing& standing : teams) {
                // Ids run on across the areas: after six teams in the first list, the second list
                // starts with id 7. Areas count from 1.
                TeamData team = MakeTeam(++id, area);
                AddMatchData(team.stats, MatchDataId::POINT, standing.points);
                // The rank is one more than the number of teams with more points, so equal teams
                // share a place and the next one skips: 9, 9, 7 gives 1, 1, 3.
                team.rank = 1 + static_cast<int>(std::ranges::count_if(
                                    teams, [&](const Standing& other) { return other.points > standing.points; }));
                team.lastRank = standing.lastRank;
                season->teams[id] = team;
                // Keeps the order of the list, whatever the points are.
                season->groupTeams[area].push_back(id);
            }
        }
        return season;
    }

    Golfer golfer_;
};

// Title rows become "|", which makes the position of a dividing line part of the compared string.
std::string ToText(const RankRows& rows) {
    std::string text;
    for (const auto& row : rows) {
        text += (text.empty() ? "" : " ") +
                (row->IsTitle() ? "|" : row->RankT + std::to_string(row->Rank) + row->PlayerName);
    }
    return text;
}

// Points 9, 9, 7, 7, 7, 4 give the ranks 1, 1, 3, 3, 3, 6, and each shared rank is flagged. The
// single team of the second area must not be flagged.
TEST_F(College, TeamsWithEqualPointsShareARankInTheirArea) {
    const auto season = MakeSeason({{{9}, {9}, {7}, {7}, {7}, {4}}, {{3}}});
    const VOCGLTeamRankData data(*season);
    std::string ranks;
    for (const auto& row : data.RankDatas.at(East_Region)) {
        ranks += (row->IsEquel ? " T" : " ") + std::to_string(row->Rank) + row->TeamName;
    }
    EXPECT_EQ(ranks, " T1A T1B T3C T3D T3E 6F");
    EXPECT_FALSE(data.RankDatas.at(Midwest_Region).front()->IsEquel);
    // An area without teams still has an entry, so at() doesn't throw.
    EXPECT_TRUE(data.RankDatas.at(West_Region).empty());
    EXPECT_EQ(data.MatchName, "Season");
}

// The indexes are places in the list from 0, not ranks. In "up", E goes from last rank 6, index 5,
// to the most points, index 0. In "down", E shared rank 2 with B and C and stood behind them at
// index 3; now it has index 4.
TEST_F(College, PlayersTeamMovesFromItsLastShownRank) {
    struct Case {
        const char* name;
        std::vector<Standing> area;  // teams A to F; the player's is E
        std::vector<int> myIndexes;  // index of the player's team before and now
    };
    // An unchanged place gives the same result as having no earlier place or no own team: both
    // indexes are kNone, not two equal numbers.
    const std::vector<int> kNoMove = {RankAnim::kNone, RankAnim::kNone};
    const std::vector<Case> cases = {
        {"the first event", {{9}, {8}, {7}, {6}, {5}, {4}}, kNoMove},
        {"the same place", {{9, 1}, {8, 2}, {7, 3}, {6, 4}, {5, 5}, {4, 6}}, kNoMove},
        {"up", {{5, 1}, {4, 2}, {3, 3}, {2, 4}, {9, 6}, {1, 5}}, {5, 0}},
        {"down, from a shared place", {{9, 1}, {8, 2}, {7, 2}, {6, 6}, {5, 2}, {4, 5}}, {3, 4}},
        {"no own team", {{9, 2}, {8, 1}}, kNoMove},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        const RankAnim move = VOCGLTeamRankData(*MakeSeason({c.area})).RankAnim;
        EXPECT_THAT(c.myIndexes, ElementsAre(move.OldIndex, move.NewIndex));
        EXPECT_EQ(move.RoundIndex, c.myIndexes == kNoMove ? RankAnim::kNone : 1);
    }
}

// The first line follows the second row. Other qualified teams come next, and a second line parts
// them from the teams that are out. Either line is left out when its place isn't reached or nobody
// is below the second one: three qualified teams out of three give "1A 2B | 3C", and a lone team
// gives "1A".
TEST_F(College, LineSeparatesQualifiedTeamsFromOthers) {
    struct Case {
        std::vector<Standing> area;
        std::set<int> qualified;
        const char* rows;
    };
    // C and D have 10 points each but only C qualified, so the second line runs between two teams
    // of rank 3. In the fourth case E stands above C despite fewer points, because E qualified.
    for (const Case& c : {Case{{{12}, {12}, {10}, {10}, {8}}, {1, 2, 3}, "1A 1B | 3C | 3D 5E"},
                          {{{9}, {8}, {7}, {7}, {7}}, {1, 2}, "1A 2B | 3C 3D 3E"},
                          {{{9}, {8}, {7}}, {1, 2, 3}, "1A 2B | 3C"},
                          {{{9}, {8}, {7}, {6}, {6}}, {1, 2, 5}, "1A 2B | T4E | 3C T4D"},
                          {{{9}, {8}}, {1, 2}, "1A 2B |"},
                          {{{9}}, {1}, "1A"}}) {
        MatchBase playoff;
        // Being in the playoff's team map is what makes a team qualified; no playoff round is
        // played here.
        for (const int id : c.qualified) playoff.teams[id] = MakeTeam(id, 0);
        EXPECT_EQ(ToText(VOCGLMatchEndTeamRankData(*MakeSeason({c.area}), playoff).RankDatas.at(East_Region)), c.rows);
    }
}

TEST_F(College, OneGolferPerAreaQualifies) {
    const auto season = MakeSeason({{{1}, {1}}, {{1}}});
    for (const int team : {1, 2, 3, 16}) {  // team 16 is in no area
        PlayerData player = MakePlayer(100000 + team, team, 0);
        // All four golfers have rank 1, so the 2 in "2N2" is the place within the area, and the
        // tag goes to the first row alone.
        player.rank = 1;
        season->players[player.playerId] = player;
    }
    const VOCGLPlayerRankData data(season);
    EXPECT_EQ(ToText(data.RankDatas.at(East_Region)), "1N1 2N2");
    EXPECT_TRUE(data.RankDatas.at(East_Region)[0]->IsTagged);
    EXPECT_FALSE(data.RankDatas.at(East_Region)[1]->IsTagged);
    EXPECT_EQ(ToText(data.RankDatas.at(Midwest_Region)), "1N3");
}

// Teams 1 and 5 are made alike and so share first place. The champion shown is E, though A was
// added first.
TEST_F(College, PlayersTeamIsCelebratedIfItSharesFirstPlace) {
    const auto round = std::make_shared<BattleData>();
    for (const int team : {1, kMyCollegeId}) round->teams[team] = MakeTeam(team, 1);
    const auto tournament = std::make_shared<MatchSchedule>();
    // Row 7 of the fixture's ConfSchedule, which belongs to the season stage.
    tournament->scheduleId = 7;
    tournament->battleDatas = {round};
    const VOCGLChampionData data(VOScheduleData(tournament, round));
    EXPECT_TRUE(data.IsMeChampion);
    EXPECT_EQ(data.Champion.Name, "E");
}

// ── the bracket ──

// Sixteen teams. In each round, the first team of a pair wins. Only the last pair is level: its second team moves on.
MatchBase MakePlayoff(int rounds) {
    MatchBase playoff;
    playoff.matchId = ConfMatchEnum::CGL;
    playoff.stage = 2;
    playoff.kind = MatchKind::NCAAPlayoffMatch;
    std::vector<int> remainingTeams;
    for (int id = 1; id <= 16; ++id) {
        playoff.teams[id] = MakeTeam(id, 0);
        // Keeps the teams in the order of their ids for pairing, so 1 meets 2 and 15 meets 16.
        playoff.teams[id].matchIndex = id;
        // Leaves scores just for the rounds played below.
        playoff.teams[id].roundScores.clear();
        remainingTeams.push_back(id);
    }
    // The argument must be 0 to 4. After four rounds one team remains, and a fifth round would
    // read its missing opponent past the end of the list.
    for (int round = 1; round <= rounds; ++round) {
        std::vector<int> winners;
        for (std::size_t i = 0; i < remainingTeams.size(); i += 2) {
            // True for the last pair, where the flag also serves as an offset: i + isTied is the
            // winner and i + !isTied the loser. With 16 teams this is i = 14, so team 16 beats
            // team 15 at 2.5 each.
            const bool isTied = i + 2 == remainingTeams.size();
            playoff.teams[remainingTeams[i]].roundScores[round] = isTied ? 2.5f : 4;
            playoff.teams[remainingTeams[i + 1]].roundScores[round] = isTied ? 2.5f : 1;
            // The winner's round is the one it has reached, not the one it has just played. A
            // loser keeps the round it lost in.
            playoff.teams[remainingTeams[i + isTied]].round = round + 1;
            playoff.teams[remainingTeams[i + !isTied]].eliminated = true;
            winners.push_back(remainingTeams[i + isTied]);
        }
        // The survivors are 1, 3, 5, 7, 9, 11, 13, 16, then 1, 5, 9, 16, then 1, 16, and finally
        // 16.
        remainingTeams = winners;
    }
    return playoff;
}

// "A1+4:B2-1": name, number and state (+ won, - lost) of both teams, with their scores; "A1..:C3..": not played yet.
std::string ToText(const std::vector<VOTeamBattleDataGroup>& groups) {
    const auto side = [](const VOTeamBattleData& team) {
        // Indexed by the value of AnimState, so the order of these texts must follow the enum.
        const char* const states[] = {"?", "..", "-", "+"};
        // A negative score means that there is none yet, and nothing is printed for it.
        return team.ShortName + std::to_string(team.Rank) + states[static_cast<int>(team.AnimState)] +
               (team.Score < 0 ? "" : Utility::ToFloatStr1(team.Score));
    };
    std::string text;
    for (const auto& group : groups) {
        text += (text.empty() ? "" : " ") + side(group.BlueTeam) + ":" + side(group.RedTeam);
    }
    return text;
}

TEST_F(College, BracketShowsWinnersInTheNextRound) {
    // The schedule is left empty, so the pairings come from the playoff's teams.
    const auto bracket = [](int rounds) { return VOCGLSpiderChartData(MakePlayoff(rounds), VOScheduleData()); };
    const auto one = bracket(1), three = bracket(3), four = bracket(4);
    // One played round and the next one, whose pairings are already known.
    EXPECT_EQ(one.VORoundGroups.size(), 2u);
    EXPECT_EQ(one.Round, 1);
    EXPECT_THAT(ToText(one.VORoundGroups.at(1)), testing::StartsWith("A1+4:B2-1 C3+4:D4-1 "));
    EXPECT_THAT(ToText(one.VORoundGroups.at(1)), testing::EndsWith(" O15-2.5:P16+2.5")) << "a level pairing";
    // Pairings not played yet keep the numbers of the round before, so C is still 3 and P still
    // 16. Once that round is played, its teams are numbered from 1 again.
    EXPECT_EQ(ToText(one.VORoundGroups.at(2)), "A1..:C3.. E5..:G7.. I9..:K11.. M13..:P16..");
    EXPECT_TRUE(one.VORoundGroups.at(1)[2].BlueTeam.IsMine);

    EXPECT_EQ(ToText(three.VORoundGroups.at(3)), "A1+4:E2-1 I3-2.5:P4+2.5") << "each round numbers its teams anew";
    EXPECT_EQ(ToText(three.VORoundGroups.at(4)), "A1..:P4..");
    // The final has no round after it, so there is no fifth group.
    EXPECT_EQ(four.VORoundGroups.size(), 4u);
    EXPECT_EQ(ToText(four.VORoundGroups.at(4)), "A1-2.5:P2+2.5");
    EXPECT_EQ(bracket(0).VORoundGroups.at(1).size(), 8u) << "the playoffs have not begun";
}

// ── the season summed up ──

PlayerData MakeGolfer(int id, int team, std::vector<int> holes) {
    PlayerData player = MakePlayer(id, team, 0);
    // Entries are relative to par: -1 is a birdie, 0 a par and 1 a bogey.
    player.holeStrokes = std::move(holes);
    return player;
}

std::shared_ptr<MatchSchedule> MakeTournament(int id, std::vector<PlayerData> players) {
    auto round = std::make_shared<BattleData>();
    round->matchId = ConfMatchEnum::CGL;
    round->scheduleId = id;
    round->round = 1;
    round->fans = 30;
    // std::move() is just a cast here; the data moves in the assignment, after playerId has been
    // read for the key.
    for (PlayerData& player : players) round->players[player.playerId] = std::move(player);
    auto tournament = std::make_shared<MatchSchedule>();
    tournament->scheduleId = id;
    tournament->matchRound = 3;
    tournament->battleDatas = {round};
    return tournament;
}

// Of the nine holes, -4 and -3 count as double eagles, -2 as an eagle, -1 as a birdie, the two
// zeros as pars, and 1, 2 and 3 all as bogeys. The birdie in tournament 999 must not be added, or
// there would be two.
TEST_F(College, SeasonSummaryCountsHolesByResult) {
    const auto season = MakeSeason({{{9}, {8}, {7}, {6}, {5}}});
    season->players[FastLink::RoleId()] = MakePlayer(FastLink::RoleId(), kMyCollegeId, 0);
    // Golfer 100001 is on the team's list but not in season->players, so one golfer remains in the
    // result.
    season->teams[kMyCollegeId].playerIds = {100001, FastLink::RoleId()};
    season->schedules = {
        MakeTournament(7, {MakeGolfer(FastLink::RoleId(), kMyCollegeId, {-4, -3, -2, -1, 0, 0, 1, 2, 3})}),
        MakeTournament(999, {MakeGolfer(FastLink::RoleId(), kMyCollegeId, {-1})})};  // this tournament is in no table
    const VOCGLMatchEndResultData data(*season);
    EXPECT_THAT(
        (std::vector{data.Holes.DoubleEagle, data.Holes.Eagle, data.Holes.Birdie, data.Holes.Par, data.Holes.Bogey}),
        ElementsAre(2, 1, 1, 2, 3));
    EXPECT_EQ(data.PuttingAvg, 0) << "no green in regulation";
    EXPECT_EQ(data.MyTeamRankingValue, 5);
    EXPECT_EQ(data.ResultMyTeamPlayerDatas.size(), 1u) << "a golfer who isn't in the season is left out";
}

// A losing team's rank is the number of teams that were left in the round it lost: team 2 lost in
// round 1 and is 16th, 3 in round 2 and is 8th, 5 in round 3 and is 4th, 1 in the final and is
// 2nd.
TEST_F(College, TeamRankAfterPlayoffsComesFromTheBracket) {
    for (const auto& [college, rank, titles] : {std::tuple(16, 1, 1), {1, 2, 0}, {5, 4, 0}, {3, 8, 0}, {2, 16, 0}}) {
        FastLink::RoleMiniData().clubId = college;
        MatchBase season = MakePlayoff(4);
        season.players[FastLink::RoleId()] = MakePlayer(FastLink::RoleId(), college, 0);
        // This rank and the two titles below differ from the expected values, so the test fails if
        // the result is read from them instead of from the bracket.
        season.teams[college].rank = 3;
        AddMatchData(season.teams[college].stats, MatchDataId::CHAMPION_COUNT, 2);
        const VOCGLMatchEndResultData data(season);
        EXPECT_EQ(data.MyTeamRankingValue, rank);
        EXPECT_EQ(data.MyTeamChampionValue, titles);
    }
}

TEST_F(College, GrowthTextDependsOnNumberOfGainedLevels) {
    SeasonSummary season;
    // Each pair of neighbours sits on a limit: up to 30 gives text 1, up to 60 text 2, up to 100
    // text 3, and more than that text 4.
    for (const auto& [levels, word] : {std::pair(30, "1"), {31, "2"}, {60, "2"}, {61, "3"}, {100, "3"}, {101, "4"}}) {
        season.SkillChangeLevel = levels;
        EXPECT_EQ(season.GrowthText(), i18nManager::i18n(std::string("cs_growth_des") + word)) << levels;
    }
}

TEST_F(College, SeasonSummaryThrowsWithoutThePlayersGolfer) {
    // MakeSeason() adds teams but no golfers, so the player's golfer can't be found and the
    // constructor throws.
    EXPECT_THROW(VOCGLMatchEndResultData{*MakeSeason({{{9}}})}, MissingDataError);
}
}  // namespace
