// A college season with a damaged record or damaged tables: its screens show what they can or are skipped, each can be
// left, and the player always gets back to the home page.
#include "../career/SmallTables.h"
#include "career/flow/RoundController.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/Entrants.h"
#include "career/sim/Schedules.h"
#include "career/sim/Seasons.h"
#include "data/conf/ConfCalendarEnums.h"
#include "whole_game/InProcessGame.h"

namespace {
using enum ConfMatchEnum;

// The last day of an event, and the season of the event.
struct EventDay {
    std::shared_ptr<MatchBase> season;
    std::shared_ptr<MatchSchedule> event;
    BattleData& Round() const { return *event->battleDatas.back(); }
};
// One kind of damage and what the player sees afterwards. The stage is 1 for the regular season
// and 2 for the playoffs. The damage is done to copies of the records just before the result pages
// open. The expected pages are names separated by spaces, in the order in which they appear, and
// the expected log is a part of the lines written meanwhile.
struct SeasonDamageCase {
    const char* name;
    int stage;
    void (*damage)(const EventDay& day);
    const char* expectedPages;
    const char* expectedLog;
};
// The club of the golfer is also the key of the golfer's team in a season and in a round.
int PlayersCollegeId() { return FastLink::RoleMiniData().clubId; }

// Order matters at the end of this list. Cases marked "from here on" replace whole tables, which
// are not put back, so cases that need sound tables have to come before them. The other cases
// change only the copied records and can stand in any order before that.
const SeasonDamageCase kSeasonDamageCases[] = {
    {"sound", 1, [](const EventDay&) {}, "CGLChampionUI CGLTeamRankUI CGLMatchEndResultUI", ""},
    {"the golfer's team is not in the season", 1,
     [](const EventDay& day) { day.season->teams.Remove(PlayersCollegeId()); }, "CGLChampionUI CGLTeamRankUI", ""},
    {"the golfer is not in the season", 1, [](const EventDay& day) { day.season->players.Remove(FastLink::RoleId()); },
     "CGLChampionUI CGLTeamRankUI", ""},
    {"an unknown team", 1, [](const EventDay& day) { day.season->teams[99'999] = MakeTeam(99'999, 1); },
     "CGLChampionUI CGLTeamRankUI CGLMatchEndResultUI", "ConfTeam is null, id = 99999"},
    {"an unknown golfer in the golfer's team", 1,
     [](const EventDay& day) {
         // The golfer is entered both in the season and in the team's list of golfers, so that the
         // two agree and only the tables do not know the id.
         day.season->players[99'999] = MakePlayer(99'999, PlayersCollegeId(), 0);
         day.season->teams[PlayersCollegeId()].playerIds.push_back(99'999);
     },
     "CGLChampionUI CGLTeamRankUI CGLMatchEndResultUI", "99999"},
    {"an unknown golfer in the event", 1,
     [](const EventDay& day) {
         for (const auto& round : day.event->battleDatas) {
             // Starts from the record of a real golfer, so that the scores are plausible and only
             // the id is unknown.
             round->players[99'999] = round->players.begin()->value;
             round->players[99'999].playerId = 99'999;
             round->players[99'999].teamId = PlayersCollegeId();
         }
     },
     "CGLChampionUI CGLTeamRankUI CGLMatchEndResultUI", "CGLChampionUI , golfer 99999"},
    {"the golfer's team was not in the event", 1,
     [](const EventDay& day) {
         // The team stays in the season and is missing only from the event. So the champion page,
         // which is about the event, is skipped, while the standings and the summary still open.
         for (const auto& round : day.event->battleDatas) round->teams.Remove(PlayersCollegeId());
     },
     "CGLTeamRankUI CGLMatchEndResultUI", "without the user's team"},
    {"the playoffs, sound", 2, [](const EventDay&) {}, "CGLSpiderChartUI BattleTeamResultUI CGLMatchEndResultUI", ""},
    {"a team less in the bracket", 2,
     [](const EventDay& day) { day.season->teams.Remove(day.season->teams.begin()->key); },
     "CGLSpiderChartUI BattleTeamResultUI CGLMatchEndResultUI", ""},
    {"no teams at all", 2, [](const EventDay& day) { day.season->teams.clear(); },
     "CGLSpiderChartUI BattleTeamResultUI", ""},
    {"no stages, from here on", 2, [](const EventDay&) { SetTable<ConfScheduleStage>("MatchId,Stage,Name\n1,1,a\n"); },
     "CGLSpiderChartUI BattleTeamResultUI CGLMatchEndResultUI", "ConfScheduleStage is null"},
    {"no areas, from here on", 1, [](const EventDay&) { SetTable<ConfNCAAArea>("Id,Name\n99,a\n"); },
     "CGLChampionUI CGLTeamRankUI CGLMatchEndResultUI", "ConfNCAAArea is null"},
    {"no teams known, from here on", 1, [](const EventDay&) { SetTable<ConfTeam>("Id,Name\n99,a\n"); },
     "CGLChampionUI CGLTeamRankUI CGLMatchEndResultUI", "ConfTeam is null"},
};

// Plays one college year and reuses it for all cases. The played seasons are kept in
// collegeSeasons_, and each case gets copies of the records it may damage.
class CollegeResultPages : public InProcessGame {
protected:
    // Plays a college year in which the golfer's team reaches the playoffs.
    void SimulateCollegeYear() {
        auto& seasons = FastLink::RoleData().matchData.seasons;
        // Whether the team reaches the playoffs depends on the simulated results, so the year is
        // played again until the team is found in the season of stage 2. Stage 1 is ended before
        // stage 2 is created. Clearing the seasons first removes the year that did not qualify.
        do {
            seasons.clear();
            for (const int stage : {1, 2}) {
                const auto season = CreateMatch(FastLink::RoleData().matchData, CGL, stage);
                StartSeason(*season, true);
                SeasonKindOf(*season).EndSeason(*season);
            }
        } while (!MyTeam(*seasons[CGL].back()));
        // Copies the pointers and not the records, which is why CopyLastEventDay has to copy a
        // record before a case may change it.
        collegeSeasons_ = seasons[CGL];
    }
    // Copies the records, and returns the last event in which the golfer's team played.
    EventDay CopyLastEventDay(int stage) const {
        auto& seasons = FastLink::RoleData().matchData.seasons[CGL];
        // Puts back the seasons up to the wanted stage. For stage 1 the playoffs are left out, as
        // on the day when the regular season ended.
        seasons.assign(collegeSeasons_.begin(), collegeSeasons_.begin() + stage);
        EventDay day;
        // The same copy goes into the career and into the returned day, so damage done through the
        // day is seen by screens that look the season up in the career.
        day.season = seasons[static_cast<std::size_t>(stage) - 1] =
            std::make_shared<MatchBase>(*collegeSeasons_[static_cast<std::size_t>(stage) - 1]);
        // There is no early exit: each later event of the team replaces the one found before, so
        // the last one remains.
        for (const auto& event : day.season->schedules) {
            if (event->battleDatas.back()->teams.contains(PlayersCollegeId()))
                day.event = std::make_shared<MatchSchedule>(*event);
        }
        // The copied event still points to the original rounds. Without this step, removing a team
        // from a round would carry over into the next cases.
        for (auto& round : day.event->battleDatas) round = std::make_shared<BattleData>(*round);
        return day;
    }
    std::vector<std::shared_ptr<MatchBase>> collegeSeasons_;
};

TEST_F(CollegeResultPages, DamagedSeasonHidesOnlyAffectedPages) {
    ShowHome();
    SimulateCollegeYear();
    for (const SeasonDamageCase& damageCase : kSeasonDamageCases) {
        SCOPED_TRACE(damageCase.name);
        const EventDay day = CopyLastEventDay(damageCase.stage);
        FastLink::Result().Reset();
        // The result of the event is added before the end of the season, the order in which the
        // expected pages list them. It holds the same event object as the day, so damage done
        // afterwards reaches its pages.
        FastLink::Result().SafeAdd(
            std::make_shared<BattleResult>(day.event, day.event->battleDatas.back(), 0, BattleExp()));
        FastLink::Result().SafeAdd(
            std::make_shared<SeasonEndResult>(ConfEventEnum::SeasonEnd, CGL, damageCase.stage, true));
        FastLink::RoleData().freeExp = 0;
        damageCase.damage(day);
        // Drops the lines written while the case was set up, so the expected text has to come from
        // the result pages.
        log_.TakeLines();
        RoundController::Instance().GotoNextRound();
        EXPECT_EQ(SkipResultPages({"BattleStrokePlayHolesUI", "CGLBattleTeamsDataUI"}), damageCase.expectedPages);
        // Holds for each case: however many pages were skipped, the player ends on the home page.
        EXPECT_TRUE(Screens().IsPanelShow<MainUI>());
        EXPECT_THAT(testing::PrintToString(log_.TakeLines()), testing::HasSubstr(damageCase.expectedLog));
    }
}
}  // namespace
