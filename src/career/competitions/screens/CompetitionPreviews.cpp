// Sample rounds, played by the simulation, for previews of the screens.
#include <algorithm>

#include "career/competitions/screens/BattleStrokePlayHolesUI.h"
#include "career/competitions/screens/CompetitionScreens.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/Rounds.h"
#include "career/sim/Schedules.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/scene/Scene.h"
#include "facade/Training.h"
#include "ui/common/ScreenPreviews.h"

namespace {
using ScorecardPtr = std::shared_ptr<VOBattleStrokePlayHolesData>;

// Plays one round with the player's golfer and returns its scorecard. It uses the first stroke
// play row of the match in the schedule table, and returns null if there is none. The golfer has
// to exist before the role data are written, and these are overwritten, so a preview changes the
// current role.
ScorecardPtr PlayRoundForScorecard(ConfMatchEnum matchId, int freeExp, const BattleExp& exp, bool isTour = false) {
    ScreenPreviews::CreateGolferIfMissing();
    FastLink::RoleMiniData().style = ConfPlayStyleEnum::BALANCED;
    FastLink::RoleMiniData().matchId = matchId;
    FastLink::RoleData().freeExp = freeExp;
    FastLink::RoleData().today = Date(2027, 10, 16);
    GameLogic::Ability().InitData(0);
    for (const ConfSchedule& row : ConfTable<ConfSchedule>().GetList()) {
        if (row.MatchId != matchId || row.ScheduleType != ConfScheduleTypeEnum::Stroke_Play) {
            continue;
        }
        const auto schedule = MakeSchedule(row, 0, 1);
        const auto round = Create(matchId, row.Id, {PlayerData{.playerId = FastLink::RoleId(), .teamId = 300046}}, 2,
                                  {.windSpeed = 3.2f, .temp = 21.4f, .windDirection = 120});
        round->viewer = 12400;
        Battle::DoBattle(*round);
        // Built after DoBattle, so that it sees the played round. It is local, so the scorecard
        // may use the pointer only while it is being constructed.
        const BattleResult result(schedule, round, 0, exp);
        return std::make_shared<VOBattleStrokePlayHolesData>(VOBattleData(round), isTour ? nullptr : &result, isTour);
    }
    return nullptr;
}
}  // namespace

// Each preview is a name and a function that makes the screen's properties. The function returns
// null when the screen needs none or when it fills a component in the scene by itself. A part
// after the colon tells variants of the same screen apart.
void RegisterCompetitionScreenPreviews() {
    using enum ConfMatchEnum;
    ScreenPreviews::Add("BattleStrokePlayHolesUI", [] {
        // The figures agree with each other: 1084 plus 12 percent is 1214.
        return PlayRoundForScorecard(CGL, 1214, {.ScoreRate = 0.12, .BaseExp = 1084, .Exp = 1214});
    });
    ScreenPreviews::Add("BattleStrokePlayHolesUI:tier", [] {
        // Both rates apply to the base: 18420 * (1 + 0.5 + 0.3) = 33156.
        const BattleExp exp{.ScoreRate = 0.5, .MedalRate = 0.3, .BaseExp = 18420, .Exp = 33156, .TalentPoint = 3};
        const ScorecardPtr card = PlayRoundForScorecard(Tier_S, 42180, exp);
        // Set after the round, so that neither InitData nor the simulation works with this level.
        FastLink::RoleMiniData().totalAbilityLevel = 1200;
        return card;
    });
    ScreenPreviews::Add("BattleStrokePlayHolesUI:nine", [] {
        const ScorecardPtr card = PlayRoundForScorecard(CGL, 0, {.BaseExp = 540, .Exp = 540});
        // Cut after the round has been played, so only the card gets shorter.
        card->HoleDatas.resize(9);
        return card;
    });
    ScreenPreviews::Add("CourseInfoUI", [] {
        return std::make_shared<CourseInfoUIProperties>(ConfTable<ConfCourse>().GetOrThrow(104));
    });
    ScreenPreviews::Add("CourseInfoUI:nine", [] {
        // A copy, so that the course in the table keeps all its holes. It is static because the
        // properties hold a pointer to the course, which has to stay valid after this function
        // returns.
        static ConfCourse course = ConfTable<ConfCourse>().GetOrThrow(201);
        course.Holes.Array.resize(9);
        course.Yards.Array.resize(9);
        return std::make_shared<CourseInfoUIProperties>(course);
    });
    // The comma runs the call for its effect and then returns null, as the card takes no
    // properties.
    ScreenPreviews::Add("CircuitUI", [] { return ScreenPreviews::CreateGolferIfMissing(), nullptr; });
    ScreenPreviews::Add("BattleStrokePlayHolesUI:tour", [] { return PlayRoundForScorecard(CGL, 0, {}, true); });
    // A scorecard with 103 strokes in all, up to ten on one hole.
    ScreenPreviews::Add("BattleStrokePlayHolesUI:worst", [] {
        const ScorecardPtr card = PlayRoundForScorecard(CGL, 220, {.BaseExp = 220, .Exp = 220});
        // The strokes still to be added. From a total of 72, 31 remain: with 4 strokes on each
        // hole, the first five holes take 6 each and the sixth takes the last one.
        int remainingStrokes = 103 - card->GetStorkesTotal(1, 18);
        // Fills the holes in order up to ten strokes. Shafts is extended along with Storkes, so
        // that it has at least one entry for each stroke.
        for (const auto& hole : card->HoleDatas) {
            const int extraStrokes = std::min(remainingStrokes, 10 - hole->Storkes);
            hole->Storkes += extraStrokes;
            remainingStrokes -= extraStrokes;
            while (static_cast<int>(hole->Shafts.size()) < hole->Storkes) hole->Shafts.push_back(5);
        }
        return card;
    });
    // One preview each for a side that leads, one that is behind, and a tie.
    for (const int lead : {3, -2, 0}) {
        ScreenPreviews::Add("UpNumItem:" + std::to_string(lead), [lead] {
            Scene::Find<UpNumItem>()->SetData(lead);
            return nullptr;
        });
    }
}
