/*
 * Carries a solo game on from a finished hole to whatever follows it. Pushes from the server are
 * logged where needed and then lead to TryContinueGame, which lets GetNextSoloGameStep choose
 * between play, a result, the weekly scorecard and the next weekly hole. The scorecard starts
 * timers that request the next hole and then fade the card out; the reply opens that hole or ends
 * the round. shownGame_ holds the flags that keep these steps from running twice, and must be set
 * before TryContinueGame is called.
 */
#include "league/play/screens/SoloHoles.h"

#include <proto/proto_conquest_course.pb.h>
#include <proto/proto_match_birdie.pb.h>
#include <proto/proto_match_weekly.pb.h>

#include <algorithm>
#include <charconv>

#include "core/ActionManager.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfigManger.h"
#include "engine/canvas/Motion.h"
#include "league/LG.h"
#include "league/WeeklySeason.h"
#include "league/play/screens/LGFightUI.h"
#include "league/screens/GameResults.h"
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
    // from_chars reads the leading digits and leaves `map` untouched if there are none, so a
    // missing row and an id without a number both give 0.
    if (row) std::from_chars(row->MapId.data(), row->MapId.data() + row->MapId.size(), map);
    return map;
}
}  // namespace

void SoloHoles::OnHoleOpened() {
    if (shownGame_) return;  // a weekly round goes on with its next hole
    shownGame_.emplace();
    if (!LG::Match().IsWeekly()) return;
    // A start time other than 0 also marks the round as weekly for LogWeeklyHoleEnd and
    // LogWeeklyMatchEnd, which log nothing without it.
    shownGame_->weeklyStartTime = TimeUtils::GetNowUtcTameStamp();
    ReportLogManager::LogPvpTourWeeklyBegin(shownGame_->weeklyStartTime);
}

void SoloHoles::OnHiding() {
    // Must come before the reset: it stops the scorecard's timers, whose callback
    // LoadNextWeeklyHole uses shownGame_ unchecked.
    HideWeeklyScores();
    shownGame_.reset();
}

void SoloHoles::OnEnable() {
    using Events = ActionManager::LGMatch;
    listeners_.Add(Events::OnNotifyMatchWeeklyHoleEnd, [this](const proto::NotifyMatchWeeklyHoleEnd& notify) {
        if (notify.hole() != LG::Match().Hole()) return;
        LogWeeklyHoleEnd(notify);
        ContinueGameAfterPush();
    });
    listeners_.Add(Events::OnNotifyMatchWeeklyEnd, [this](const proto::NotifyMatchWeeklyEnd& notify) {
        LogWeeklyMatchEnd(notify);
        ContinueGameAfterPush();
    });
    listeners_.Add(Events::OnNotifyMatchBirdieEnd, [this](const proto::NotifyMatchBirdieEnd& notify) {
        if (notify.hole() != LG::Match().Hole()) return;
        LogBirdieChallenge(notify);
        ContinueGameAfterPush();
    });
    listeners_.Add(Events::OnNotifyConquestCourseEnd, [this](const proto::NotifyConquestCourseEnd& notify) {
        if (notify.hole() == LG::Match().Hole()) ContinueGameAfterPush();
    });
}

void SoloHoles::ContinueGameAfterPush() {
    if (shownGame_ && !screen->IsPlayingShootAnim()) TryContinueGame(false);
}

// Returns false if the current hole is still to be played, and true if this part has taken over
// with a result, the scorecard or a request for the next hole.
bool SoloHoles::TryContinueGame(bool) {
    switch (GetNextSoloGameStep(LG::Match(), shownGame_->areScoresShown)) {
        case SoloGameStep::Play: return false;
        case SoloGameStep::WeeklyEnd: HideWeeklyScores(); [[fallthrough]];
        case SoloGameStep::ConquestEnd:
        case SoloGameStep::BirdieEnd: ShowSoloGameEnd(); break;
        case SoloGameStep::WeeklyScores: ShowWeeklyScores(); break;
        case SoloGameStep::NextWeeklyHole: LoadNextWeeklyHole(); break;
    }
    return true;
}

void SoloHoles::ShowSoloGameEnd() {
    if (std::exchange(shownGame_->isEndShown, true)) return;
    screen->shotControls->StopIdleTime();
    screen->turnClock->ClearCountDownAnim();
    ShowGameResult();
}

// ── from one weekly hole to the next ──

void SoloHoles::ShowWeeklyScores() {
    // While a request is under way, its reply decides what follows, so the scorecard isn't opened
    // over it again.
    if (shownGame_->isLoadingNextWeeklyHole) return;
    shownGame_->areScoresShown = true;
    UIController::Instance().ShowPanel<LGWeeklyMatchMidUI>(
        std::make_shared<LGWeeklyMatchMidUIProperties>(LG::Match().notifyMatchWeeklyHoleEnd));
    weeklyScores_ = UIController::Instance().Frame()->GetPanel("LGWeeklyMatchMidUI");
    weeklyScoresSeq_.Kill();
    weeklyScoresSeq_ = Tweens::NewSequence(this);
    // Both times count from the opening of the scorecard: the next hole is requested after 2 s,
    // the fade starts after 3 s and the card is gone after 3.5 s. The hole can thus load while the
    // card still covers it.
    weeklyScoresSeq_.InsertCallback(kNextHoleDelaySeconds, [this] { LoadNextWeeklyHole(); });
    weeklyScoresSeq_.InsertCallback(LGWeeklyMatchMidUIProperties::kScorecardSeconds,
                                    [this] { PlayWeeklyScoresFadeOut(); });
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
    // The fade leaves the alpha at 0, or in between if it was cut short. Without this, the same
    // panel would stay invisible if it were shown again.
    Group::Of(weeklyScores_->GetNode())->alpha = 1;
    weeklyScores_ = nullptr;
}

