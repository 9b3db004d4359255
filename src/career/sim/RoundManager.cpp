/*
 * Plays the career forward day by day. A step first looks at retirement and the real-time
 * cooldown, then plays days until the count is reached or a day pauses it, then tidies messages,
 * trains, pays prize money and saves. PlayDay is the core that Next and NextDays share; prize
 * money gathers in battleErning_ while days run and is paid afterwards. Next publishes its outcome
 * through nextResult_ as its last action, so a thread that polls NextResult finds the records
 * finished.
 */
#include "career/sim/RoundManager.h"

#include <exception>

#include "career/sim/BattleManager.h"
#include "career/sim/Events.h"
#include "career/sim/MessageManager.h"
#include "career/sim/RoleManager.h"
#include "career/sim/RunAndLogMissingData.h"
#include "core/DevelopManager.h"
#include "core/GameConst.h"
#include "core/GolfDebug.h"
#include "core/Numbers.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "facade/Belongings.h"
#include "facade/DayResults.h"
#include "facade/Training.h"

namespace {
constexpr int kMonday = 1;

void TriggerTimelineEntry(const ConfTimeline& row) {
    // A row without an event is logged and skipped, so the day's other rows still run.
    if (row.EventContentId == 0) {
        GolfDebug::LogError("时间线配置错误，evtId = 0");
        return;
    }
    const ConfEventContent* content = ConfTable<ConfEventContent>().GetByID(row.EventContentId);
    GolfDebug::Log("准备触发事件 : ", content ? content->Name.Text() : "", " event id : ", row.EventContentId);
    RunAndLogMissingData("RoundManager , event", row.EventContentId,
                         [&] { GameLogic::EventFactory::TriggerEvent(row.EventContentId); });
}
}  // namespace

