// Each success of a golfer brings its honours, and counts towards the right achievements.
#include <gmock/gmock.h>

#include "Career.h"
#include "career/sim/DraftManager.h"
#include "career/sim/Entrants.h"
#include "career/sim/HonorManager.h"
#include "career/sim/RoleManager.h"
#include "career/sim/Rounds.h"
#include "career/sim/Schedules.h"
#include "career/sim/SeasonManager.h"
#include "career/sim/Seasons.h"
#include "career/sim/WorldPointManager.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfHonorEnums.h"
#include "data/conf/ConfItemEnums.h"
#include "facade/Belongings.h"
#include "facade/SideCompetitions.h"

using testing::HasSubstr;

namespace {
using Counters = std::vector<std::pair<MatchDataId, int>>;

// Puts the player's golfer into the season under their own club and adds the counters to their
// statistics. The result refers to the entry itself, which lets WinCompetition still set the rank.
// By default the golfer enters with 10 points.
PlayerData& EnterSeason(MatchBase& season, const Counters& counters = {{MatchDataId::POINT, 10}}) {
    PlayerData& me = *AddPlayer(season, FastLink::RoleId(), FastLink::RoleMiniData().clubId);
    for (const auto& [id, value] : counters) AddMatchData(me.stats, id, value);
    return me;
}

// Ends the competition twice, with the golfer in first place. The second time must bring nothing.
void WinCompetition(ConfMatchEnum matchId, const Counters& counters = {{MatchDataId::POINT, 10}}) {
    // Competitions before Open_Champions in the enum are played in two stages here, the others in
    // one. The golfer enters each stage, as birdies are added up over both: one a stage gives
    // SEASON_BIRD=2 in the table below. Points are not added up, so tier B brings B_MATCH_POINT=10
    // and not 20.
    const int lastStage = matchId < ConfMatchEnum::Open_Champions ? 2 : 1;
    for (int stage = 1; stage <= lastStage; ++stage)
        EnterSeason(*CreateMatch(FastLink::RoleData().matchData, matchId, stage), counters).rank = 1;
    for (int end = 0; end < 2; ++end) GameLogic::SeasonManager::Instance().SeasonEnd(matchId, lastStage);
}

// Lets the golfer win the stage's first tournament that is not for teams. Nobody else enters it.
void WinTournament(ConfMatchEnum matchId, int stage, const Counters& counters) {
    const auto& rows = ConfTable<ConfSchedule>().GetList();
    // The first match in table order is taken. The schedule table must have such a row for the
    // competition and stage, because the result is dereferenced right after.
    const auto row = std::ranges::find_if(rows, [&](const ConfSchedule& schedule) {
        return schedule.MatchId == matchId && schedule.Stage == stage && !IsTeamTournament(schedule);
    });
    const auto season = BuildMatch(matchId, stage);
    const auto tournament = std::make_shared<MatchSchedule>();
    tournament->scheduleId = row->Id;
    season->schedules = {tournament};
    const std::vector<PlayerData> field{MakePlayer(FastLink::RoleId(), 0, 0)};
    // One round is created per match day, but none is played. The result comes only from what is
    // written into the statistics below.
    for (int day = 1; day <= row->MatchDays; ++day)
        tournament->battleDatas.push_back(Create(matchId, row->Id, field, day, {.temp = 20}));
    // The counters go into the last day, because that is the round handed to HandleOneMatchRecord.
    BattleStats& stats = tournament->battleDatas.back()->players[FastLink::RoleId()].stats;
    for (const auto& [id, value] : counters) AddMatchData(stats, id, value);
    SeasonKindOf(*season).HandleOneMatchRecord(*season, *tournament->battleDatas.back(), *tournament);
}

void BecomeBestPlayer(ConfMatchEnum matchId) {
    EnterSeason(*CreateMatch(FastLink::RoleData().matchData, matchId, 1));
    std::vector<PlayerData> candidates;
    GameLogic::SeasonManager::Instance().SelectMVP(matchId, candidates);
}

// The first stage is decided by the table, so the club gets its rank directly. The golfer's own
// rank is not set here; the honour comes through the club they play for.
void LeadTheCollegeTable() {
    const int club = FastLink::RoleMiniData().clubId;
    const auto season = CreateMatch(FastLink::RoleData().matchData, ConfMatchEnum::CGL, 1);
    season->teams[club] = MakeTeam(club, 0);
    season->teams[club].rank = 1;
    EnterSeason(*season);
    GameLogic::SeasonManager::Instance().SeasonEnd(ConfMatchEnum::CGL, 1);
}

void WinTheBracket() {
    const int club = FastLink::RoleMiniData().clubId;
    const auto playoff = CreateMatch(FastLink::RoleData().matchData, ConfMatchEnum::CGL, 2);
    playoff->teams[club] = MakeTeam(club, 0);
    // For the second stage it is the round reached that is set for the club, and not a rank.
    playoff->teams[club].round = 5;
    // The club has 10 points of its own beside the golfer's 10 from EnterSeason. The expected
    // CGL_TEAM_POINT=10 shows that the two are not added together.
    AddMatchData(playoff->teams[club].stats, MatchDataId::POINT, 10);
    EnterSeason(*playoff);
    GameLogic::SeasonManager::Instance().SeasonEnd(ConfMatchEnum::CGL, 2);
}

// Both golfers finish first, as the cup is won in pairs. CELEBRITY_TEAM_CHAMPION then holds the
// partner's id, 106002, and not a number of wins.
void WinTheCelebrityCup(int partner) {
    GameLogic::Celebrity().InitMatch([] {});
    CelebrityMatch& cup = FastLink::RoleData().matchData.celebrityMatch;
    for (const int id : {FastLink::RoleId(), partner}) {
        cup.players[id] = MakePlayer(id, 0, 1);
        cup.players[id].rank = 1;
    }
    cup.finishSchedule = static_cast<int>(cup.schedules.size());
    GameLogic::Celebrity().Settle();
}

void PlayATour() {
    // The order is ticket, list of tours, start. The callback ignores the list, because the tour
    // to start is fixed.
    GameLogic::Item().AddGood(static_cast<int>(ConfGoodsEnum::TOUR_TICKETS), 1, false);
    GameLogic::IndividualTour().GetSchedules([](auto&) {});
    GameLogic::IndividualTour().StartSchedule(0);
}

// `golfersAhead`: golfers with more points.
void ScoreWorldPoints(int golfersAhead) {
    auto& data = FastLink::RoleData().worldPointData;
    data.pointDic.clear();
    // The points are spread over WORLD_MATCH_NEED weeks, since a golfer with too few weeks is not
    // ranked. The others get 20 a week against 10, so the golfer's rank is golfersAhead + 1: 49
    // golfers make it 50, which still brings OWGR_TOP50, and 50 make it 51, which brings nothing.
    for (int week = 0; week < ConfConst::WORLD_MATCH_NEED; ++week, ++data.week) {
        GameLogic::WorldPointManager::Instance().AddWorldPoint(FastLink::RoleId(), 10);
        for (int id = 1; id <= golfersAhead; ++id)
            GameLogic::WorldPointManager::Instance().AddWorldPoint(100000 + id, 20);
    }
    GameLogic::WorldPointManager::Instance().SyncMyWordPointRank();
    GameLogic::WorldPointManager::Instance().AddWorldPointWeek();
}

void EnterTheHallOfFame() {
    RoleData& role = FastLink::RoleData();
    FastLink::RoleMiniData().age = ConfConst::HOF_SELECT_AGE;
    // Indexing alone creates an honour entry with the value 0. That is enough to reach the
    // required number, while TextOfCounts leaves zeros out, so the row has to name only
    // HOF_PLAYER.
    for (int id = 1; id <= ConfConst::HOF_SELECT_HONOR; ++id) role.honorData.dataDic[id];
    role.hofData.selection = static_cast<int>(std::size(ConfConst::HOF_SELECT_RATE));  // the selection is now certain
    GameLogic::HofManager::Instance().SelectHof();
}

// "NAME=VALUE ..." of all that is not 0, in the order of the enum. "=1" is left out.
template <class Enum>
std::string TextOfCounts(const auto& counts) {
    // An ordered map puts the ids into the order of the enum, so the expected texts do not depend
    // on the order in which the honours were won.
    std::map<int, int> sorted;
    for (const auto& [id, value] : counts) sorted[static_cast<int>(id)] = value;
    std::string text;
    for (const auto& [id, value] : sorted) {
        if (value == 0) continue;
        text += (text.empty() ? "" : " ") + std::string(EnumName(static_cast<Enum>(id)));
        if (value != 1) text += "=" + std::to_string(value);
    }
    return text;
}
}  // namespace

