/*
 * Runs seasons on a fresh Career and checks who takes part, who wins and what is paid. The tests
 * share global state: Career sets up the golfer, and SeasonManager and FastLink then act on that
 * golfer, so a Career has to exist before a helper is called. Some tests play real seasons through
 * PlayWholeSeason, where stage 1 must come before stage 2 because the playoffs take their field
 * from the regular season. Others build a small season by hand and only end or settle it, which
 * fixes an outcome that simulated rounds would leave open.
 */
#include "career/sim/Seasons.h"

#include <gmock/gmock.h>

#include <set>

#include "Career.h"
#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "career/sim/Schedules.h"
#include "career/sim/SeasonKinds.h"
#include "career/sim/SeasonManager.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfHonorEnums.h"
#include "data/conf/ConfPeopleEnums.h"
#include "facade/Goals.h"
#include "facade/Training.h"

using testing::ElementsAre;

namespace {
GameLogic::SeasonManager& Manager() { return GameLogic::SeasonManager::Instance(); }
// Looks in the current role's data, so it finds a season only after SeasonStart or CreateMatch has
// put it there.
std::shared_ptr<MatchBase> Season(ConfMatchEnum matchId, int stage) {
    return GetMatch(FastLink::RoleData().matchData, matchId, stage);
}

// Plays a season from its first day to its last.
std::shared_ptr<MatchBase> PlayWholeSeason(ConfMatchEnum matchId, int stage) {
    // No day is played between the two calls, so the tournaments have to be finished within them.
    // The season is fetched before SeasonEnd, so the caller gets the very object that was ended.
    Manager().SeasonStart(matchId, stage);
    const auto season = Season(matchId, stage);
    Manager().SeasonEnd(matchId, stage);
    // EXPECT rather than ASSERT, because ASSERT can't be used in a function that returns a value.
    EXPECT_EQ(season->state, MatchState::END);
    EXPECT_EQ(season->finishSchedule, static_cast<int>(season->schedules.size()));
    return season;
}

int Points(const PlayerData& player) { return GetMatchData(player.stats, MatchDataId::POINT); }
}  // namespace

TEST(Seasons, ACollegeYearHasOneChampion) {
    Career career;
    career.Role().today = Date(2024, 9, 8);
    const auto regular = PlayWholeSeason(ConfMatchEnum::CGL, 1);
    ASSERT_EQ(regular->groupTeams.size(), 6u);
    for (const auto& [area, teamIds] : regular->groupTeams) {
        EXPECT_EQ(teamIds.size(), 8u);
        int first = 0;
        // The comparison adds 1 for a team ranked first in its area. More than one is accepted
        // below, as with a tie.
        for (const int id : teamIds) first += regular->teams[id].rank == 1;
        EXPECT_GE(first, 1) << "each area has its own places";
    }
    const TeamData& club = regular->teams[career.Summary().clubId];
    EXPECT_EQ(club.playerIds.size(), 5u);
    EXPECT_EQ(club.playerIds.front(), FastLink::RoleId());
    // Forty golfers are eight teams of five: one area, not the 240 golfers of all six areas.
    for (const auto& tournament : regular->schedules) EXPECT_EQ(tournament->battleDatas.back()->players.size(), 40u);

    const auto playoff = PlayWholeSeason(ConfMatchEnum::CGL, 2);
    ASSERT_EQ(playoff->teams.size(), 16u);
    EXPECT_TRUE(playoff->teams.contains(career.Summary().clubId));
    std::set<int> seeds, areas;
    int champions = 0, eliminated = 0;
    for (const auto& [id, team] : playoff->teams) {
        seeds.insert(team.matchIndex);
        // The area is looked up in the regular season's teams. Six seeds with six different areas
        // mean that no area has two of them.
        if (team.matchIndex <= 6) areas.insert(regular->teams[id].group);
        // A team's round rises with each win. Sixteen teams need four wins, so the champion goes
        // from round 1 to round 5, while the loser of the final stays at 4.
        champions += team.round == 5;
        eliminated += team.eliminated;
    }
    // The set drops duplicates, so a size of 16 means that no two teams share a seed. It is also
    // sorted, so rbegin is the highest seed.
    EXPECT_EQ(seeds.size(), 16u);
    EXPECT_EQ(*seeds.rbegin(), 16);
    EXPECT_EQ(areas.size(), 6u) << "the first six seeds are the areas' winners";
    EXPECT_EQ(champions, 1);
    EXPECT_EQ(eliminated, 15);
    EXPECT_EQ(playoff->topPlayers.size(), 6u);
    for (const auto& tournament : playoff->schedules) {
        const bool isIndividual = Cfg(*tournament).Participant == MatchParticipantType::PLAYER;
        // The shift binds tighter than the conditional. Sixteen teams of five make 80 golfers, and
        // half of them leave after each round: 80, 40, 20, 10. An individual event has just the
        // six top players.
        EXPECT_EQ(tournament->battleDatas[0]->players.size(), isIndividual ? 6u : 80u >> (tournament->matchRound - 1));
    }
    // The playoffs change nobody's regular season.
    for (const auto& [id, player] : playoff->topPlayers) {
        EXPECT_EQ(Points(player), Points(regular->players[id]));
        EXPECT_LE(GetMatchData(playoff->players[id].stats, MatchDataId::ROUND), 8) << "only the playoffs count there";
    }
    EXPECT_EQ(career.Summary().point, Points(regular->players[FastLink::RoleId()])) << "what the home shows";

    career.Role().today = Date(2025, 9, 8);
    Manager().SeasonStart(ConfMatchEnum::CGL, 1);
    // Starting the new year's stage 1 must drop both stages of the old year, which leaves one
    // season in the list.
    EXPECT_EQ(GetMatches(career.Role().matchData, ConfMatchEnum::CGL).size(), 1u) << "the old season counts no more";
    EXPECT_EQ(career.Summary().point, 0);
}