namespace GameLogic {
// Call it between steps. PlayCareerStep pays the growth of battleErning_ since its start: with
// 5000 before, a reset midway and 2000 won afterwards, 2000 is not above 5000 and nothing would be
// paid.
void RoundManager::ResetNextResult() {
    nextResult_.store(GameState::None, std::memory_order_release);
    battleErning_ = 0;
}

void RoundManager::AddBattleErning(int value) { battleErning_ = SumWithoutOverflow(battleErning_, value); }

GameState RoundManager::CheckSeasonCD() {
    if (DebugConst::SKIP_SEASON_CD_CHECK) return GameState::COMMON;
    const int age = FastLink::RoleMiniData().age;
    const ConfMatchCD* row = ConfTable<ConfMatchCD>().GetByID(age);
    if (!row) {
        GolfDebug::LogError("ConfMatchCD not find，age = ", age);
        return GameState::COMMON;
    }
    const DateTime now = TimeUtils::UTCNowByStartup(), latest = now + TimeSpan::FromSeconds(row->CdTime);
    auto& cdTime = FastLink::RoleData().cdTime;
    // The first check at an age stores the end of its cooldown; later checks keep it. With a
    // CdTime of 3600, a check at 10:00 stores 11:00 and one at 10:30 leaves it. If the clock then
    // shows 08:00, the line below cuts the end to 09:00.
    DateTime& end = cdTime.contains(age) ? cdTime[age] : cdTime[age] = latest;
    if (end > latest) end = latest;  // the device's clock was set back
    if (now >= end) return GameState::COMMON;
    return row->CanClear ? GameState::CD_DIAMOND : GameState::CD_COMMON;
}

void RoundManager::Next(bool save) {
    // Starts as FAILED so that an exception still publishes a result; otherwise a polling thread
    // would go on seeing the old value.
    GameState result = GameState::FAILED;
    try {
        result = PlayCareerStep(save);
    } catch (const std::exception& error) {
        GolfDebug::LogException(error);
    } catch (...) {
        GolfDebug::LogError("RoundManager , Next , the step failed");
    }
    nextResult_.store(result, std::memory_order_release);
}

GameState RoundManager::PlayCareerStep(bool save) {
    if (FastLink::RoleMiniData().isRetire) {
        if (save) GolfDebug::Log("已经退休了");
        return GameState::END;
    }
    ::RoleData& role = FastLink::RoleData();
    if (const GameState cooldown = CheckSeasonCD(); cooldown != GameState::COMMON) {
        // CheckSeasonCD may just have stored or shortened the cooldown's end, and this return
        // skips the save at the end of the step.
        if (save) SaveData(role);
        return cooldown;
    }
    if (save) GolfDebug::Log("开始执行下一步");
    // Managers save in the middle of a day. `transaction` delays all writing until the end of the step.
    SaveTransaction transaction;
    DayEventResults& results = FastLink::Result();
    results.Reset();
    BattleManager::Instance().ClearEndBattleData();
    // battleErning_ runs on over several steps until it is reset, so the step pays the difference:
    // 3000 before and 4500 after give 1500.
    const int earnedBefore = battleErning_;
    const int days =
        role.birthDate == role.today ? GameConst::FIRST_EVT_AFTER_BORN_DAYS : GameConst::DAYS_PER_NEXT_ROUND;
    GolfDebug::Log("Running Days : ", days);
    // Pause is read between days: the day that sets it is still played to its end, with its daily
    // refresh.
    for (int day = 0; day < days && !results.Pause; ++day) {
        PlayDay();
        RoleManager::Instance().DailyRefresh();
    }
    MessageManager::Instance().RemoveTimeOut();
    if (!FastLink::RoleMiniData().isRetire) {  // retirement has settled everything, also the golfer's energy
        MessageManager::Instance().CheckUserChoose();
        Train().CheckTrain();
    }
    if (battleErning_ > earnedBefore) Item().AddMoney(battleErning_ - earnedBefore, false);
    results.DumpEvents("#00FF00");
    return !save || SaveCareerStep(transaction) ? GameState::COMMON : GameState::NOT_SAVED;
}

void RoundManager::NextDays(int days, bool save) {
    const std::int64_t start = TimeUtils::UTCTimeStampByStartup();
    GolfDebug::Log("Running Days : ", days);
    SaveTransaction transaction;
    const int earnedBefore = battleErning_;
    for (int day = 0; day < days; ++day) PlayDay();
    MessageManager::Instance().RemoveTimeOut();
    if (battleErning_ > earnedBefore) Item().AddMoney(battleErning_ - earnedBefore, false);
    if (save && !SaveCareerStep(transaction)) GolfDebug::LogError("RoundManager , NextDays , not saved");
    GolfDebug::Log("---------------------运算+存储耗时 : ", TimeUtils::UTCTimeStampByStartup() - start);
}

bool RoundManager::SaveCareerStep(SaveTransaction& transaction) {
    SaveData(FastLink::RoleData());
    SaveData(FastLink::RoleMiniData());
    SaveData(FastLink::GameData());
    return transaction.CommitOrRetryLater();
}

void RoundManager::PlayDay() {
    // The date moves first, because the battle check, the Monday test and the timeline below go by
    // the new day.
    RoleManager::Instance().AddGameDay(1);
    FastLink::Result().AddDay();
    BattleManager::Instance().CheckTodayBattle();
    // Before the day's events, because invitations go by the world ranking, which changes on Mondays.
    if (FastLink::Today().DayOfWeek() == kMonday) RoleManager::Instance().WeeklyRefresh();
    const auto rows = GetTodayTimeLines();
    if (!rows.empty()) {
        GolfDebug::Log(FastLink::Today().ToShortChString(), "----------今日事件数量 : ", rows.size());
    }
    for (const ConfTimeline* row : rows) TriggerTimelineEntry(*row);
}

std::vector<const ConfTimeline*> RoundManager::GetTodayTimeLines() {
    const Date today = FastLink::Today();
    const int age = FastLink::RoleMiniData().age;
    std::vector<const ConfTimeline*> rows;
    for (const ConfTimeline& row : ConfTable<ConfTimeline>().GetList()) {
        // A row with Loop set comes back yearly at whatever age; the others need the exact age as
        // well as the day.
        if (row.Month == today.Month() && row.Day == today.Day() && (row.Loop != 0 || row.Age == age)) {
            rows.push_back(&row);
        }
    }
    return rows;
}
}  // namespace GameLogic
