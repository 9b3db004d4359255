// What the career's home page, its prompts and the other tabs show, with small tables.
#include "career/flow/HomeData.h"

#include <gmock/gmock.h>

#include "../Golfer.h"
#include "career/flow/CareerQueries.h"
#include "career/flow/SeasonData.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/Entrants.h"
#include "career/sim/Messages.h"
#include "core/i18nManager.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfPeopleEnums.h"

namespace {
using testing::ElementsAre;
using enum ConfMatchEnum;

// Checks what the home page, prompts, season page, profile, records and draft sign-up show for a
// college golfer. The fixture installs small tables and puts the player in team 4, Dogwood.
// AddSeason() and AddTournament() add running seasons and their tournaments to the golfer's role
// data, which the page objects then read. Several tests keep one page object while they change
// that data, since its getters must follow the current state.
class Home : public testing::Test {
protected:
    static constexpr int kMyCollegeId = 4;

    Home() {
        SetTable<ConfMatch>(
            "Id,Name,NextId,MatchType\n1001,College,1002,1\n1002,Copper,1003,1\n1003,Silver,0,1\n"
            "3001,The cup,0,3\n");
        SetTable<ConfScheduleStage>("MatchId,Stage,Name\n1001,1,Season\n1001,2,Playoff\n");
        // The season page test relies on rows 2 and 3: three days with a purse of 123456, and four
        // days with a purse of 99.
        SetTable<ConfSchedule>(
            "Id,MatchId,Stage,Participant,ScheduleType,Courses,MatchDays,Purse\n1,1001,2,2,2,3,1,0\n"
            "2,1001,1,2,1,3,3,123456\n3,1001,1,2,1,3,4,99\n");
        // Two halves of 36 make a par of 72 a round.
        SetTable<ConfCourse>("Id,Name,Holes\n3,The Links,36|36\n");
        SetTable<ConfTeam>("Id,Name,AreaId\n1,Ash,1\n2,Birch,1\n3,Cedar,1\n4,Dogwood,1\n");
        SetTable<ConfNCAAArea>("Id,Name,Short\n1,The East,E\n");
        SetTable<ConfNpc>("Id,Name,Age\n101,Ann,18\n102,Bob,20\n");
        FastLink::RoleMiniData().matchId = CGL;
        FastLink::RoleMiniData().clubId = kMyCollegeId;
        golfer_.log.TakeLines();
    }

    MatchBase& AddSeason(MatchKind kind, int stage) {
        auto season = std::make_shared<MatchBase>();
        season->kind = kind;
        season->matchId = CGL;
        season->stage = stage;
        season->state = MatchState::PLAYING;
        season->players[FastLink::RoleId()] = MakePlayer(FastLink::RoleId(), kMyCollegeId, 0);
        golfer_.Role().matchData.seasons[CGL].push_back(season);
        golfer_.Role().playingMatches.Add(CGL);
        // The role's season list shares ownership, so the reference stays valid after the local
        // pointer is gone. The same holds for the tournament in AddTournament().
        return *season;
    }
    MatchSchedule& AddTournament(MatchBase& season, int row, Date start, int days) {
        auto tournament = std::make_shared<MatchSchedule>();
        tournament->scheduleId = row;
        tournament->startDate = start;
        // The end date is the last day of play, so a tournament of one day ends on the day it
        // starts.
        tournament->endDate = start.AddDays(days - 1);
        tournament->state = MatchState::INIT;
        tournament->matchRound = 1;
        // One entry for each day; the home page shows 4.5 as the wind's speed and 90 as its angle.
        tournament->weathers.assign(static_cast<std::size_t>(days), {4.5f, 21, 90});
        season.schedules.push_back(tournament);
        return *tournament;
    }