TEST(Seasons, TheRolesCollegeIsAlwaysInTheBracket) {
    // With one seed the college might qualify by good play alone. Twelve seeds give twelve
    // different regular seasons.
    for (int seed = 1; seed <= 12; ++seed) {
        Career career(seed);
        PlayWholeSeason(ConfMatchEnum::CGL, 1);
        // The bracket is filled by SeasonStart, so the playoffs needn't be played here.
        Manager().SeasonStart(ConfMatchEnum::CGL, 2);
        const auto playoff = Season(ConfMatchEnum::CGL, 2);
        EXPECT_EQ(playoff->teams.size(), 16u);
        EXPECT_TRUE(MyTeam(*playoff));
    }
}

// In the bracket, a college may need fewer strokes than all others and still lose.
TEST(Seasons, OnlyTheWinnerOfTheBracketGetsATitleInThePlayoffs) {
    for (int seed = 1; seed <= 12; ++seed) {
        Career career(seed);
        for (int id = 1; id <= 12; ++id) GameLogic::Ability().SetAbilityLevel(static_cast<ConfAbilityEnum>(id), 200);
        PlayWholeSeason(ConfMatchEnum::CGL, 1);
        YearMatchData& record = career.Role().careerData.matchLogs[ConfMatchEnum::CGL][FastLink::Today().Year()];
        // The regular season may have added titles of its own. Set to zero, the counter shows
        // afterwards only what the playoffs added.
        record.matchData[MatchDataId::CHAMPION_COUNT] = 0;
        const auto playoff = PlayWholeSeason(ConfMatchEnum::CGL, 2);
        // The bool compares as 1 or 0, so a title counted twice fails as well as one given to a
        // loser.
        EXPECT_EQ(record.matchData[MatchDataId::CHAMPION_COUNT], BracketPlace(*MyTeam(*playoff)) == 1) << seed;
    }
}

