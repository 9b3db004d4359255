/*
 * Settles finished tournaments with fixed scores and checks ranks, points, money and the cut.
 * PlayedTournament replaces the global config tables, creates one round per day and enters the
 * given totals; Settle then ranks the golfers and writes the prizes into the last round, from
 * where the results are read. As the tables are shared, a new PlayedTournament changes the rules
 * for those built earlier, so a test has to be done with one before it builds the next.
 */
#include <gmock/gmock.h>

#include "Career.h"
#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "career/sim/Schedules.h"
#include "career/sim/SeasonKinds.h"
#include "data/conf/ConfCalendarEnums.h"

using testing::ElementsAre;

namespace {
// A tournament with these totals for each golfer and round. Golfers have the ids 100001, 100002 ...
class PlayedTournament {
public:
    // `schedule` is the table row without its id, which is 7. The rows of `totals` are golfers and
    // need the same number of days, since the first row sets the number of rounds. A `teamSize` of
    // 0 means no teams.
    PlayedTournament(const std::string& schedule, const std::vector<std::vector<int>>& totals, int teamSize = 0) {
        SetTable<ConfSchedule>("Id,MatchId,Participant,MatchDays,Courses,Purse,RankPointId,RankErningId\n7," +
                               schedule);
        // `Rank` is the last rank of a step: 1 gets 100 points, 2 and 3 get 60, 4 gets 40, and 5
        // gets none.
        SetTable<ConfRankPoint>("RankPointId,Order,Rank,Pts,WorldPts\n1,1,1,100,10\n1,2,3,60,5\n1,3,4,40,0\n");
        SetTable<ConfRankErning>("RankErningId,Order,Rank,PursePercent\n1,1,1,18\n1,2,2,11\n1,3,3,7\n");
        record.scheduleId = 7;
        for (std::size_t day = 0; day < totals[0].size(); ++day) {
            std::vector<PlayerData> players;
            for (int i = 0; i < static_cast<int>(totals.size()); ++i) {
                // With teams of three, golfers 0 to 2 belong to 300001 and 3 to 5 to 300002. The
                // conditional also avoids a division by zero.
                players.push_back(MakePlayer(100001 + i, teamSize ? 300001 + i / teamSize : 0, 0));
            }
            record.battleDatas.push_back(
                Create(ConfMatchEnum::Tier_B, 7, players, static_cast<int>(day) + 1, {.temp = 20}));
            for (std::size_t i = 0; i < totals.size(); ++i) {
                BattleData& round = *record.battleDatas.back();
                PlayerData& player = round.players[100001 + static_cast<int>(i)];
                AddMatchData(round, player, MatchDataId::TOTAL, totals[i][day]);
            }
        }
    }
    // Settles the tournament. Returns what each golfer got, best first, as "number:rank:points:money". Golfer 100001
    // has the number 1.
    std::vector<std::string> SettleAndListResults() {
        std::vector<PlayerData> ranks;
        // `teams` is a member, so a test can look at the team ranking after the results were
        // listed.
        EXPECT_TRUE(Settle(record, ranks, teams));
        std::vector<std::string> lines;
        for (const PlayerData& player : ranks) {
            const auto& stats = LastBattleData(record)->players[player.playerId].stats;
            lines.push_back(std::to_string(player.playerId % 100) + ":" + std::to_string(player.rank) + ":" +
                            std::to_string(GetMatchData(stats, MatchDataId::POINT)) + ":" +
                            std::to_string(GetMatchData(stats, MatchDataId::ERNING)));
        }
        return lines;
    }

    MatchSchedule record;
    std::vector<TeamData> teams;
};
}  // namespace

// Ranks come from the sum of all rounds: -2 and -3 make -5 and win, while 0 and 1 tie with 1 and
// 0. Both are second, and the next golfer is fourth. The winner's 18 percent of 68,586 are
// 12,345.48, paid as 12,300.
TEST(Settlement, TiedGolfersEachGetTheFullPrize) {
    Career career;
    // A purse of 68,586: 11 percent are 7,544.46, cut to hundreds.
    EXPECT_THAT(
        PlayedTournament("1002,1,2,201,68586,1,1\n", {{0, 1}, {-2, -3}, {1, 0}, {4, 4}, {9, 9}}).SettleAndListResults(),
        ElementsAre("2:1:100:12300", "1:2:60:7500", "3:2:60:7500", "4:4:40:0", "5:5:0:0"));
    // A tie on the last paid place pays both golfers; the place after it pays nothing.
    EXPECT_THAT(PlayedTournament("1002,1,1,201,100000,1,1\n", {{1}, {2}, {3}, {3}, {4}}).SettleAndListResults(),
                ElementsAre("1:1:100:18000", "2:2:60:11000", "3:3:60:7000", "4:3:60:7000", "5:5:0:0"));
    // A purse of 2,000,000,000, whose percentages need more than 32 bits.
    EXPECT_THAT(PlayedTournament("1002,1,1,201,2000000000,1,1\n", {{1}, {2}}).SettleAndListResults(),
                ElementsAre("1:1:100:360000000", "2:2:60:220000000"));
}

