// A round with a damaged record or damaged tables: its screens show what they can or are skipped, and each can be left.
#include "../career/SmallTables.h"
#include "career/college/screens/CGLBattleTeamsDataUI.h"
#include "career/competitions/screens/BattleStrokePlayHolesUI.h"
#include "career/flow/Queries.h"
#include "career/flow/RoundController.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/Entrants.h"
#include "data/conf/ConfCourses.h"
#include "whole_game/InProcessGame.h"

namespace {
struct RoundDamageCase {
    const char* name;
    void (*damage)(BattleResult& result);
    const char* seen;
    const char* log;
};
PlayerData& Me(BattleResult& result) { return result.battleData->players[FastLink::RoleId()]; }

const RoundDamageCase kRoundDamageCases[] = {
    {"sound", [](BattleResult&) {}, "card, teams", ""},
    {"no event", [](BattleResult& result) { result.battleData->scheduleId = 99'999; }, "teams", "Schedule not found"},
    {"fewer results than holes", [](BattleResult& result) { Me(result).holeStrokes.resize(12); }, "card, teams",
     "打的洞数小于球场的洞数，hole=12"},
    {"no results at all", [](BattleResult& result) { Me(result).holeStrokes.clear(); }, "card, teams",
     "打的洞数小于球场的洞数，hole=0"},
    {"an unknown way to play a hole", [](BattleResult& result) { Me(result).holeShafts[3] = 99'999; }, "card, teams",
     "confHoleShaftId = 99999"},
    {"an unknown team", [](BattleResult& result) { result.battleData->teams[99'999] = MakeTeam(99'999, 0); },
     "card, teams", ""},
    {"an unknown golfer",
     [](BattleResult& result) {
         result.battleData->players[99'999] = MakePlayer(99'999, 300074, 0);
         result.battleData->teams[300074].playerIds.push_back(99'999);
     },
     "card", "conf_npc has no row 99999"},
    {"nobody played", [](BattleResult& result) { result.battleData->players.clear(); }, "teams", ""},
    {"no course, from here on", [](BattleResult&) { SetTable<ConfCourse>("Id\n1\n"); }, "teams", "Course not found"},
};

class RoundResultPages : public InProcessGame {};

TEST_F(RoundResultPages, DamagedRoundHidesOnlyItsPages) {
    MainUI& home = ShowHome();
    FastLink::Result().Reset();
    while (!FastLink::Result().HasBattle) PressNext(home);
    const auto played = UIDataManager::GetLatestBattleActionResult(true);
    for (const RoundDamageCase& fault : kRoundDamageCases) {
        SCOPED_TRACE(fault.name);
        auto schedule = std::make_shared<MatchSchedule>(*played->ScheduleData);
        const auto round = std::make_shared<BattleData>(*played->battleData);
        schedule->battleDatas = {round};
        const auto result = std::make_shared<BattleResult>(schedule, round, 0, BattleExp());
        FastLink::Result().Reset();
        FastLink::Result().SafeAdd(result);
        FastLink::RoleData().freeExp = 0;
        fault.damage(*result);
        log_.Take();
        RoundController::Instance().GotoNextRound();
        std::string seen;
        const auto leave = [&]<class T>(const char* name) {
            Run(0.5);
            if (!Screens().IsPanelShow<T>()) return;
            seen += (seen.empty() ? "" : ", ") + std::string(name);
            Screens().GetPanel<T>()->nextBtn->Click();
        };
        leave.operator()<BattleStrokePlayHolesUI>("card");
        leave.operator()<CGLBattleTeamsDataUI>("teams");
        Run(0.5);
        EXPECT_FALSE(Screens().IsPanelShow<CGLBattleTeamsDataUI>());
        EXPECT_EQ(seen, fault.seen);
        const std::string log = testing::PrintToString(log_.Take());
        EXPECT_THAT(log, testing::HasSubstr(fault.log));
    }
}
}  // namespace
