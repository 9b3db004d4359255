// A professional's day with a damaged record or damaged tables: its screens show what they can or are skipped, and the
// player always gets back to the home page.
#include "../career/SmallTables.h"
#include "career/flow/RoundController.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/Entrants.h"
#include "career/sim/Seasons.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfCourses.h"
#include "whole_game/InProcessGame.h"

namespace {
using enum ConfMatchEnum;

// The test queues the event's result, calls damage on its private copy of the event and then opens
// the result screens. expectedPages must match the whole list of pages, joined by spaces, while
// expectedLog is just a substring of the printed log, so "" accepts any log and not only an empty
// one.
struct CupDamageCase {
    const char* name;
    // A captureless lambda converts to this plain function pointer. A case that calls SetTable
    // changes the tables for the cases after it too, as the loop doesn't put them back, so such a
    // case belongs at the end.
    void (*damage)(MatchSchedule& event);
    const char* expectedPages;
    const char* expectedLog;
};
// The test passes this same round to BattleResult. battleDatas must not be empty.
BattleData& LastRound(MatchSchedule& event) { return *event.battleDatas.back(); }

// The last day of the nations cup.
const CupDamageCase kCupDamageCases[] = {
    {"sound", [](MatchSchedule&) {}, "NBattleHolesGradeUI NScheduleResultUI", ""},
    {"the golfer's partner is missing",
     [](MatchSchedule& event) {
         // The two indexes of a pair differ in their lowest bit alone, so the XOR below turns 6
         // into 7 and 7 into 6.
         const int matchIndex = LastRound(event).players[FastLink::RoleId()].matchIndex;
         for (const auto& [id, player] : LastRound(event).players) {
             // Returning at once matters, because the loop must not step on from an entry that was
             // just removed.
             if (player.matchIndex == (matchIndex ^ 1)) return void(LastRound(event).players.Remove(id));
         }
     },
     "NScheduleResultUI", "Can't find player data"},
    {"an unknown golfer", [](MatchSchedule& event) { LastRound(event).players[99'999] = MakePlayer(99'999, 0, 0); }, "",
     "conf_npc has no row 99999"},
    {"nobody has a score",
     [](MatchSchedule& event) {
         // The players stay in the round and lose only their strokes, so the lookups by id still
         // succeed and both pages are expected.
         for (auto& [id, player] : LastRound(event).players) player.holeStrokes.clear();
     },
     "NBattleHolesGradeUI NScheduleResultUI", ""},
    {"no course, from here on", [](MatchSchedule&) { SetTable<ConfCourse>("Id\n1\n"); }, "", "conf_course has no row"},
};

// The last day of a tier's year.
struct YearDamageCase {
    const char* name;
    // The season comes along because some cases damage its players or its schedules instead of the
    // last event.
    void (*damage)(MatchSchedule& event, MatchBase& season);
    const char* expectedPages;
    const char* expectedLog;
};
// The two cases that replace tables come last because their tables stay in place. The final case
// therefore runs with the reduced stage table as well as the reduced competition table.
const YearDamageCase kYearDamageCases[] = {
    {"sound", [](MatchSchedule&, MatchBase&) {}, "NormalChampionUI BonusPoolUI MatchEndResultUI", ""},
    {"an unknown champion",
     [](MatchSchedule& event, MatchBase&) {
         PlayerData winner = MakePlayer(99'999, 0, 0);
         // A total of -99 puts the unknown golfer ahead of the field, so the champion is someone
         // whose name can't be found.
         AddMatchData(winner.stats, MatchDataId::TOTAL, -99);
         for (const auto& round : event.battleDatas) round->players[winner.playerId] = winner;
     },
     "NormalChampionUI BonusPoolUI MatchEndResultUI", "Champion , golfer 99999"},
    {"the golfer is not in the season",
     [](MatchSchedule&, MatchBase& season) { season.players.Remove(FastLink::RoleId()); },
     "NormalChampionUI BonusPoolUI MatchEndResultUI", ""},
    {"an event that no table knows",
     [](MatchSchedule&, MatchBase& season) { season.schedules[0]->scheduleId = 99'999; },
     "NormalChampionUI BonusPoolUI MatchEndResultUI", ""},
    {"no season at all",
     [](MatchSchedule&, MatchBase& season) { FastLink::RoleData().matchData.seasons[season.matchId].clear(); },
     "NormalChampionUI", ""},
    {"no stages, from here on",
     [](MatchSchedule&, MatchBase&) { SetTable<ConfScheduleStage>("MatchId,Stage,Name\n1,1,a\n"); },
     "NormalChampionUI BonusPoolUI MatchEndResultUI", "ConfScheduleStage is null"},
    {"no competitions, from here on", [](MatchSchedule&, MatchBase&) { SetTable<ConfMatch>("Id,Name\n1,a\n"); },
     "NormalChampionUI MatchEndResultUI", "conf_match has no row"},
};

class ProResultPages : public InProcessGame {
protected:
    void SetUp() override {
        InProcessGame::SetUp();
        FastLink::RoleMiniData().matchId = Tier_S;
        ShowHome();
    }
    static std::shared_ptr<MatchSchedule> CopyEvent(const MatchSchedule& event) {
        auto copy = std::make_shared<MatchSchedule>(event);
        // Copying the event copies just the pointers to its rounds. Without a new BattleData for
        // each, damage to a round would reach the original and all later cases.
        for (auto& round : copy->battleDatas) round = std::make_shared<BattleData>(*round);
        return copy;
    }
};

TEST_F(ProResultPages, DamagedNationsCupHidesOnlyAffectedPages) {
    const auto cup = CreateMatch(FastLink::RoleData().matchData, P_CUP, 1);
    // The cup is started and ended once, and each case then works on a fresh copy of its event.
    StartSeason(*cup, true);
    SeasonKindOf(*cup).EndSeason(*cup);
    for (const CupDamageCase& damageCase : kCupDamageCases) {
        SCOPED_TRACE(damageCase.name);
        const auto event = CopyEvent(*cup->schedules.front());
        FastLink::Result().Reset();
        FastLink::Result().SafeAdd(std::make_shared<BattleResult>(event, event->battleDatas.back(), 0, BattleExp()));
        FastLink::RoleData().freeExp = 0;
        // The damage comes after the result was queued with sound data, and before the screens
        // read it.
        damageCase.damage(*event);
        // This drops what was logged up to here, so expectedLog is compared with the lines of the
        // screens alone.
        log_.TakeLines();
        RoundController::Instance().GotoNextRound();
        EXPECT_EQ(SkipResultPages({"NormalChampionUI"}), damageCase.expectedPages);
        // This holds for each case, including those that expect no page at all.
        EXPECT_TRUE(Screens().IsPanelShow<MainUI>());
        EXPECT_THAT(testing::PrintToString(log_.TakeLines()), testing::HasSubstr(damageCase.expectedLog));
    }
}

TEST_F(ProResultPages, DamagedYearHidesOnlyAffectedPages) {
    MatchData& seasons = FastLink::RoleData().matchData;
    for (const int stage : {1, 2}) {
        const auto season = CreateMatch(seasons, Tier_S, stage);
        StartSeason(*season, true);
        SeasonKindOf(*season).EndSeason(*season);
    }
    // This must be a copy of the list, because the loop below assigns a new list to the same entry
    // and one case clears it.
    const auto seasonsOfYear = seasons.seasons[Tier_S];
    for (const YearDamageCase& damageCase : kYearDamageCases) {
        SCOPED_TRACE(damageCase.name);
        // Only the second stage is copied. The first is shared by all cases, so a case must not
        // damage it.
        const auto playoffs = std::make_shared<MatchBase>(*seasonsOfYear.back());
        for (auto& event : playoffs->schedules) event = CopyEvent(*event);
        MatchSchedule& event = *playoffs->schedules.back();
        for (const auto& round : event.battleDatas) {
            // The golfer gets an entry in every round, whether or not they took part, so that the
            // pages have a row for them.
            round->players[FastLink::RoleId()] = MakePlayer(FastLink::RoleId(), 0, 0);
        }
        seasons.seasons[Tier_S] = {seasonsOfYear.front(), playoffs};
        FastLink::Result().Reset();
        FastLink::Result().SafeAdd(
            std::make_shared<BattleResult>(playoffs->schedules.back(), event.battleDatas.back(), 0, BattleExp()));
        // The season's end is queued after the event's result. Its tier and the 2 match the stage
        // created last above.
        FastLink::Result().SafeAdd(std::make_shared<SeasonEndResult>(ConfEventEnum::SeasonEnd, Tier_S, 2, true));
        FastLink::RoleData().freeExp = 0;
        damageCase.damage(event, *playoffs);
        log_.TakeLines();
        RoundController::Instance().GotoNextRound();
        EXPECT_EQ(SkipResultPages({"BattleStrokePlayHolesUI", "BattlePlayersDataUI"}), damageCase.expectedPages);
        EXPECT_TRUE(Screens().IsPanelShow<MainUI>());
        EXPECT_THAT(testing::PrintToString(log_.TakeLines()), testing::HasSubstr(damageCase.expectedLog));
    }
}
}  // namespace
