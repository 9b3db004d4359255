/*
 * Shows the weekly round: its course hole by hole, the player's results and the time left, and
 * starts or resumes a round. Opening the screen loads the course, and Refresh then redraws the
 * changing parts every second. A press on the start button passes the checks in OnClickStartBtn,
 * perhaps a question about the short time left, and then StartOrResumeRound, which asks the
 * server. `isStartingFight_` spans that request, so only one can be under way.
 */
#include "league/modes/screens/LGWeeklyMatchUI.h"

#include <proto/proto_match_weekly.pb.h>

#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfigManger.h"
#include "league/LG.h"
#include "league/screens/CloseWhenSeasonEnds.h"
#include "league/screens/PlayClickAndLog.h"
#include "league/screens/UnfinishedHole.h"
#include "league/screens/WeeklyLeaderboard.h"
#include "ui/common/IconUtil.h"

// These two types are only named as template arguments to open or close their windows, so
// declarations are enough.
class LGWeeklyMatchRewardUI;
class SecondaryConfirmUI;

namespace {
constexpr const char* kWeeklyScreen = "LGWeeklyMatchUI";
constexpr int kMinSecondsForRound = 301;  // with less time left, the player is asked whether to start anyway

// Returns the current pointer at each call, so new season data is picked up without storing it
// here. It can be null, and users must check it.
const std::shared_ptr<proto::MatchWeeklyInfoData>& WeeklyInfo() { return LG::Match().matchWeeklyInfoData; }
// Needs season data. The result is negative once the end time has passed.
std::int64_t RemainingMilliseconds() { return WeeklyInfo()->endtime() - TimeUtils::UTCTimeStampByStartup(); }
}  // namespace

void LGWeeklyMatchUI::OnPropertiesSet() {
    // The flag stays set after a round has been entered, so it is cleared when the screen opens
    // again.
    isStartingFight_ = false;
    if (WeeklyInfo()) {
        // The course must be loaded before Refresh, which uses it to work out the points.
        course_ = WeeklySeason::CourseById(WeeklyInfo()->courseid());
        pages->Open(static_cast<int>(course_.holes.size()), [this](int hole) { RefreshMapInfo(hole); });
    }
    Refresh();
}

void LGWeeklyMatchUI::AddListeners() {
    On(closeButton, [] {
        PlayClickAndLog(kWeeklyScreen, "OnClickCloseBtn");
        UIController::Instance().HidePanel(kWeeklyScreen);
    });
    On(tipsButton, [] {
        PlayClickAndLog(kWeeklyScreen, "OnClickTipsBtn");
        UIController::Instance().ShowPanel<LGWeeklyMatchRewardUI>();
    });
    for (Button* const button : {rankButton.Get(), rankPanelButton.Get()}) {
        On(button, [] {
            // Checked at the press and not when the listener is added, because the season data can
            // come or go while the screen is open.
            if (!WeeklyInfo()) return;
            PlayClickAndLog(kWeeklyScreen, "OnClickRankBtn");
            OpenWeeklyLeaderboard();
        });
    }
    On(startBtn, [this] { OnClickStartBtn(); });
    On(ActionManager::Update::OnSecondUpdate, [this] { Refresh(); });
    On(ActionManager::Update::OnUpdate, CloseWhenSeasonEnds(WeeklyInfo(), kWeeklyScreen));
    // A start request may have been lost with the connection. Without this, the start button would
    // stay dead.
    On(ActionManager::Login::OnReconnectSuccess, [this] { isStartingFight_ = false; });
}

void LGWeeklyMatchUI::RemoveListeners() {
    pages->StopAnimation();
    // If left open, it could still start a round after this screen has closed.
    UIUtil::CloseWindowsIfOpen<SecondaryConfirmUI>();  // this window asks whether to start anyway
}