void SoloHoles::LoadNextWeeklyHole() {
    // Lets one request run at a time, whether the timer or TryContinueGame asks for it.
    if (std::exchange(shownGame_->isLoadingNextWeeklyHole, true)) return;
    screen->PlayShowWaitPanelAnim();
    // The ids are copied now because LG::Match() may describe another game or hole when the reply
    // arrives.
    const auto onReply = [this, vsId = LG::Match().VsId(), oldHole = LG::Match().Hole()](proto::RetCode code,
                                                                                         const auto& reply) {
        // A late reply: the player has left, and may be in another game by now.
        if (!shownGame_ || !LG::Match().IsWeekly() || LG::Match().VsId() != vsId) return;
        // Cleared before the branches, since TryContinueGame passes areScoresShown on to choose
        // the step. The flag concerns the hole that has ended; the card itself may still be
        // visible until its own timer hides it.
        shownGame_->isLoadingNextWeeklyHole = shownGame_->areScoresShown = false;
        // If the end of the round was pushed during the wait, it takes precedence over the reply.
        if (LG::Match().notifyMatchWeeklyEnd) {
            TryContinueGame(false);
        } else if (code == proto::RetCode::SUCCESS && reply->has_info()) {
            // The pointer to the info shares ownership of the whole reply, which therefore stays
            // alive as long as the info is in use.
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
    // Drops the end of the old hole, which has been dealt with, but keeps a push that already
    // belongs to another hole.
    if (holeEnd && holeEnd->hole() == oldHole) holeEnd = nullptr;
    const bool isHoledOut = LG::Match().GetMyLastGroundType(false) == static_cast<int>(ConfPvpGroundTypeEnum::HOLE);
    // After hole 2, a reply with hole 3 opens it. A reply with hole 2 again opens it if the ball
    // isn't in the hole yet, and otherwise ends the round, as there is nothing left to play.
    hole != oldHole || !isHoledOut ? screen->OpenHole() : FinishWeekly();
}

// The server has sent no further hole: go back to the screen where the round began.
void SoloHoles::FinishWeekly() {
    UIController::Instance().HidePanel<LGFightUI>();
    WeeklySeason::Refresh([] { UIController::Instance().ShowPanel<LGWeeklyMatchUI>(); }, true);
}

// ── reports ──

void SoloHoles::BeforeStrike(ConfPvpClubEnum club) {
    const int clubId = static_cast<int>(club);
    // Both lists grow together, so equal indexes belong to the same club. The level is the one at
    // the club's first stroke.
    if (!LG::Match().IsBirdie() || std::ranges::count(shownGame_->clubIds, clubId)) return;
    shownGame_->clubIds.push_back(clubId);
    shownGame_->clubLevels.push_back(PlayerRecords::GetClubStar(LG::Data().UpdateListData(), clubId));
}

void SoloHoles::LogWeeklyHoleEnd(const proto::NotifyMatchWeeklyHoleEnd& notify) {
    const int hole = notify.hole();
    // Holes 1 and 2 have a place in the array; the map of hole 3 is logged with the end of the
    // round.
    if (!shownGame_ || shownGame_->weeklyStartTime == 0 || hole < 1 || hole > 2) return;
    auto& mapNumbers = shownGame_->weeklyMapNumbers;
    // A number other than 0 shows that this hole has been logged already.
    if (mapNumbers[hole - 1] != 0) return;
    mapNumbers[hole - 1] = MapNumberForLog(notify.courseid(), hole);
    ReportLogManager::LogPvpTourWeeklyEnd(shownGame_->weeklyStartTime, mapNumbers[0], hole == 2 ? mapNumbers[1] : 0, 0,
                                          0);
}

void SoloHoles::LogWeeklyMatchEnd(const proto::NotifyMatchWeeklyEnd& notify) {
    // The flag is tested last, so that it is set only when the report is really sent.
    if (!shownGame_ || shownGame_->weeklyStartTime == 0 || std::exchange(shownGame_->isWeeklyEndLogged, true)) return;
    const auto& mapNumbers = shownGame_->weeklyMapNumbers;
    ReportLogManager::LogPvpTourWeeklyEnd(shownGame_->weeklyStartTime, mapNumbers[0], mapNumbers[1],
                                          MapNumberForLog(notify.courseid(), 3), notify.rank());
}

void SoloHoles::LogBirdieChallenge(const proto::NotifyMatchBirdieEnd& notify) {
    if (!shownGame_ || std::exchange(shownGame_->isBirdieLogged, true)) return;
    const auto& game = LG::Match().matchBirdieGameInfoData;
    ReportLogManager::LogBirdieChallenge(notify.courseid(), notify.hole(), notify.ispass(), game ? game->ballid() : 0,
                                         shownGame_->clubIds, shownGame_->clubLevels);
}
