#include "career/lobby/NextButton.h"

#include "career/flow/CareerScreens.h"
#include "career/flow/PromptData.h"
#include "career/flow/RoundController.h"
#include "career/flow/VOScheduleData.h"
#include "career/lobby/LobbyData.h"
#include "core/ActionManager.h"
#include "core/AppCallbacks.h"
#include "core/AudioManager.h"
#include "core/DevelopManager.h"
#include "core/GolfDebug.h"
#include "core/LocaleSaveUtil.h"
#include "core/SoundId.h"
#include "core/i18nManager.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "facade/CareerStep.h"
#include "facade/Golfers.h"
#include "facade/Seasons.h"
#include "services/BuglyLogManager.h"
#include "services/ReportLogManager.h"
#include "services/ServerValidator.h"

namespace {
constexpr int kMinCalendarDays = 7;  // days; a step of at least this many is shown on the calendar

bool IsTooTired(const VOScheduleData& nextSchedule) {
    const ConfSchedule* schedule = nextSchedule.ConfSchedule();
    return schedule && GameLogic::Role().GetEnergy() < schedule->HpCost;
}

// Reports this career step (ReportLogManager) if it is one of the first three on this device.
void TrackStep() {
    for (const auto step : {GameTrackStep::ClickNext, GameTrackStep::ClickNext2, GameTrackStep::ClickNext3}) {
        if (!LocaleSaveUtil::LoadBool(ReportLogManager::TrackStepKey(step))) return ReportLogManager::TrackStep(step);
    }
}

// Called after a failed step: reloads the account and the golfer from the last save.
void LoadLastSave() {
    DataManager& data = DataManager::Instance();
    const int roleId = FastLink::RoleId();
    data.LoadData();
    GameLogic::Role().LoginRole(roleId);
}
}  // namespace

bool NextButton::IsNextHasBattle(const VOScheduleData& nextSchedule) {
    const ConfSchedule* schedule = nextSchedule.ConfSchedule();
    return schedule && !IsTooTired(nextSchedule) && schedule->MatchId != ConfMatchEnum::P_CUP &&
           nextSchedule.ScheduleType() == ConfScheduleTypeEnum::Stroke_Play;
}

void NextButton::OnClickNextBtn(const VOScheduleData& nextSchedule) { HandlePress(nextSchedule, true); }

void NextButton::OnClickDebugNextBtn(const VOScheduleData& nextSchedule) {
    GolfDebug::Log("OnClickDebugNextBtn dont save to next");
    HandlePress(nextSchedule, false);
}

void NextButton::HandlePress(const VOScheduleData& nextSchedule, bool withSaving) {
    if (isNexting_ || CareerStep::IsRunning()) return;
    DevelopManager::Instance().clickDebugNext.value = !withSaving;
    AudioManager::Instance().PlaySound(SoundId::HIT);
    if (GameLogic::Round().CheckSeasonCD() == GameState::COMMON) {
        (*home_)->PlayNextButtonAnim(IsNextHasBattle(nextSchedule));
    }
    if (IsTooTired(nextSchedule)) {
        TheScreens().ShowPanel("RecoverUI", std::make_shared<VORecoverData>(MessageKind::HpNotEnoughMessage));
        return EnableNextAndSaving();
    }
    isNexting_ = true;
    (*home_)->SetNextButtonEnabled(false);
    CareerScreens().BlockInput(true);
    startDate_ = FastLink::Today();
    startTime_ = Clock::SecondsSinceStart();
    BuglyLogManager::LogOther("NextStart");
    GameLogic::Round().ResetNextResult();
    CareerStep::Start([] { GameLogic::Round().Next(true); },
                      [this, home = std::weak_ptr(home_)] {
                          if (!home.expired()) End();
                      });
}

void NextButton::End() {
    GolfDebug::Log("OnClickNextBtn time cost: ", static_cast<int>((Clock::SecondsSinceStart() - startTime_) * 1000));
    BuglyLogManager::LogOther("NextEnd");
    isNexting_ = false;
    CareerScreens().BlockInput(false);
    if (!RunAndLogErrors("after Next", [this] { ShowStepResult(GameLogic::Round().NextResult()); }))
        EnableNextAndSaving();
}

// Shows what the career step led to. RoundController closes the transition into a round, with all other screens, before
// the first result page. Before any other screen it is closed here; otherwise it would cover that screen.
void NextButton::ShowStepResult(GameState result) {
    switch (result) {
        case GameState::NOT_SAVED: TheAppCallbacks().ShowNotice("cs_save_write_failed"); [[fallthrough]];
        case GameState::COMMON:
            GolfDebug::Log("COMMON");
            ShowCalendarAndResults();
            ServerValidator::UserValidCheck();
            return TrackStep();
        case GameState::CD_DIAMOND:
        case GameState::CD_COMMON:
            GolfDebug::Log("IN_CD", result);
            CareerScreens().EndWipeToRound();
            TheScreens().ShowPanel("MatchCdUI", nullptr);
            return EnableNextAndSaving();
        case GameState::END:
            CareerScreens().EndWipeToRound();
            TheAppCallbacks().ShowTip(i18nManager::i18n("cs_next_end"));
            TheScreens().ShowPanel("RetireUI", nullptr);
            return EnableNextAndSaving();
        case GameState::FAILED:
            CareerScreens().EndWipeToRound();
            TheAppCallbacks().ShowTip(i18nManager::i18n("cs_next_failed"));
            LoadLastSave();
            CareerScreens().ShowHome();
            return EnableNextAndSaving();
        default:
            GolfDebug::LogError("未知状态", result);
            CareerScreens().EndWipeToRound();
            return EnableNextAndSaving();
    }
}

// Enables the button and switches saving on again, after a press that no result pages follow. If they do follow,
// ShowCalendarAndResults enables the button, and RoundController switches saving on after the last page.
void NextButton::EnableNextAndSaving() {
    DevelopManager::Instance().clickDebugNext.value = false;
    (*home_)->SetNextButtonEnabled(true);
}

void NextButton::ShowCalendarAndResults() {
    const auto showResultPages = [home = std::weak_ptr(home_)] {
        RoundController::Instance().GotoNextRound();
        if (const auto host = home.lock()) (*host)->SetNextButtonEnabled(true);
    };
    const Date today = FastLink::Today();
    if (startDate_.AddDays(kMinCalendarDays) > today) return showResultPages();
    CareerScreens().EndWipeToRound();
    TheScreens().ShowPanel("CalendarUI", std::make_shared<CalendarUIProperties>(startDate_, today, showResultPages));
}
