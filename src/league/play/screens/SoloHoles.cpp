#include "league/play/screens/SoloHoles.h"

#include <algorithm>
#include <charconv>

#include "core/ActionManager.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfigManger.h"
#include "engine/canvas/Motion.h"
#include "league/LG.h"
#include "league/WeeklySeason.h"
#include "league/play/screens/LGFightUI.h"
#include "league/screens/HoleEnds.h"
#include "services/ReportLogManager.h"
#include "ui/framework/UIController.h"

class LGWeeklyMatchMidUI;
class LGWeeklyMatchUI;

namespace {
// Time from the scorecard's opening until the next hole is loaded below it, and duration of the scorecard's fading.
constexpr float kNextHoleDelaySeconds = 2, kScoresFadeSeconds = 0.5f;

int MapNumberForLog(int courseId, int hole) {
    const auto* const row = ConfTable<ConfPvpCourseMap>().GetByIDS({courseId, hole});
    int map = 0;
    if (row) std::from_chars(row->MapId.data(), row->MapId.data() + row->MapId.size(), map);
    return map;
}
}  // namespace

void SoloHoles::OnHoleOpened() {
    if (showing_) return;  // a weekly round goes on with its next hole
    showing_.emplace();
    if (!LG::Match().IsWeekly()) return;
    showing_->weeklyLogTime = TimeUtils::GetNowUtcTameStamp();
    ReportLogManager::LogPvpTourWeeklyBegin(showing_->weeklyLogTime);
}

void SoloHoles::OnHiding() {
    HideWeeklyScores();
    showing_.reset();
}

void SoloHoles::OnEnable() {
    using Events = ActionManager::LGMatch;
    listening_.Add(Events::OnNotifyMatchWeeklyHoleEnd, [this](const proto::NotifyMatchWeeklyHoleEnd& notify) {
        if (notify.hole() != LG::Match().Hole()) return;
        LogWeeklyHoleEnd(notify);
        ContinueAfterPush();
    });
    listening_.Add(Events::OnNotifyMatchWeeklyEnd, [this](const proto::NotifyMatchWeeklyEnd& notify) {
        LogWeeklyMatchEnd(notify);
        ContinueAfterPush();
    });
    listening_.Add(Events::OnNotifyMatchBirdieEnd, [this](const proto::NotifyMatchBirdieEnd& notify) {
        if (notify.hole() != LG::Match().Hole()) return;
        LogBirdieChallenge(notify);
        ContinueAfterPush();
    });
    listening_.Add(Events::OnNotifyConquestCourseEnd, [this](const proto::NotifyConquestCourseEnd& notify) {
        if (notify.hole() == LG::Match().Hole()) ContinueAfterPush();
    });
}

void SoloHoles::ContinueAfterPush() {
    if (showing_ && !screen->IsPlayingShootAnim()) HandleNextPlay(false);
}

bool SoloHoles::HandleNextPlay(bool) {
    switch (GetNextSoloGameStep(LG::Match(), showing_->areScoresShown)) {
        case SoloGameStep::Play: return false;
        case SoloGameStep::WeeklyEnd: HideWeeklyScores(); [[fallthrough]];
        case SoloGameStep::ConquestEnd:
        case SoloGameStep::BirdieEnd: ShowSoloGameEnd(); break;
        case SoloGameStep::WeeklyScores: ShowWeeklyScores(); break;
        case SoloGameStep::WeeklyHole: LoadNextWeeklyHole(); break;
    }
    return true;
}

void SoloHoles::ShowSoloGameEnd() {
    if (std::exchange(showing_->isEndShown, true)) return;
    screen->shotControls->StopIdleTime();
    screen->turnClock->ClearCountDownAnim();
    ShowGameEnd();
}

// ── from one weekly hole to the next ──

void SoloHoles::ShowWeeklyScores() {
    if (showing_->isLoadingNextWeeklyHole) return;
    showing_->areScoresShown = true;
    UIController::Instance().ShowPanel<LGWeeklyMatchMidUI>(
        std::make_shared<LGWeeklyMatchMidUIProperties>(LG::Match().notifyMatchWeeklyHoleEnd));
    weeklyScores_ = UIController::Instance().Frame()->GetPanel("LGWeeklyMatchMidUI");
    weeklyScoresSeq_.Kill();
    weeklyScoresSeq_ = Tweens::NewSequence(this);
    weeklyScoresSeq_.InsertCall(kNextHoleDelaySeconds, [this] { LoadNextWeeklyHole(); });
    weeklyScoresSeq_.InsertCall(LGWeeklyMatchMidUIProperties::kScorecardSeconds, [this] { PlayWeeklyScoresFadeOut(); });
}