TEST(Settlement, BreaksATieForTheTitleOnly) {
    Career career;
    PlayedTournament tied("1002,1,1,201,100000,1,1\n", {{-8}, {-8}, {-6}, {-6}});
    const auto result = tied.SettleAndListResults();
    // The play-off can go either way, so both winners are accepted. The loser is second and gets
    // the second prize, not an equal share of the first.
    EXPECT_TRUE(result[0] == "1:1:100:18000" || result[0] == "2:1:100:18000") << result[0];
    EXPECT_EQ(result[1], result[0][0] == '1' ? "2:2:60:11000" : "1:2:60:11000");
    // The golfers tied at -6 keep the same rank, because a play-off is held only for the title.
    EXPECT_EQ(result[2], "3:3:60:7000");
    EXPECT_EQ(result[3], "4:3:60:7000");
    EXPECT_EQ(tied.record.playoffBattleData->players.size(), 2u);
    EXPECT_EQ(GetPlayerTotalRanks(tied.record, 0)[0].rank, 1);  // the play-off also counts in later rankings
    EXPECT_EQ(GetPlayerTotalRanks(tied.record, 0)[1].rank, 2);

    // Here the participants are teams, so two golfers level at -8 get no play-off.
    PlayedTournament teams("1001,2,1,101,0,1,0\n", {{-8}, {-8}}, 1);
    teams.SettleAndListResults();
    EXPECT_TRUE(teams.record.playoffBattleData->players.empty());
}

TEST(Settlement, PaysTeamsInCollege) {
    Career career;
    // Points follow the golfer's own rank, money the team's. The team of golfer 3 leads with -9,
    // so its 1,000 become 333 each. The second team's 11 percent are 611.16, cut to 600 before the
    // division, hence 200 each.
    PlayedTournament tournament("1001,2,1,101,5556,1,1\n", {{0}, {0}, {-9}, {1}, {1}, {1}}, 3);
    // 18 percent are 1,000; a third of it goes to each golfer of the first team.
    EXPECT_THAT(tournament.SettleAndListResults(),
                ElementsAre("3:1:100:333", "1:2:60:333", "2:2:60:333", "4:4:40:200", "5:4:40:200", "6:4:40:200"));
    EXPECT_EQ(tournament.teams[0].teamId, 300001);
    EXPECT_EQ(GetMatchData(LastBattleData(tournament.record)->teams[300001].stats, MatchDataId::POINT), 100);

    for (const int myTeamId : {300001, 300002}) {
        PlayedTournament tournamentOfTeams("1001,2,1,101,0,0,0\n", {{-9}, {1}}, 1);
        BattleData& round = *LastBattleData(tournamentOfTeams.record);
        career.Summary().clubId = myTeamId;
        // The role joins one of the two teams after the scores were entered and adds no strokes,
        // so 300001 wins with -9 both times. The title is counted only when that is the role's
        // team.
        round.players[FastLink::RoleId()] = MakePlayer(FastLink::RoleId(), myTeamId, 0);
        tournamentOfTeams.SettleAndListResults();
        EXPECT_EQ(GetMatchData(round.teams[myTeamId].stats, MatchDataId::CHAMPION_COUNT), myTeamId == 300001);
    }
}

TEST(Settlement, CutKeepsAllTiedGolfers) {
    Career career;
    PlayedTournament first("1002,1,1,201,0,0,0\n", {{1}, {2}, {3}, {3}, {4}});
    // This must follow the constructor, which writes its own schedule table. `Person` is the size
    // of the field: five for the first tournament, three for the next.
    SetTable<ConfSchedule>(
        "Id,MatchId,Stage,Participant,MatchDays,Courses,Person\n7,1002,2,1,1,201,5\n8,1002,2,1,1,201,3\n");
    MatchBase playoff = *BuildMatch(ConfMatchEnum::Tier_B, 2);
    for (int id = 100001; id <= 100005; ++id) AddPlayer(playoff, id, 0);
    const auto tournament = std::make_shared<MatchSchedule>(first.record);
    const auto next = std::make_shared<MatchSchedule>();
    next->scheduleId = 8;
    playoff.schedules = {tournament, next};
    SeasonKindOf(playoff).HandleOneMatchRecord(playoff, *tournament->battleDatas[0], *tournament);
    // Three places are open, but 100003 and 100004 are level on the last one. Both pass, which
    // makes four, and only 100005 is out.
    EXPECT_EQ(SeasonKindOf(playoff).GetBattlePlayers(playoff, *next).size(), 4u);
    EXPECT_TRUE(playoff.players[100005].eliminated);
}