TEST(Seasons, PlayoffsPayPrizesByRegularSeasonRank) {
    Career career;
    career.Summary().matchId = ConfMatchEnum::Tier_B;
    // A stock of 1000 is far above the rounds of a season, so the counter can't reach zero and
    // hide a wrong deduction of one per round.
    career.Role().luckyBallData = {.LeftCount = 1000, .AddRate = 20};
    const auto regular = PlayWholeSeason(ConfMatchEnum::Tier_B, 1);
    EXPECT_EQ(regular->players.size(), 81u);
    const auto ranks = GetPlayerRanks(*regular);
    // Read before the playoffs are played. The entries of `ranks` are pointers into the regular
    // season, so the end of the test reads the same golfer's money after the payment.
    const int before = GetMatchData(ranks[0]->stats, MatchDataId::ERNING);
    const BattleStats& myStats = regular->players[FastLink::RoleId()].stats;
    EXPECT_EQ(career.Role().TalentPoint, 4 * GetMatchData(myStats, MatchDataId::ROUND));
    EXPECT_EQ(career.Role().luckyBallData.LeftCount, 1000 - GetMatchData(myStats, MatchDataId::ROUND));
    EXPECT_EQ(career.Role().prestige, GetMatchData(myStats, MatchDataId::FANS_COUNT));

    const auto playoff = PlayWholeSeason(ConfMatchEnum::Tier_B, 2);
    EXPECT_EQ(playoff->players.size(), 50u);
    // The field is entered in the order of the regular season's ranks, so its leader is at index
    // 0.
    EXPECT_EQ(playoff->players.At(0).key, ranks[0]->playerId);
    std::size_t fieldSize = 50;
    for (const auto& tournament : playoff->schedules) {
        // `fieldSize` is the field of the tournament before, 50 at the start. A field may grow
        // only by ties, so 50 allows at most 55.
        EXPECT_LE(tournament->battleDatas[0]->players.size(), fieldSize + 5);  // all tied golfers make the cut
        // The lower bound is 20 golfers, or the previous field once that is smaller.
        EXPECT_GE(tournament->battleDatas[0]->players.size(), std::min<std::size_t>(fieldSize, 20));
        fieldSize = tournament->battleDatas[0]->players.size();
    }
    const int prize = ConfTable<ConfMatch>().GetOrThrow(1002).Purse / 4;  // 25 percent for the first
    for (int i = 0; i < 3; ++i) {                                         // looking at the list pays nobody
        EXPECT_EQ(GetMatchData(GetPlayerRanksWithSeasonErnings(*playoff)[0].stats, MatchDataId::ERNING), prize);
    }
    // The prize is added to the regular season's earnings of its leader, whatever that golfer
    // scored in the playoffs.
    EXPECT_EQ(GetMatchData(ranks[0]->stats, MatchDataId::ERNING), before + prize);
}

TEST(Seasons, AMajorsPointsCountInTheTier) {
    Career career;
    career.Summary().matchId = ConfMatchEnum::Tier_S;
    // The tier is started but not played, so its points can come only from the major played below.
    Manager().SeasonStart(ConfMatchEnum::Tier_S, 1);
    const auto tier = Season(ConfMatchEnum::Tier_S, 1);
    career.Role().playingMatches.Add(ConfMatchEnum::The_Masters);
    const auto major = PlayWholeSeason(ConfMatchEnum::The_Masters, 1);
    EXPECT_EQ(major->players.size(), 71u);
    int counted = 0;
    for (const auto& [id, player] : major->players) {
        // Find gives null for golfers of the major who aren't in the tier; they are skipped.
        if (const PlayerData* entrant = tier->players.Find(id)) {
            EXPECT_EQ(Points(*entrant), Points(player));
            counted += Points(player) > 0;
        }
    }
    // Without this, the loop would also pass if the two fields had no golfer in common or if all
    // points were 0.
    EXPECT_GT(counted, 30);
    // The home screen shows the tier's points, whatever was played last.
    career.Role().playingMatches.Add(ConfMatchEnum::P_CUP);
    EXPECT_TRUE(HasPlayer(*PlayWholeSeason(ConfMatchEnum::P_CUP, 1)));
    EXPECT_EQ(career.Summary().point, Points(tier->players[FastLink::RoleId()]));
    EXPECT_FALSE(career.Role().playingMatches.contains(ConfMatchEnum::The_Masters));
}