// Each row runs one success on a fresh golfer and compares the whole text of honours, so an extra
// one fails the row just like a missing one. The same goes for achievements, except in rows with
// HasSubstr, where others may stand beside the named one.
TEST(Honours, EachSuccessBringsItsHonoursAndAchievements) {
    using enum ConfMatchEnum;
    Career career;
    const struct {
        const char* description;
        std::function<void()> act;
        const char* honours;
        testing::Matcher<std::string> achievements;
    } rows[] = {
        {"a new golfer", [&] { career.NewRole(); }, "CGL_PLAYER", ""},
        {"tier B", [] { WinCompetition(Tier_B); }, "CHAMPION_MATCH_B", "LEAGUE_CHAMPION_B B_MATCH_POINT=10"},
        {"tier A", [] { WinCompetition(Tier_A); }, "CHAMPION_MATCH_A", "LEAGUE_CHAMPION_A A_MATCH_POINT=10"},
        {"tier S", [] { WinCompetition(Tier_S); }, "CHAMPION_MATCH_S", "LEAGUE_CHAMPION_S S_MATCH_POINT=10"},
        {"the Masters", [] { WinCompetition(The_Masters); }, "CHAMPOIN_US_MASTERS", "LEAGUE_CHAMPION_THE_MASTERS"},
        {"the Open", [] { WinCompetition(Open_Champions); }, "CHAMPOIN_US_OPEN", "LEAGUE_CHAMPION_OPEN_CHAMPIONS"},
        {"the Classic", [] { WinCompetition(Open_Classic); }, "CHAMPOIN_UK_OPEN", "LEAGUE_CHAMPION_OPEN_CLASSIC"},
        {"the BGA", [] { WinCompetition(BGA); }, "CHAMPOIN_BGA", "LEAGUE_CHAMPION_BGA"},
        {"the Heroes", [] { WinCompetition(Hero_Challenge); }, "", "LEAGUE_CHAMPION_HERO_CHALLENGE"},
        {"the Players", [] { WinCompetition(The_Players); }, "", "LEAGUE_CHAMPION_THE_PLAYER"},
        {"all four majors",
         [] {
             // The same golfer wins all four, which is what the grand slam needs. The rows above
             // win them one at a time, each with a new golfer.
             for (const auto major : {The_Masters, Open_Champions, Open_Classic, BGA}) WinCompetition(major);
         },
         "GRAND_SLAM_FOUR CHAMPOIN_US_MASTERS CHAMPOIN_US_OPEN CHAMPOIN_UK_OPEN CHAMPOIN_BGA", HasSubstr("GRAND_SLAM")},
        {"most birdies, eagles, albatrosses",
         [] {
             FastLink::RoleMiniData().matchId = Tier_B;
             // Both stages count, hence 2, 4 and 6 from 1, 2 and 3.
             WinCompetition(Tier_B, {{MatchDataId::BIRDIE, 1}, {MatchDataId::EAGLE, 2}, {MatchDataId::ALBATROSS, 3}});
         },
         "CHAMPION_MATCH_B MATCH_EAGLE MATCH_BIRDIE MATCH_DOUBLE_EAGLE",
         "SEASON_BIRD=2 SEASON_EAGLE=4 SEASON_DOUBLE_EAGLE=6 LEAGUE_CHAMPION_B"},
        {"birdies, but no playoffs",
         [] {
             // Stage 2 exists, but the golfer is not entered in it. The 9 birdies of stage 1 still
             // count as SEASON_BIRD=9, yet no honour for the most birdies follows.
             auto& seasons = FastLink::RoleData().matchData;
             EnterSeason(*CreateMatch(seasons, Tier_B, 1), {{MatchDataId::BIRDIE, 9}});
             CreateMatch(seasons, Tier_B, 2);
             GameLogic::SeasonManager::Instance().SeasonEnd(Tier_B, 2);
         },
         "", "SEASON_BIRD=9"},
        {"best of the colleges", [] { BecomeBestPlayer(CGL); }, "TORVANE", "LEAGUE_MVP_CGL"},
        {"best of tier B", [] { BecomeBestPlayer(Tier_B); }, "TIERB_MVP", "LEAGUE_MVP_B"},
        {"best of tier A", [] { BecomeBestPlayer(Tier_A); }, "TIERA_MVP", "LEAGUE_MVP_A"},
        {"best of tier S", [] { BecomeBestPlayer(Tier_S); }, "TIERS_MVP", "LEAGUE_MVP_S"},
        {"the college's table", &LeadTheCollegeTable, "CGL_NO1", ""},
        {"the college's title", &WinTheBracket, "CHAMPION_CGL_TEAM", "LEAGUE_CHAMPION_TEAM_CGL CGL_TEAM_POINT=10"},
        {"the college's title for golfers", [] { WinTournament(CGL, 2, {}); }, "CHAMPION_CGL_PERSONAL",
         "LEAGUE_CHAMPION_PERSONAL_CGL"},
        {"a tournament",
         [] {
             // Four different numbers, so that a counter that ends up in the wrong achievement
             // shows. The birdies are expected under the trigger named BOGEY.
             WinTournament(Tier_B, 1,
                           {{MatchDataId::HOLE_IN_ONE, 2},
                            {MatchDataId::BIRDIE, 3},
                            {MatchDataId::EAGLE, 4},
                            {MatchDataId::ALBATROSS, 5}});
         },
         "PROFESSIONAL_CHAMPION HOLE_IN_ONE", "HOLE_IN_ONE=2 BOGEY=3 EAGLE=4 DOUBLE_EAGLE=5 PROFESSIONAL_CHAMPION"},
        {"the nations cup, with the best score", [] { WinTournament(P_CUP, 1, {}); }, "C_CUP_PLAYER",
         "LEAGUE_CHAMPION_P_CUP"},
        {"up into tier B", [] { GameLogic::Draft().PlayerMatchUp(Tier_B); }, "MATCH_B_PLAYER", ""},
        {"up into tier A", [] { GameLogic::Draft().PlayerMatchUp(Tier_A); }, "MATCH_A_PLAYER", ""},
        {"up into tier S", [] { GameLogic::Draft().PlayerMatchUp(Tier_S); }, "MATCH_S_PLAYER", ""},
        {"first in the world", [] { ScoreWorldPoints(0); }, "OWGR_TOP50 OWGR_TOP1", "OWGR_WEEK_TOP1"},
        {"fiftieth in the world", [] { ScoreWorldPoints(49); }, "OWGR_TOP50", ""},
        {"fifty-first in the world", [] { ScoreWorldPoints(50); }, "", ""},
        {"the hall of fame", &EnterTheHallOfFame, "HOF_PLAYER", "HALL_OF_FAME"},
        {"the celebrity cup", [] { WinTheCelebrityCup(106'002); }, "",
         "CELEBRITY_CHAMPION CELEBRITY_TEAM_CHAMPION=106002"},
        {"an individual tour", &PlayATour, "", HasSubstr("INDIVIDUAL_MATCH")},
        {"retired", [] { GameLogic::RoleManager::Instance().Retire(); }, "", "RETIRE"},
        {"recovered for diamonds", [] { GameLogic::Role().Recover2Status(100, true); }, "", "RECOVER_STATUS"},
        {"a video", [] { GameLogic::Role().AddAds(); }, "", "WATCH_ADS"},
        {"money spent", [] { GameLogic::Item().AddMoney(-7, false); }, "", "COST_MONEY=7"},
        {"a boost of experience", [] { GameLogic::Item().AddReward("6:10:2", ItemChangeReason::Email, false); }, "",
         "LUCKY_BALL"},
    };
    for (const auto& row : rows) {
        career.NewRole();
        // A new golfer already has CGL_PLAYER, as the first row shows, and it would turn up in the
        // other rows as well.
        career.Role().honorData.dataDic.clear();
        // Achievements are kept with the account and outlive the golfer, so those of the row
        // before have to go too. Both clearings must come after NewRole and before the row's
        // action.
        GameLogic::Achv().ClearAllAchv();
        row.act();
        EXPECT_EQ(TextOfCounts<ConfHonorEnum>(career.Role().honorData.dataDic), row.honours) << row.description;
        EXPECT_THAT(TextOfCounts<ConfAchvTriggerEnum>(career.Account().achievementData.dataDic), row.achievements)
            << row.description;
    }
}
