/*
 * Moves the golfer's calendar forward. PlayCareerSteps plays on step by step, JumpToDayBefore and
 * PromoteToNextLeague work out a number of days for Round().NextDays, and AddYear adds its days
 * through Role().AddGameDay. Once the date has changed, each raises RefreshMainUI as the signal to
 * redraw.
 */
#include "devtools/career/DevelopTime.h"

#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "facade/Belongings.h"
#include "facade/Golfers.h"
#include "facade/Seasons.h"
#include "ui/common/UIUtil.h"

namespace {
// Returns the timeline's event in which golfers of this league (college or a tier) qualify for the next tier, or 0.
int QualifyingEventId(ConfMatchEnum league) {
    switch (league) {
        case ConfMatchEnum::CGL: return 100105;
        case ConfMatchEnum::Tier_B: return 100206;
        case ConfMatchEnum::Tier_A: return 100306;
        default: return 0;
    }
}

void RestoreEnergyAndForm() {
    GameLogic::Item().AddEnergy(200, true);
    GameLogic::Item().AddStatus(100, true);
}

void ShowCurrentDay() { UIUtil::ShowTip("跳转到" + FastLink::Today().ToString()); }
}  // namespace

// The result is strictly later than today. On 10 March, 15 March gives this year, while 10 March
// itself gives next year.
Date DevelopTime::NextDateAfter(Date today, int month, int day) {
    const Date thisYear(today.Year(), month, day);
    return thisYear > today ? thisYear : Date(today.Year() + 1, month, day);
}

void DevelopTime::PlayCareerSteps(int steps) {
    GolfDebug::Log("跳过", steps, "步");
    // Also stops early when a step leaves the date unchanged, so a large number can't keep
    // repeating a step that gets nowhere. With 0 or fewer steps nothing is played.
    for (Date previousDay; steps > 0 && previousDay != FastLink::Today(); --steps) {
        previousDay = FastLink::Today();
        GameLogic::Round().Next(false);
    }
    SaveData(FastLink::RoleData());
    SaveData(FastLink::RoleMiniData());
    SaveData(FastLink::GameData());
    ActionManager::Common::RefreshMainUI.Raise();
}

void DevelopTime::AddYear() {
    const Date today = FastLink::Today();
    // Taken from the calendar, so it is 366 when the span includes 29 February and 365 otherwise.
    const int days = static_cast<int>((today.AddYears(1) - today).Days());
    UIUtil::ShowTip("增加" + std::to_string(days) + "天");
    GameLogic::Role().AddGameDay(days);
    SaveData(FastLink::RoleData());
    SaveData(FastLink::RoleMiniData());
    ActionManager::Common::RefreshMainUI.Raise();
}

void DevelopTime::JumpToDayBefore(int month, int day) {
    const Date today = FastLink::Today();
    // One day less than the distance, to stop on the eve: from 10 March to 15 March is 5 days, so
    // 4 are passed and it is 14 March.
    GameLogic::Round().NextDays(static_cast<int>((NextDateAfter(today, month, day) - today).Days()) - 1, true);
    RestoreEnergyAndForm();
    ShowCurrentDay();
    ActionManager::Common::RefreshMainUI.Raise();
}

void DevelopTime::PromoteToNextLeague() {
    const ConfMatchEnum league = FastLink::RoleMiniData().matchId;
    const ConfMatchEnum nextLeague = ConfTable<ConfMatch>().GetOrThrow(league).NextId;
    // A league without a successor has the zero value as NextId, so the date is left alone.
    if (nextLeague == ConfMatchEnum{}) return UIUtil::ShowTip("已经是最高级别联赛");
    const int qualifyingEventId = QualifyingEventId(league);
    for (const ConfTimeline& row : ConfTable<ConfTimeline>().GetList()) {
        // The test for 0 keeps leagues without a qualifying event from matching rows whose
        // EventContentId is 0.
        if (qualifyingEventId == 0 || row.EventContentId != qualifyingEventId) continue;
        const Date today = FastLink::Today();
        // Next year's date is used even if this year's is still ahead, unlike in NextDateAfter.
        const Date target(today.Year() + 1, row.Month, row.Day);
        GameLogic::Round().NextDays(static_cast<int>((target - today).Days()) - 1, false);
        // Called after the days have passed, so the golfer moves up on the eve of the event and
        // not on the old date.
        GameLogic::Draft().PlayerMatchUp(nextLeague);
        RestoreEnergyAndForm();
        SaveData(FastLink::RoleMiniData());
        ActionManager::Common::RefreshMainUI.Raise();
        // Leaves at the first matching row; a second match would add another year.
        return ShowCurrentDay();
    }
}