TEST(Seasons, LeadingWithZeroEaglesBringsNoHonour) {
    Career career;
    career.Summary().matchId = ConfMatchEnum::Tier_B;
    for (const int stage : {1, 2}) {
        // Both stages are built by hand with the role as the sole golfer, who therefore leads in
        // birdies with 3 and in eagles with 0. Only a lead with a value above zero may bring an
        // honour.
        const auto season = CreateMatch(career.Role().matchData, ConfMatchEnum::Tier_B, stage);
        PlayerData& me = *AddPlayer(*season, FastLink::RoleId(), 0);
        me.rank = 1;
        AddMatchData(me.stats, MatchDataId::BIRDIE, 3);
    }
    Manager().SeasonEnd(ConfMatchEnum::Tier_B, 2);
    EXPECT_TRUE(GameLogic::Honor().HasHonor(static_cast<int>(ConfHonorEnum::MATCH_BIRDIE)));
    EXPECT_FALSE(GameLogic::Honor().HasHonor(static_cast<int>(ConfHonorEnum::MATCH_EAGLE)));
}

TEST(Seasons, OnlyTheLastCollegeInTheBracketIsChampion) {
    // Round 4 is a team that reached the final and lost it; round 5 is the winner. The two values
    // next to each other pin down the limit.
    for (const int round : {4, 5}) {
        Career career;
        const int club = career.Summary().clubId;
        const auto playoff = CreateMatch(career.Role().matchData, ConfMatchEnum::CGL, 2);
        playoff->teams[club] = MakeTeam(club, 0);
        playoff->teams[club].round = round;
        AddPlayer(*playoff, FastLink::RoleId(), club);
        Manager().SeasonEnd(ConfMatchEnum::CGL, 2);
        EXPECT_EQ(GameLogic::Honor().HasHonor(static_cast<int>(ConfHonorEnum::CHAMPION_CGL_TEAM)), round == 5);
    }
}

// Two holes, two rounds, four golfers on each side. One golfer of the winning pair plays one under par, all others par.
TEST(Seasons, NationsCupIsDecidedByMatchesOfPairs) {
    struct Case {
        const char* description;
        ConfCountryEnum country;
        int homeWins;  // of the four pairings
        bool won;
    };
    // `homeWins` counts for side 0, so 1 leaves three pairings to side 1. A level 2 to 2 goes to
    // side 0: the role wins it with US and loses it with CA.
    const Case cases[] = {{"more at home", ConfCountryEnum::US, 3, true},
                          {"level stays at home", ConfCountryEnum::US, 2, true},
                          {"less at home", ConfCountryEnum::US, 1, false},
                          {"level, from abroad", ConfCountryEnum::CA, 2, false},
                          {"won abroad", ConfCountryEnum::CA, 1, true}};
    for (const Case& c : cases) {
        Career career;
        career.NewRole(c.country);
        SetTable<ConfSchedule>("Id,MatchId,Stage,Participant,MatchDays,Courses\n51,3001,1,1,2,1\n");
        SetTable<ConfCourse>("Id,Holes\n1,4|4\n");
        SetTable<ConfNpc>(
            "Id,Country\n100001,840\n100002,840\n100003,840\n100004,840\n100011,124\n100012,124\n100013,124\n"
            "100014,124\n");
        MatchBase cup = *BuildMatch(ConfMatchEnum::P_CUP, 1);
        std::vector<PlayerData> players;
        for (int side = 0; side < 2; ++side) {
            for (int i = 0; i < 4; ++i) {
                // The role takes the first place on its own side. For CA that is side 1, where
                // both comparisons are false and therefore equal. It stands in for 100001 or
                // 100011.
                const bool me = i == 0 && (side == 0) == (c.country == ConfCountryEnum::US);
                const int id = me ? FastLink::RoleId() : 100001 + 10 * side + i;
                // The index must be set before the golfer is copied into `players`, or the rounds
                // created from that list would lack it.
                AddPlayer(cup, id, 0)->matchIndex = i;
                players.push_back(cup.players[id]);
            }
        }
        const auto tournament = std::make_shared<MatchSchedule>();
        tournament->scheduleId = 51;
        cup.schedules = {tournament};
        int pairing = 0;
        for (int day = 0; day < 2; ++day) {
            tournament->battleDatas.push_back(Create(cup.matchId, 51, players, day + 1, {.temp = 20}));
            for (int i = 0; i < 8; ++i) {
                // `i % 4 / 2` is 0 for a side's first pair and 1 for its second; `pairing` is 0 on
                // the first day and 2 on the second. With 3 home wins, pairings 0, 1 and 2 go to
                // side 0 and pairing 3 to side 1.
                const int winner = pairing + i % 4 / 2 < c.homeWins ? 0 : 1;  // the side that wins this pairing
                PlayerData& player = tournament->battleDatas.back()->players.At(i).value;
                // `i / 4` is the side, and an odd `i` is the second golfer of a pair. For pairing
                // 3 in that example, only `i` = 7 gets -1, on the first hole.
                player.holeStrokes = {i / 4 == winner && i % 2 ? -1 : 0, 0};
                // These totals favour side 0 in all cases, so a win for side 1 shows that the
                // pairings decide and not the strokes.
                AddMatchData(player.stats, MatchDataId::TOTAL, i);  // no tie for first place, so no play-off
            }
            pairing += 2;
        }
        SeasonKindOf(cup).HandleOneMatchRecord(cup, *tournament->battleDatas[1], *tournament);
        EXPECT_EQ(GameLogic::Honor().HasHonor(static_cast<int>(ConfHonorEnum::C_CUP_PLAYER)), c.won) << c.description;
        EXPECT_EQ(GameLogic::Achv().GetAchvSaveValue(ConfAchvTriggerEnum::LEAGUE_CHAMPION_P_CUP), c.won)
            << c.description;
    }
}