void SoloHoles::PlayWeeklyScoresFadeOut() {
    if (!weeklyScores_) return;
    weeklyScoresFade_.Kill();
    weeklyScoresFade_ = Motion::Alpha(Group::Of(weeklyScores_->GetNode()), 0, kScoresFadeSeconds).OnComplete([this] {
        HideWeeklyScores();
    });
}

void SoloHoles::HideWeeklyScores() {
    weeklyScoresSeq_.Kill();
    weeklyScoresFade_.Kill();
    if (!weeklyScores_) return;
    UIController::Instance().HidePanel<LGWeeklyMatchMidUI>();
    Group::Of(weeklyScores_->GetNode())->alpha = 1;
    weeklyScores_ = nullptr;
}

void SoloHoles::LoadNextWeeklyHole() {
    if (std::exchange(showing_->isLoadingNextWeeklyHole, true)) return;
    screen->PlayShowWaitPanelAnim();
    const auto onReply = [this, vsId = LG::Match().VsId(), oldHole = LG::Match().Hole()](proto::RetCode code,
                                                                                         const auto& reply) {
        // A late reply: the player has left, and may be in another game by now.
        if (!showing_ || !LG::Match().IsWeekly() || LG::Match().VsId() != vsId) return;
        showing_->isLoadingNextWeeklyHole = showing_->areScoresShown = false;
        if (LG::Match().notifyMatchWeeklyEnd) {
            HandleNextPlay(false);
        } else if (code == proto::RetCode::SUCCESS && reply->has_info()) {
            OnNextWeeklyHole(oldHole, {reply, reply->mutable_info()});
        } else {
            FinishWeekly();
        }
    };
    LG::Network().SendMatchWeeklyGameInfo({this, onReply});
}

void SoloHoles::OnNextWeeklyHole(int oldHole, std::shared_ptr<proto::MatchWeeklyGameInfoData> info) {
    const int hole = info->hole();
    LG::Match().matchWeeklyGameInfoData = std::move(info);
    auto& holeEnd = LG::Match().notifyMatchWeeklyHoleEnd;
    if (holeEnd && holeEnd->hole() == oldHole) holeEnd = nullptr;
    const bool isIn = LG::Match().GetMyLastGroundType(false) == static_cast<int>(ConfPvpGroundTypeEnum::HOLE);
    hole != oldHole || !isIn ? screen->OpenHole() : FinishWeekly();
}

// The server has sent no further hole: go back to the screen where the round began.
void SoloHoles::FinishWeekly() {
    UIController::Instance().HidePanel<LGFightUI>();
    WeeklySeason::Refresh([] { UIController::Instance().ShowPanel<LGWeeklyMatchUI>(); }, true);
}

// ── reports ──

void SoloHoles::BeforeStrike(int clubId) {
    if (!LG::Match().IsBirdie() || std::ranges::count(showing_->clubIds, clubId)) return;
    showing_->clubIds.push_back(clubId);
    showing_->clubLevels.push_back(PlayerRecords::GetClubStar(LG::Data().UpdateListData(), clubId));
}

void SoloHoles::LogWeeklyHoleEnd(const proto::NotifyMatchWeeklyHoleEnd& notify) {
    const int hole = notify.hole();
    if (!showing_ || showing_->weeklyLogTime == 0 || hole < 1 || hole > 2) return;
    auto& maps = showing_->weeklyLogMaps;
    if (maps[hole - 1] != 0) return;
    maps[hole - 1] = MapNumberForLog(notify.courseid(), hole);
    ReportLogManager::LogPvpTourWeeklyEnd(showing_->weeklyLogTime, maps[0], hole == 2 ? maps[1] : 0, 0, 0);
}

void SoloHoles::LogWeeklyMatchEnd(const proto::NotifyMatchWeeklyEnd& notify) {
    if (!showing_ || showing_->weeklyLogTime == 0 || std::exchange(showing_->isWeeklyEndLogged, true)) return;
    const auto& maps = showing_->weeklyLogMaps;
    ReportLogManager::LogPvpTourWeeklyEnd(showing_->weeklyLogTime, maps[0], maps[1],
                                          MapNumberForLog(notify.courseid(), 3), notify.rank());
}

void SoloHoles::LogBirdieChallenge(const proto::NotifyMatchBirdieEnd& notify) {
    if (!showing_ || std::exchange(showing_->isBirdieLogged, true)) return;
    const auto& game = LG::Match().matchBirdieGameInfoData;
    ReportLogManager::LogBirdieChallenge(notify.courseid(), notify.hole(), notify.ispass(), game ? game->ballid() : 0,
                                         showing_->clubIds, showing_->clubLevels);
}
