// A round with a damaged record or damaged tables: its screens show what they can or are skipped, and each can be left.
#include "../career/SmallTables.h"
#include "career/college/screens/CGLBattleTeamsDataUI.h"
#include "career/competitions/screens/BattleStrokePlayHolesUI.h"
#include "career/flow/CareerQueries.h"
#include "career/flow/RoundController.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/Entrants.h"
#include "data/conf/ConfCourses.h"
#include "whole_game/InProcessGame.h"

namespace {
// Plays one real round, then shows the pages that follow it once per case, for a fresh copy of
// that result which the case damages in its own way or leaves sound. The names of the pages that
// appear, in order, and a part of the log are compared with the case. The cases share one running
// game, so a change outside the result lasts: the course table that the last case replaces is not
// restored, and a case added after it would run without its courses.
struct RoundDamageCase {
    const char* name;
    void (*damage)(BattleResult& result);
    const char* expectedPages;
    const char* expectedLog;
};
PlayerData& PlayersData(BattleResult& result) { return result.battleData->players[FastLink::RoleId()]; }

const RoundDamageCase kRoundDamageCases[] = {
    {"sound", [](BattleResult&) {}, "card, teams", ""},
    {"no event", [](BattleResult& result) { result.battleData->scheduleId = 99'999; }, "teams", "Schedule not found"},
    {"fewer results than holes", [](BattleResult& result) { PlayersData(result).holeStrokes.resize(12); },
     "card, teams", "打的洞数小于球场的洞数，hole=12"},
    {"no results at all", [](BattleResult& result) { PlayersData(result).holeStrokes.clear(); }, "card, teams",
     "打的洞数小于球场的洞数，hole=0"},
    {"an unknown way to play a hole", [](BattleResult& result) { PlayersData(result).holeShafts[3] = 99'999; },
     "card, teams", "confHoleShaftId = 99999"},
    {"an unknown team", [](BattleResult& result) { result.battleData->teams[99'999] = MakeTeam(99'999, 0); },
     "card, teams", ""},
    {"an unknown golfer",
     [](BattleResult& result) {
         // The golfer gets a player record and a place in team 300074, so that just the row in
         // conf_npc is missing.
         result.battleData->players[99'999] = MakePlayer(99'999, 300074, 0);
         result.battleData->teams[300074].playerIds.push_back(99'999);
     },
     "card", "conf_npc has no row 99999"},
    {"nobody played", [](BattleResult& result) { result.battleData->players.clear(); }, "teams", ""},
    {"no course, from here on", [](BattleResult&) { SetTable<ConfCourse>("Id\n1\n"); }, "teams", "Course not found"},
};

class RoundResultPages : public InProcessGame {};

TEST_F(RoundResultPages, DamagedRoundHidesOnlyAffectedPages) {
    MainUI& home = ShowHome();
    // Otherwise a battle left from earlier could end the loop before a round is played.
    FastLink::Result().Reset();
    while (!FastLink::Result().HasBattle) PressNextButton(home);
    const auto playedRound = UIDataManager::GetLatestBattleActionResult(true);
    for (const RoundDamageCase& damageCase : kRoundDamageCases) {
        SCOPED_TRACE(damageCase.name);
        auto schedule = std::make_shared<MatchSchedule>(*playedRound->ScheduleData);
        const auto round = std::make_shared<BattleData>(*playedRound->battleData);
        // The copied schedule must refer to the copied round, or the two halves of the result
        // would disagree about the damage. playedRound stays whole for the next case.
        schedule->battleDatas = {round};
        const auto result = std::make_shared<BattleResult>(schedule, round, 0, BattleExp());
        FastLink::Result().Reset();
        FastLink::Result().SafeAdd(result);
        FastLink::RoleData().freeExp = 0;
        damageCase.damage(*result);
        // Drops what was logged so far, also by the damage itself, so that the check below sees
        // the lines from here on.
        log_.TakeLines();
        RoundController::Instance().GotoNextRound();
        std::string pageNames;
        // Half a second lets the page open. A skipped page adds no name and gets no click. For a
        // shown page, the click on its button leads on to the next one.
        const auto leavePage = [&]<class T>(const char* name) {
            RunSeconds(0.5);
            if (!Screens().IsPanelShow<T>()) return;
            pageNames += (pageNames.empty() ? "" : ", ") + std::string(name);
            Screens().GetPanel<T>()->nextBtn->Click();
        };
        leavePage.operator()<BattleStrokePlayHolesUI>("card");
        leavePage.operator()<CGLBattleTeamsDataUI>("teams");
        RunSeconds(0.5);
        EXPECT_FALSE(Screens().IsPanelShow<CGLBattleTeamsDataUI>());
        EXPECT_EQ(pageNames, damageCase.expectedPages);
        const std::string log = testing::PrintToString(log_.TakeLines());
        EXPECT_THAT(log, testing::HasSubstr(damageCase.expectedLog));
    }
}
}  // namespace
