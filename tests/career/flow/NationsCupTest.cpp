// The nations cup as its screens show it, and what the invitations to majors say.
#include "career/flow/NationsCupData.h"

#include <gmock/gmock.h>

#include "../sim/Career.h"
#include "career/flow/InviteData.h"
#include "career/sim/Entrants.h"
#include "career/sim/MatchPlayResult.h"
#include "career/sim/Schedules.h"
#include "career/sim/Seasons.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfHonorEnums.h"
#include "data/conf/ConfPeopleEnums.h"
#include "facade/Goals.h"

namespace {
using enum ConfCountryEnum;
using testing::ElementsAre;
using testing::HasSubstr;

// Americans A0 to A3, others B0 to B3, and the player's golfer in the place of A0 or B0.
class NationsCup : public testing::Test {
protected:
    // The body runs after golfer_ is constructed, so these tables and role values are written on
    // top of what that member sets up. The log is emptied last, so that a test reading it sees
    // just the lines its own work caused.
    NationsCup() {
        SetTable<ConfMatch>("Id,Name\n3001,The Cup\n");
        SetTable<ConfScheduleStage>("MatchId,Stage,Name\n3001,1,The Cup\n");
        // Id 51 ties the fixture together: MakeRound and ResultsOf refer to this row, and the row
        // names course 3, whose pars and yards the hole tests rely on.
        SetTable<ConfSchedule>("Id,MatchId,Stage,Participant,ScheduleType,Courses,Purse\n51,3001,1,1,1,3,12345\n");
        // All holes are par 4. The first three lengths end in 5, so that a tenth of them falls
        // exactly between two whole yards, which lets a test pin down the rounding.
        SetTable<ConfCourse>(
            "Id,Name,Holes,Yards,Difficulty\n3,The Links,4|4|4|4|4|4|4|4|4|4|4|4|4|4|4|4|4|4,"
            "4065|4075|4085|4000|4000|4000|4000|4000|4000|4000|4000|4000|4000|4000|4000|4000|4000|4000,2\n");
        std::string golfers = "Id,Name,Country\n";
        for (int index = 0; index < 4; ++index) {
            const std::string n = std::to_string(index);
            golfers += "10000" + n + ",A" + n + ",840\n" + "20000" + n + ",B" + n + ",826\n";
        }
        SetTable<ConfNpc>(golfers);
        FastLink::RoleMiniData().name = "Me";
        SetPlayersCountry(US);
        golfer_.log.TakeLines();
    }
    // Decides which side AddGolfer gives to the player's golfer, so call it before MakeRound.
    // Rounds that are already built keep their ids.
    void SetPlayersCountry(ConfCountryEnum country) { FastLink::RoleMiniData().country = country; }

    // Returns the entry stored in the round, so a caller can go on to change its strokes. Adding
    // the same side and index again replaces the golfer with a fresh one who has 18 holes at par.
    static PlayerData& AddGolfer(BattleData& round, ConfCountryEnum side, int index) {
        // The player's golfer takes index 0 on their own side. For a Briton the home team test is
        // false, which equals side == US for the others, so B0 is replaced and A0 stays.
        const bool isMe = index == 0 && (side == US) == IsHomeTeamCountry(FastLink::RoleMiniData().country);
        const int id = isMe ? FastLink::RoleId() : (side == US ? 100000 : 200000) + index;
        PlayerData player = MakePlayer(id, 0, index);
        player.holeStrokes.assign(18, 0);
        return round.players[id] = player;
    }
    // A letter for each hole of the first match: "A" is won by the Americans, "B" by the others, all else is halved.
    static std::shared_ptr<BattleData> MakeRound(const std::string& holes, int pairs = 1) {
        auto round = std::make_shared<BattleData>();
        round->matchId = ConfMatchEnum::P_CUP;
        round->scheduleId = 51;
        round->date = Date(2030, 9, 25);
        round->viewer = 100;
        // Each step adds one golfer per side. One pair thus gives two golfers a side, who meet in
        // a single match, and two pairs give two matches.
        for (int index = 0; index < 2 * pairs; ++index) AddGolfer(*round, US, index), AddGolfer(*round, INT, index);
        for (auto& [id, player] : round->players) {
            // The text may be shorter than 18 holes, and the rest stays halved, but it must not be
            // longer, since holeStrokes has 18 entries.
            for (std::size_t hole = 0; hole < holes.size(); ++hole) {
                const bool wins = holes[hole] == (IsHomeTeamCountry(Country(player)) ? 'A' : 'B');
                // Strokes are relative to par. Both golfers of the winning side get one under
                // while the opponents stay at 0, which decides the hole whichever score counts.
                if (player.matchIndex == 1 && wins) player.holeStrokes[hole] = -1;
            }
        }
        return round;
    }
    // The tournament ends on the 27th, later than any round built here, so a test can tell the
    // date of the last round from the end of the schedule.
    static VONScheduleResultData ResultsOf(std::vector<std::shared_ptr<BattleData>> rounds) {
        auto tournament = std::make_shared<MatchSchedule>();
        tournament->scheduleId = 51;
        tournament->endDate = Date(2030, 9, 27);
        tournament->battleDatas = std::move(rounds);
        return VONScheduleResultData(VOScheduleData(tournament, nullptr));
    }