TEST(Seasons, TournamentsAreScheduledFromTheFirstDay) {
    Career career;
    career.Role().today = Date(2024, 10, 7);
    career.Summary().matchId = ConfMatchEnum::Tier_B;
    Manager().SeasonStart(ConfMatchEnum::Tier_B, 1);
    // The temporary pointer is gone after this line. The reference holds only as long as the
    // role's data keeps the season, so it must not be used after the Reload below.
    const MatchBase& season = *Season(ConfMatchEnum::Tier_B, 1);
    EXPECT_EQ(season.schedules.front()->startDate, Date(2024, 10, 7));  // a tournament that starts today counts
    EXPECT_EQ(season.schedules.back()->startDate, Date(2025, 9, 16));   // this year's date has passed
    EXPECT_EQ(PickMatchingSchedule(season, Date(2024, 10, 7)).size(), 1u);
    EXPECT_TRUE(PickMatchingSchedule(season, Date(2024, 10, 6)).empty());

    // A stage that the competition doesn't have gives a season of the test kind.
    EXPECT_EQ(BuildMatch(ConfMatchEnum::CGL, 3)->kind, MatchKind::TestMacth);
    EXPECT_EQ(BuildMatch(ConfMatchEnum::P_CUP, 2)->kind, MatchKind::TestMacth);
    const auto test = CreateMatch(career.Role().matchData, ConfMatchEnum::Demo, 1);
    StartSeason(*test, false);
    EXPECT_EQ(test->players.size(), 241u);
    EXPECT_EQ(test->groupTeams[1].size(), 241u);
    // Reading the career back from its save shows what was written: the test season was in memory
    // and is now gone.
    career.Reload();
    EXPECT_TRUE(GetMatches(career.Role().matchData, ConfMatchEnum::Demo).empty()) << "test seasons are not saved";
}

TEST(Seasons, SkipATournamentThatCannotBePlayed) {
    Career career;
    career.Summary().matchId = ConfMatchEnum::Tier_B;
    // Course 202 has two holes but only one `Bg`. Three other courses of this season are missing.
    SetTable<ConfCourse>("Id,Holes,Bg\n201,4|4,4|4\n202,4|4,4\n203,4|4,4|4\n");
    const auto season = PlayWholeSeason(ConfMatchEnum::Tier_B, 1);
    EXPECT_EQ(season->schedules.size(), 12u);
    // Eight of the twelve tournaments are reported, which leaves four that can be played.
    // PlayWholeSeason has already checked that the skipped ones count as finished, so they don't
    // block the end of the season.
    EXPECT_EQ(career.log.TakeLines(LogLevel::Error).size(), 8u) << "one line for each, not one a day";
    // The tournaments on intact courses still pay points.
    EXPECT_GT(Points(*GetPlayerRanks(*season)[0]), 0);
}