// Called every second, since the player gets new rounds at midnight.
void LGWeeklyMatchUI::Refresh() {
    RefreshPlayerInfo();
    RefreshStartButton();
    RefresTimeLeft();
}

void LGWeeklyMatchUI::RefreshMapInfo(int hole) {
    if (!WeeklyInfo()) return;
    const int courseId = WeeklyInfo()->courseid();
    const auto* const course = ConfTable<ConfPvpCourse>().GetByID(courseId);
    // A missing config row is logged and the method stops before changing anything, so the
    // previous hole stays on view.
    if (!course) {
        return GolfDebug::LogError(kWeeklyScreen, " , RefreshMapInfo , confPvpCourse == null , courseId = ", courseId);
    }
    const auto* const row = ConfTable<ConfPvpCourseMap>().GetByIDS({courseId, hole});
    if (!row) {
        return GolfDebug::LogError(kWeeklyScreen,
                                   " , RefreshMapInfo , confPvpCourseMap == null , courseId = ", courseId,
                                   ", currentHoleNum = ", hole);
    }
    mapNameText->text = course->Name;
    pages->mapImage->sprite = IconUtil::GetPvpMap(row->MapId);
    holeText->text = Utility::SafeFormat(UIUtil::Local("cs_hole"), hole);
    holeFacts->SetData(*row);
    // One integer holds both speed and angle. For 2500090, the integer division gives 2500 and
    // then 2.5 as the speed, and the remainder 90 is the angle. Dividing by 1000 as an integer
    // first keeps the angle out of the speed.
    weather->SetWind(WeeklyInfo()->wind() / 1000 / 1000.0, WeeklyInfo()->wind() % 1000);
    weather->SetTemp(WeeklyInfo()->temp());
}

void LGWeeklyMatchUI::RefreshPlayerInfo() {
    // Runs before the null check, so the button is hidden when there is no season data. The other
    // texts are left as they were.
    rankButton->GetNode()->SetActive(bool(WeeklyInfo()));
    if (!WeeklyInfo()) return;
    const auto* const record = WeeklySeason::RecordOf(WeeklyInfo()->season());
    // A player who has started a round but never finished one has no strokes, and so no points.
    const int strokes = record ? record->strokes() : 0;
    strokesText->text = std::to_string(strokes);
    // `record` can be null, but then `strokes` is 0 and the record is not read.
    scoreText->text = std::to_string(strokes > 0 ? course_.Points(strokes, record->score()) : 0);
    playsText->text =
        Utility::SafeFormat("{0}/{1}", WeeklySeason::RemainingRoundsToday(record), ConfPvpConst::MATCH_WEEKLY_LIMIT);
    rankText->text =
        WeeklyInfo()->myrank() < 1 ? UIUtil::Local("cs_not_ranked") : std::to_string(WeeklyInfo()->myrank());
}

void LGWeeklyMatchUI::RefresTimeLeft() {
    if (!WeeklyInfo()) return;
    leftTimeText->text = TimeUtils::GetTimeString(RemainingMilliseconds() / 1000);
    // Closes the screen in the last second. With 1500 ms left it shows 1 s and stays, while with
    // 999 ms it would show 0 and closes.
    if (RemainingMilliseconds() < 1000) UIController::Instance().HidePanel(kWeeklyScreen);
}

// The button shows no cost for an unfinished round, because returning to it is free.
void LGWeeklyMatchUI::RefreshStartButton() {
    const UnfinishedGame& unfinishedRound = LG::Match().UnfinishedWeeklyRound();
    startText->text = unfinishedRound ? UnfinishedHoleText("cs_lg_round_waits", unfinishedRound.deadline)
                                      : UIUtil::Local("cs_welcome_enter");
    // OnClickStartBtn reads this active state to learn what the player was last shown, so it must
    // match the button's text.
    startPrice->SetActive(!unfinishedRound);
    startBtnRedDot->SetActive(WeeklySeason::CanPlayRound());
}