    Golfer golfer_;
};

TEST_F(NationsCup, MatchPageAgreesWithTheListOfMatches) {
    struct Case {
        const char* holes;
        const char* result;
        int lead, played;
    };
    const std::string tied = i18nManager::i18n("cs_match_tied");
    // Leads are given from the American side. A match ends once the lead exceeds the holes left:
    // five wins and then halves give 5 up with 4 to play after hole 14. In the third case 2 up
    // with 2 left after hole 16 is not enough, and the win on hole 17 makes it 3&1. One up is not
    // decisive until hole 18.
    const Case cases[] = {{"AAAAA", "5&4", 5, 14},
                          {"BBB", "3&2", -3, 16},
                          {"AA..............A", "3&1", 3, 17},
                          {"B", "1UP", -1, 18},
                          {"AB", tied.c_str(), 0, 18}};
    for (const Case& c : cases) {
        for (const ConfCountryEnum country : {US, GB}) {
            SCOPED_TRACE(std::string(c.result) + (country == US ? " for an American" : " for a Briton"));
            SetPlayersCountry(country);
            // Both pages count from the side of the player's golfer, so the same holes give a
            // Briton the opposite sign, while the result text stays the same.
            const int lead = country == US ? c.lead : -c.lead;
            const auto round = MakeRound(c.holes);

            const VONBattleHolesGradeData myMatch(round);
            // Blue is the player's side here. A Briton plays for INT, not for a team of their own
            // country.
            EXPECT_EQ(myMatch.countrys.blueData, country == US ? US : INT);
            ASSERT_EQ(myMatch.HoleDatas.size(), 18u);
            EXPECT_EQ(std::ranges::count(myMatch.HoleDatas, true, [](auto& hole) { return hole->IsPlayed; }), c.played);
            // The holes after the decision are still listed but not marked as played, so the final
            // lead is read from the last played hole, such as index 13 for 5&4.
            EXPECT_EQ(myMatch.HoleDatas[static_cast<std::size_t>(c.played) - 1]->upNum, lead);

            const auto allMatches = ResultsOf({round});
            ASSERT_EQ(allMatches.ScheduleResultDatas.size(), 1u);
            EXPECT_EQ(allMatches.ScheduleResultDatas[0]->Result(), c.result);
            EXPECT_EQ(allMatches.ScheduleResultDatas[0]->WinCount, lead);
            EXPECT_TRUE(allMatches.ScheduleResultDatas[0]->players[0].IsMine);
            // A win is worth one point and a tied match half a point to each side, so the two
            // sides share exactly one point per match.
            EXPECT_EQ(allMatches.countryPoints.blueData, lead > 0 ? 1 : lead < 0 ? 0 : 0.5);
            EXPECT_EQ(allMatches.countryPoints.blueData + allMatches.countryPoints.redData, 1);
        }
    }
}

TEST_F(NationsCup, HoleShowsOnlyTheScoresThatCounted) {
    // The strokes are two Americans, then two others. The better score of each side counts, and
    // the side that loses the hole shows nothing: 4 beats 5 in the first case, so a single 4
    // remains. On a halved hole both sides show their best, and partners with equal best scores
    // are both shown, as in "4 - 4 4".
    const std::pair<std::array<int, 4>, const char*> holes[] = {
        {{4, 5, 5, 6}, "4 - - -"}, {{4, 4, 5, 5}, "4 4 - -"}, {{4, 5, 4, 4}, "4 - 4 4"}, {{5, 6, 7, 3}, "- - - 3"}};
    for (const auto& [strokes, shown] : holes) {
        const auto round = MakeRound("");
        // MakeRound has already added these four golfers, so this replaces them. The case lists
        // full strokes, and taking off the par of 4 gives the relative value that is stored.
        for (int i = 0; i < 4; ++i) AddGolfer(*round, i < 2 ? US : INT, i % 2).holeStrokes[0] = strokes[i] - 4;
        const VONBattleHolesGradeData grades(round);
        std::string text;
        for (const auto& stroke : grades.HoleDatas[0]->Strokes) {
            text += (text.empty() ? "" : " ") + (stroke ? std::to_string(*stroke) : "-");
        }
        EXPECT_EQ(text, shown);
    }
    const VONBattleHolesGradeData grades(MakeRound(""));
    std::vector<int> yards;
    for (const auto& hole : grades.HoleDatas) yards.push_back(hole->Yard);
    yards.resize(3);
    // The lengths 406.5, 407.5 and 408.5 become 406, 408 and 408: halves go to the even neighbour,
    // so rounding them up would break this.
    EXPECT_THAT(yards, ElementsAre(406, 408, 408));
}

TEST_F(NationsCup, MissingGolferRemovesOnlyTheirMatch) {
    const auto first = MakeRound("A", 2), second = MakeRound("", 2);
    second->date = Date(2030, 9, 26);
    second->windSpeed = 7;
    second->players.Remove(200002);
    const auto data = ResultsOf({first, second});
    // Two rounds of two matches make four, and the match of golfer 200002 drops out.
    EXPECT_EQ(data.ScheduleResultDatas.size(), 3u);
    // The Americans win the first match for 1 point, and the two remaining halved matches add 0.5
    // each.
    EXPECT_EQ(data.countryPoints.blueData, 2);
    EXPECT_THAT(golfer_.log.TakeLines(), ElementsAre(HasSubstr("Can't find player data")));
    EXPECT_EQ(data.PlaceInfoData.time, Date(2030, 9, 26)) << "the last day that was played";
    EXPECT_EQ(data.PlaceInfoData.windNum, 7);
    EXPECT_EQ(data.PlaceInfoData.audiences, 200);

    second->players.Remove(FastLink::RoleId());
    EXPECT_TRUE(VONBattleHolesGradeData(second).HoleDatas.empty());
}

TEST_F(NationsCup, SideThatLeadsOnScreenGetsTheHonour) {
    Career career;
    const WithoutSaves withoutSaves;
    int won = 0, lost = 0, tied = 0;
    // The outcomes are random, so cups are played until a win, a loss and a tie have each
    // occurred. The limit keeps the loop finite if one of them does not turn up. The country
    // alternates, because a tie is judged differently for the two sides.
    for (int cup = 0; cup < 200 && (won == 0 || lost == 0 || tied == 0); ++cup) {
        SetPlayersCountry(cup % 2 == 0 ? US : GB);
        // Honours add up from cup to cup, so the count is taken before this cup and compared
        // afterwards.
        const int honours = GameLogic::Honor().GetHonorCount(static_cast<int>(ConfHonorEnum::C_CUP_PLAYER));
        const auto season = CreateMatch(FastLink::RoleData().matchData, ConfMatchEnum::P_CUP, 1);
        StartSeason(*season, true);
        SeasonKindOf(*season).EndSeason(*season);
        const VONScheduleResultData data(VOScheduleData(season->schedules.front(), nullptr));
        ASSERT_EQ(data.ScheduleResultDatas.size(), 18u);
        const double lead = data.countryPoints.blueData - data.countryPoints.redData;
        ++(lead > 0 ? won : lead < 0 ? lost : tied);
        const bool isHonoured =
            GameLogic::Honor().GetHonorCount(static_cast<int>(ConfHonorEnum::C_CUP_PLAYER)) > honours;
        // A tied cup counts as a success for an American but not for the others.
        EXPECT_EQ(isHonoured, lead > 0 || (lead == 0 && data.countrys.blueData == US));
    }
    // The product is zero if one of the three outcomes was not seen, which would leave part of the
    // rule untested.
    EXPECT_GT(won * lost * tied, 0);
}

TEST_F(NationsCup, SquadsShowWorldRankingAverages) {
    FastLink::RoleData().worldPointData.week = 10;
    // Nine points in each of ten weeks average to 9.0. The other golfers have no points and show
    // 0.0.
    for (int week = 0; week < 10; ++week) FastLink::RoleData().worldPointData.pointDic[200001][week] = 9;
    MatchBase season;
    season.matchId = ConfMatchEnum::P_CUP;
    season.stage = 1;
    for (const int id : {200001, 100002, FastLink::RoleId(), 999}) season.players[id] = MakePlayer(id, 0, 0);
    SetPlayersCountry(GB);
    const VONMatchPlayersData data(season);
    const auto squad = [](const RankRows& rows) {
        std::string text;
        for (const auto& row : rows) text += row->PlayerName + " " + row->Figures[0] + (row->IsMine ? "!" : "") + ",";
        return text;
    };
    // Blue is the American squad here even though the player is a Briton, unlike on the match
    // pages, where blue is the player's own side.
    EXPECT_EQ(squad(data.players.blueData), "A2 0.0,");
    EXPECT_EQ(squad(data.players.redData), "B1 9.0,Me 0.0!,");
    EXPECT_THAT(golfer_.log.TakeLines(), testing::Contains(HasSubstr("999")))
        << "the log names the golfer who is in no table";
}

TEST(Invitations, AddUpPrizesAndPointsOfAllTournaments) {
    Golfer golfer;
    SetTable<ConfMatch>("Id,Name,Eligibility\n2001,Open,1|2\n2002,Other,1\n");
    SetTable<ConfSchedule>(
        "Id,MatchId,Month,Day,Purse,RankPointId\n1,2001,3,10,1250050,1\n2,2001,4,10,800099,2\n3,2003,4,10,1,1\n");
    SetTable<ConfRankPoint>("RankPointId,Order,Rank,Pts\n1,1,1,600\n1,2,2,300\n2,1,1,400\n");
    FastLink::RoleData().today = Date(2030, 3, 1);

    // The braces hold the eligibilities the golfer meets. The match accepts 1 or 2, so meeting the
    // second is enough to register.
    const VOGInviteGameData open(ConfMatchEnum::Open_Champions, {2});
    // The purses of both tournaments add up to 2,050,149, and the page drops the small remainder.
    EXPECT_EQ(open.Bouns, 2050000);
    // The points are those of first place, 600 and 400. The 300 for second place in the first
    // table are not added.
    EXPECT_EQ(open.Points, 1000);
    EXPECT_EQ(open.MatchDate, Date(2030, 3, 10).ToShortString());
    EXPECT_TRUE(open.CanReg);
    ASSERT_EQ(open.Eligibilities.size(), 2u);
    EXPECT_FALSE(open.Eligibilities[0].IsMeet);
    EXPECT_TRUE(open.Eligibilities[1].IsMeet);

    // With nothing to add up, the data has an empty date and zero sums instead of failing.
    const VOGInviteGameData withoutRow(ConfMatchEnum::Open_Classic, {});
    EXPECT_EQ(withoutRow.MatchDate, "");
    EXPECT_EQ(withoutRow.Bouns + withoutRow.Points, 0);
    EXPECT_FALSE(withoutRow.CanReg);
}
}  // namespace