    Golfer golfer_;
};

TEST_F(Home, ShowsFormAndEnergy) {
    const VOMainUIData home;
    // Form is up from 81, normal from 61 to 80 and down from 60.
    for (const auto& [status, state] : std::vector<std::pair<int, PlayerStateType>>{{81, PlayerStateType::UP},
                                                                                    {80, PlayerStateType::NORMAL},
                                                                                    {61, PlayerStateType::NORMAL},
                                                                                    {60, PlayerStateType::DOWN}}) {
        golfer_.Role().status = status;
        EXPECT_EQ(home.playerStateType(), state) << status;
    }
    // 200 is full energy and fractions are cut off: 199 is 99.5 percent and shows 99, while 15 is
    // 7.5 and shows 7.
    for (const auto& [energy, percent] : std::vector<std::pair<int, int>>{{200, 100}, {199, 99}, {15, 7}, {0, 0}}) {
        golfer_.Role().energy = energy;
        EXPECT_EQ(home.EnergyPercent(), percent);
    }
    EXPECT_EQ(home.MessageList().size(), 6u);
    // No season has been added, so the schedule is empty and the rank 0, while the league still
    // comes from the player's own data.
    EXPECT_TRUE(home.MatchSchedule().IsEmptySchedule());
    EXPECT_EQ(home.MatchId(), CGL);
    EXPECT_EQ(home.Rank(), 0);
}

// The limit is 40: with 39 the prompt takes row 15 of the table, with 40 it falls back to the
// general text, although the same kind of message is asked for.
TEST_F(Home, OnlyATiredGolferIsToldToRest) {
    SetTable<ConfMainMsg>("Id,Content\n15,Have a rest.\n");
    for (const int energy : {39, 40}) {
        golfer_.Role().energy = energy;
        golfer_.Role().energyUpdate = TimeUtils::UTCTimeStampByStartup();
        EXPECT_EQ(VORecoverData(MessageKind::HpNotEnoughMessage).Message,
                  energy < 40 ? "Have a rest." : i18nManager::i18n("cs_resource_3_desc"));
    }
}

TEST_F(Home, ShowsPlayersTeamAndNextOpponent) {
    MatchBase& playoff = AddSeason(MatchKind::NCAAPlayoffMatch, 2);
    AddTournament(playoff, 1, FastLink::Today().AddDays(3), 1);
    // Teams in the order of their pairing: 3 and 1, then 2 and the player's, and one without an opponent.
    int matchIndex = 0;
    for (const int id : {3, 1, 2, kMyCollegeId, 5}) {
        playoff.teams[id] = MakeTeam(id, 0);
        // Indexes 0 to 4 make the pairs 3 and 1, then 2 and 4, and leave 5 alone.
        playoff.teams[id].matchIndex = matchIndex++;
    }
    playoff.teams[kMyCollegeId].playerIds = {FastLink::RoleId()};
    playoff.teams[6] = MakeTeam(6, 0);
    playoff.teams[6].round = 2;  // this team is already in the next round
    // If this team were counted, it would sort first and shift the pairs, and the player's team
    // would meet 5 instead of 2.
    playoff.teams[6].matchIndex = -1;

    const VOMainUIData home(true);
    // The player's team is the blue one, even though its opponent comes first in the pair.
    EXPECT_EQ(home.BlueTeamName(), "Dogwood");
    EXPECT_EQ(home.RedTeamName(), "Birch");
    EXPECT_EQ(home.BattleTeamData().redData->teamId, 2);
    EXPECT_FLOAT_EQ(home.WindSpeed(), 4.5f);
    EXPECT_EQ(home.WindAngle(), 90);
    EXPECT_EQ(home.MatchName(), "Playoff");
    EXPECT_EQ(home.MatchSchedule().ConfCourse()->Name.Text(), "The Links");

    // The stage name doesn't need a tournament. Once the season has ended, the name of the league
    // is shown instead.
    playoff.schedules.clear();
    EXPECT_EQ(VOMainUIData(true).MatchName(), "Playoff");
    playoff.state = MatchState::END;
    EXPECT_EQ(VOMainUIData(true).MatchName(), "College");
}

TEST_F(Home, SeasonPageAddsUpTheRoundsOfEachTournament) {
    VODataUIData page;
    EXPECT_FALSE(page.HasData());
    EXPECT_EQ(page.StageName(), "--");

    MatchBase& season = AddSeason(MatchKind::NCAARegularMatch, 1);
    const Date today = FastLink::Today();
    // The later tournament is added first, yet the page must list it second.
    AddTournament(season, 3, today.AddDays(30), 4);
    MatchSchedule& played = AddTournament(season, 2, today, 3);
    played.state = MatchState::END;
    for (const int score : {-3, 1, 0}) {
        auto round = std::make_shared<BattleData>();
        PlayerData& me = round->players[FastLink::RoleId()] = MakePlayer(FastLink::RoleId(), kMyCollegeId, 0);
        // The holes of the three rounds add up to -2 against par.
        me.holeStrokes = {score, 0};
        AddMatchData(me.stats, MatchDataId::POINT, 5);
        AddMatchData(me.stats, MatchDataId::RANK, 10 + score);
        played.battleDatas.push_back(round);
    }
    // Team 1 has 9 points, which puts the player's team second in this group. The region's name
    // below matches AreaId 1 in ConfTeam, not the key 0 used here.
    season.groupTeams[0] = {1, kMyCollegeId};
    season.teams[1] = MakeTeam(1, 0);
    AddMatchData(season.teams[1].stats, MatchDataId::POINT, 9);
    TeamData& college = season.teams[kMyCollegeId] = MakeTeam(kMyCollegeId, 0);
    // Golfer 999 has no entry in the season and is left out of the members.
    college.playerIds = {101, FastLink::RoleId(), 102, 999};
    for (const int id : {101, 102}) season.players[id] = MakePlayer(id, kMyCollegeId, 0);
    // Members are ordered by points, then by fewer strokes: the player has 5 points, and Bob's 275
    // beats Ann's 280 at 3 points each.
    for (const auto& [id, points, total] : {std::tuple(101, 3, 280), {FastLink::RoleId(), 5, 290}, {102, 3, 275}}) {
        AddMatchData(season.players[id].stats, MatchDataId::POINT, points);
        AddMatchData(season.players[id].stats, MatchDataId::TOTAL, total);
    }

    const auto tournaments = page.GetSchedulesDatas();
    ASSERT_EQ(tournaments.size(), 2u);
    const auto toNumbers = [](const DataScheduleItemData& e) {
        return std::vector<int>{e.Par, e.Bonus, e.Strokes, e.Rank, e.Score};
    };
    // Three rounds of par 72 make 216, and 2 under gives 214 strokes. The purse of 123456 is cut
    // to full hundreds. Rank 10 is that of the last round, after 7 and 11, and the score is three
    // times 5 points.
    EXPECT_THAT(toNumbers(*tournaments[0]), ElementsAre(216, 123400, 214, 10, 15));
    // -1 strokes marks a tournament without a result, while its par of 4 times 72 is already
    // known.
    EXPECT_THAT(toNumbers(*tournaments[1]), ElementsAre(288, 0, -1, 0, 0)) << "not played yet";

    std::vector<std::string> members;
    for (const auto& member : page.MyTeamPlayerDatas())
        members.push_back(member->PlayerName + " " + member->Figures.at(0));
    const std::string first = i18nManager::i18n("cs_college_year_1");
    // The player's golfer has an empty name here, hence the leading space. Age 18 gives the first
    // college year and 20 the third.
    EXPECT_THAT(members, ElementsAre(" " + first, "Bob " + i18nManager::i18n("cs_college_year_3"), "Ann " + first));
    EXPECT_EQ(page.StageName(), "Season");
    EXPECT_EQ(page.MyTeamRankingValue(), 2);
    EXPECT_EQ(page.MyTeamRegionValue(), "The East");

    AddSeason(MatchKind::NCAAPlayoffMatch, 2);
    EXPECT_EQ(page.StageName(), "Season") << "its rank and points are not those of the playoffs";
    EXPECT_EQ(VOUserUIData().GetMatchName(CGL), "Season") << "the same on the profile";
}

// Records run from the newest year to the oldest. A cup's rank is that of the player's side, so
// the winner depends on the country: rank 2 means INT won for a golfer from the US, but US won for
// one from GB.
TEST_F(Home, RecordShowsWhichSideWonTheNationsCup) {
    auto& logs = golfer_.Role().careerData.matchLogs;
    logs[CGL][2025].matchData = {
        {MatchDataId::HOLES, 4}, {MatchDataId::DRIVE_DISTANCE, 1000}, {MatchDataId::GIR_PUTTING, 3}};
    // There is no MATCH_COUNT yet, and the expected line for 2027 names no winning side.
    logs[P_CUP][2027].matchData = {{MatchDataId::ROUND, 2}};  // this cup is still being played
    for (const auto& [year, rank] : {std::pair(2026, 2), {2025, 1}}) {
        logs[P_CUP][year].rank = rank;
        logs[P_CUP][year].matchData = {{MatchDataId::MATCH_COUNT, 1}};
    }
    FastLink::RoleMiniData().country = ConfCountryEnum::US;
    const auto records = UIDataManager::GetVOUserRecordData()->List;
    std::vector<std::string> lines;
    for (const auto& r : records) lines.push_back(std::to_string(r->SeasonYearTo) + r->WinSide());
    EXPECT_THAT(lines, ElementsAre("2027", "2026INT", "2025", "2025US"));
    // A drive distance of 1000 over 4 holes gives 250.
    EXPECT_FLOAT_EQ(records[2]->Line4Data1(), 250);
    EXPECT_FLOAT_EQ(records[2]->Line4Data3(), 3) << "no greens in regulation";
    FastLink::RoleMiniData().country = ConfCountryEnum::GB;
    EXPECT_EQ(UIDataManager::GetVOUserRecordData()->List[1]->WinSide(), "US");
}

TEST_F(Home, PrestigeLevelDependsOnFans) {
    SetTable<ConfPrestige>("Id,Name,FansMin\n1,Unknown,10\n2,Known,100\n3,Loved,1000\n");
    const VOUserUIData user;
    EXPECT_EQ(user.GetPrestigeLevelName(5), "");
    EXPECT_EQ(user.GetPrestigeLevelName(500), "Known");
    // The bar is measured from zero to the next level's minimum: 500 of 1000 is 0.5, not the share
    // of the way from 100 to 1000.
    EXPECT_FLOAT_EQ(user.GetPrestigeFillAmount(500), 0.5f);
    EXPECT_EQ(user.GetPrestigeLevelName(2000), "Loved");
    // The last level has no next minimum, and the bar must still be full.
    EXPECT_GE(user.GetPrestigeFillAmount(2000), 1);
}

// College golfers need the age of 20 but no rank. In Tier_B the golfer also needs a season with a
// rank of 24 or better, so 24 passes, while 25 and a missing rank do not.
TEST_F(Home, DraftSignUpRequiresAgeAndRank) {
    SetTable<ConfTimeline>("Id,EventContentId,Month,Day\n1,5,3,1\n2,6,8,20\n3,7,8,21\n");
    // The middle number of ExtraParam is the one expected as MatchPerson: 96 for college and 80
    // for Tier_B. Tier_A has no row and gets 0.
    SetTable<ConfEventContent>("Id,EventId,MatchId,ExtraParam\n5,100,1001,\n6,306,1001,21|96|20\n7,306,1002,0|80|16\n");
    struct Case {
        ConfMatchEnum matchId;
        int age, rank;  // rank 0: the golfer played no season
        bool available;
    };
    for (const Case& c : std::vector<Case>{{CGL, 19, 0, false},
                                           {CGL, 20, 0, true},
                                           {Tier_B, 20, 0, false},
                                           {Tier_B, 20, 24, true},
                                           {Tier_B, 20, 25, false},
                                           {Tier_B, 19, 1, false},
                                           {Tier_A, 20, 1, false}}) {  // this tier has no draft in the table
        SCOPED_TRACE(testing::Message() << EnumName(c.matchId) << ", " << c.age << ", " << c.rank);
        FastLink::RoleMiniData().age = c.age;
        auto season = std::make_shared<MatchBase>();
        season->stage = 1;
        // operator[] would create an entry for the golfer, so it is skipped for rank 0 to leave
        // the season without one.
        if (c.rank) season->players[FastLink::RoleId()].rank = c.rank;
        // Replaces the whole list, so a league's earlier case doesn't affect the next one.
        golfer_.Role().matchData.seasons[c.matchId] = {season};
        const DraftSignUpResult result(ConfEventEnum::DraftSignUp, c.matchId, 20, 24);
        const LeaguePromoteRegUIProperties data(result);
        EXPECT_EQ(data.AvaiableReg, c.available);
        EXPECT_EQ(data.MatchPerson, c.matchId == CGL ? 96 : c.matchId == Tier_B ? 80 : 0);
        EXPECT_EQ(data.Register(), false) << "no offer has been made yet";
    }

    FastLink::RoleMiniData().age = 20;
    MessageBase offer(MessageKind::DraftSignMessage);
    offer.MatchId = CGL;
    offer.MinAge = 20;
    // An offer that expires today can still be accepted.
    offer.Expiredtime = FastLink::Today();
    golfer_.Role().messageList = {offer};
    SetTable<ConfMainMsg>("Id,Content\n10,{0} {1} {2}\n");
    const LeaguePromoteRegUIProperties data(offer);
    EXPECT_FALSE(data.PopNextPanel);
    EXPECT_TRUE(data.Register());
    // Signing up again reports success as well, so a repeated call does no harm to the result.
    EXPECT_TRUE(data.Register()) << "the golfer is already signed up";
}
// The lower bound is included and the upper one is not. Bounds in reverse order, as in {5, 3},
// give the same range, and both ways of passing the bounds must yield the same number for a seed.
TEST(RandomFloat, StaysInRangeAndRepeatsForTheSameSeed) {
    for (int seed = 0; seed < 100; ++seed) {
        const float seeded = UIDataManager::RandomFloat({3, 5}, seed), unseeded = UIDataManager::RandomFloat({5, 3});
        EXPECT_TRUE(seeded >= 3 && seeded < 5 && unseeded >= 3 && unseeded < 5) << seeded << " " << unseeded;
        EXPECT_EQ(seeded, UIDataManager::RandomFloat(3, 5, seed));
    }
    // A single bound is no range, and the result is 0 rather than 3.
    EXPECT_EQ(UIDataManager::RandomFloat({3}), 0);
}
}  // namespace