void LGWeeklyMatchUI::OnClickStartBtn() {
    // The flag is tested here as well as in StartOrResumeRound, so that a press during a request
    // opens no tip or question.
    if (!WeeklyInfo() || isStartingFight_) return;
    // The clock has ended the round since the button was refreshed. Without this, a new one would cost a ticket.
    if (!startPrice->IsActiveSelf() && !LG::Match().UnfinishedWeeklyRound()) return RefreshStartButton();
    if (WeeklyInfo()->status() == proto::MatchWeeklyInfoData::SETTLE)
        return UIUtil::ShowTip(UIUtil::Local("cs_weekly_over"));
    if (WeeklyInfo()->status() == proto::MatchWeeklyInfoData::PREVIEW)
        return UIUtil::ShowTip(UIUtil::Local("cs_weekly_not_begun"));
    PlayClickAndLog(kWeeklyScreen, "OnClickStartBtn");
    const bool isLimitReached = WeeklySeason::RemainingRoundsToday(WeeklySeason::RecordOf(WeeklyInfo()->season())) <= 0;
    const bool hasTicket = PlayerRecords::GetGoodsCount(LG::Data().UpdateListData(),
                                                        static_cast<int>(ConfPvpGoodsEnum::WEEK_TOUR_TICKETS)) > 0;
    // The daily limit is named before a missing ticket, since a ticket would not help then. The
    // pointer refers to a string literal, so the callbacks can keep it after this method returns.
    const char* const refusalTextKey = isLimitReached ? "cs_weekly_match_reach_limit"
                                       : !hasTicket   ? "cs_goods_not_enougn"
                                                      : "";
    // An unfinished round needs neither a ticket nor a free round today, so the refusal is only
    // passed on, for the case that the server does not know that round.
    if (*refusalTextKey && !LG::Match().UnfinishedWeeklyRound()) return UIUtil::ShowTip(UIUtil::Local(refusalTextKey));
    const std::int64_t seconds = RemainingMilliseconds() / 1000;
    GolfDebug::Log(kWeeklyScreen, " , OnClickStartBtn , cd = ", seconds);
    // Milliseconds are rounded down: 301000 ms is enough to start at once, while 300999 ms counts
    // as 300 s and brings up the question.
    if (seconds >= kMinSecondsForRound) return StartOrResumeRound(refusalTextKey);
    UIUtil::ShowSecondaryConfirm(
        UIUtil::Local("cs_weekly_match_time_not_enough"),
        [self = Ref(this), refusalTextKey] {
            // The player may answer after this screen is gone, so the reference is tested first.
            if (self) self->StartOrResumeRound(refusalTextKey);
        },
        nullptr);
}

// `refusalTextKey`: the reason why no new round can start, or empty. It is shown if the server has no unfinished round
// to return to.
void LGWeeklyMatchUI::StartOrResumeRound(const char* refusalTextKey) {
    // Sets the flag and tests its old value in one step, so a second call before the reply sends
    // nothing.
    if (std::exchange(isStartingFight_, true)) return;
    const auto onReply = [this, refusalTextKey](proto::RetCode code, const auto& reply) {
        // On success the flag stays set, so the button cannot start another round while the hole
        // opens. Any other reply clears it, and the player can press again.
        isStartingFight_ = code == proto::RetCode::SUCCESS && reply->has_info();
        if (isStartingFight_) return EnterHole(reply, reply->mutable_info(), *this, startBtn);
        // The local note of an unfinished round is dropped, so the next refresh of the button no
        // longer offers to resume it.
        LG::Match().ForgetUnfinishedWeeklyRound();
        // The reply may come after the screen has closed, when a tip about the start button would
        // make no sense.
        if (IsOpen() && *refusalTextKey) UIUtil::ShowTip(UIUtil::Local(refusalTextKey));
    };
    LG::Network().SendMatchWeeklyStart({this, onReply});
}
