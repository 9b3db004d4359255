/*
 * Runs a round of the green challenge on its screen. Open loads the game held by LG::Match() into
 * a session and a scene. From then on OnFrame drives the states: it prepares strokes, predicts the
 * path, starts automatic putts and asks the server again when the game may be out of date. The
 * result is shown only once LG::Match() reports the end. Close raises viewVersion_, and replies
 * that carry an older version are ignored.
 */
#include "league/green/screens/GreenChallengeController.h"

#include <proto/proto_match_green.pb.h>

#include <algorithm>
#include <cmath>

#include "core/ActionManager.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfigManger.h"
#include "engine/base/Application.h"
#include "engine/base/Clock.h"
#include "league/LG.h"
#include "league/green/GreenScore.h"
#include "ui/common/UIUtil.h"

using enum GreenState;

namespace {
constexpr double kPredictionIntervalSeconds = 0.033, kSyncRetrySeconds = 5, kPollSeconds = 2;
constexpr double kExitButtonDelaySeconds = 30;  // seconds of waiting after which the exit button appears
constexpr float MaximumAimAngle = GreenChallengeDragInput::MaximumAimAngle;
constexpr float kInitialPreviewPull = 0.3f;  // the path of this pull is shown before the player pulls
constexpr Color kGold{1, 0.78f, 0.32f, 1}, kWarning{1, 0.37f, 0.25f, 1};

// Either of these blocks a new synchronization and a restart.
bool IsBusy() { return LG::Match().GreenRequestPending() || LG::Match().GreenStrikePending(); }
bool IsWaitingState(GreenState state) { return state == WaitingForEnd || state == Synchronizing; }
template <class... Args>
std::string Local(const std::string& key, Args... args) {
    return Utility::SafeFormat(UIUtil::Local("cs_green_challenge_" + key), args...);
}
}  // namespace

void GreenChallengeController::EnterState(GreenState state) {
    // Polling switches between the two waiting states. The time is kept across these switches, or
    // the exit button's delay would start over with each poll.
    if (IsWaitingState(state) && !IsWaitingState(state_)) waitingSince_ = Clock::SecondsSinceStart();
    state_ = state;
}

// ── opening ──

void GreenChallengeController::Open(bool openingLocked) {
    // Also makes replies that the previous round is still waiting for invalid.
    Close();
    openingLocked_ = openingLocked;
    const bool isLoaded = RunAndLogErrors("GreenChallengeController , Open", [this] { LoadRound(); });
    if (isLoaded) return RefreshHud(true);
    // Loading may have failed halfway, so what it set up is released again.
    Close();
    // Close leaves the state at Closing, in which the exit button does nothing. A waiting state
    // makes it work.
    EnterState(WaitingForEnd);
    exitButton->GetNode()->SetActive(true);
    ShowStatus("load_error");
}

// Throws if the game, the course or the equipment is missing; Open turns that into an error
// message. The stored game must belong to the current player.
void GreenChallengeController::LoadRound() {
    ownerUid_ = LG::MyUid();
    nextSyncAt_ = 0;
    game_ = LG::Match().matchGreenGameInfoData;
    if (!game_ || !game_->has_role1() || game_->role1().uid() != ownerUid_)
        throw std::runtime_error("No active green match.");
    const auto& courses = ConfTable<ConfPvpGreenCourseMap>().GetList();
    const auto row = std::ranges::find(courses, game_->courseid(), &ConfPvpGreenCourseMap::CourseId);
    if (row == courses.end()) throw std::runtime_error("Green course configuration not found.");
    const auto* const map = LG::Match().GetMapInfo(row->MapId);
    if (!map) throw std::runtime_error("Green map not found: " + row->MapId);
    const int guideId = static_cast<int>(ConfPvpGoodsEnum::PUTTER_GUIDE);
    guide_.emplace(PlayerRecords::GetGoodsCount(LG::Data().UpdateListData(), guideId), game_->useputterguide());
    const ConfPvpGoods* const goods = ConfTable<ConfPvpGoods>().GetByID(guideId);
    guideBonusPercent_ = goods ? goods->Param1 : 0;

    auto session = std::make_unique<GreenChallengeSession>(*map, &*row);
    courseMap_ = &*row;
    session_ = std::move(session);
    session_->SetFullPowerSpeed(fullPowerSpeed);
    ConfigureEquipment();
    session_->Restore(game_->has_report1() ? &game_->report1() : nullptr);
    roundEndTime_ = game_->hitendtime();

    sceneImage->Initialize(session_.get());
    ApplyTrajectoryStyle();
    // The slider is set without its event, so the density is applied by hand: 0.6 gives a spacing
    // of 1.5.
    gridDensitySlider->SetSilently(0.6f);
    ChangeGridDensity(gridDensitySlider->value);
    exitButton->GetNode()->SetActive(false);
    resultRestartButton->interactable = true;
    RefreshPutterGuide();
    dragPower_ = aimDegrees_ = 0;
    RefreshPullTexts();

    // PrepareStroke does nothing in other states, so this comes first. The checks below go from
    // final to open: an ended match, a game that may be outdated, a time that has run out, and
    // only then a stroke.
    EnterState(Aiming);
    if (LG::Match().IsGreenEnded()) {
        FinishFromServer();
    } else if (LG::Match().GreenNeedsSync() || LG::Match().GreenStrikePending() || !LG::Match().IsGreenConnected()) {
        needsResync_ = true;  // the stored game may be out of date, for example during a login that resumes it
    } else if (Remaining() <= 0) {
        WaitForEnd();
    } else {
        PrepareStroke();
    }
}

int GreenChallengeController::ConfigureEquipment() {
    const ConfPvpClub* const putter = OwnedPutter();
    if (!putter) throw std::runtime_error("No owned putter.");
    const int star = PlayerRecords::GetClubStar(LG::Data().UpdateListData(), putter->Id);
    // The key joins putter and star: putter 12 with 3 stars is row 1203.
    const auto* const attributes = ConfTable<ConfPvpClubAttribute>().GetByID(putter->Id * 100 + star);
    const auto* const ball = ConfTable<ConfPvpBall>().GetByID(ConfPvpConst::NORMAL_BALL_ID);
    if (!attributes || !ball) throw std::runtime_error("Missing green equipment configuration.");
    session_->ConfigureClub(*putter, *attributes, *ball);
    session_->ConfigurePutterGuide(IsPutterGuideActive(), guideBonusPercent_);
    return putter->Id;
}

// May be called at any time, even before anything was opened or after a load that failed.
void GreenChallengeController::Close() {
    EnterState(Closing);
    openingLocked_ = needsResync_ = pendingPreview_ = autoPuttPending_ = false;
    ++viewVersion_;
    StopAllCoroutines();
    if (shotAudio) shotAudio->StopSounds();
    if (dragInput) dragInput->ResetGesture();
    // The scene was given a plain pointer to the session, so it has to let go before the session
    // is destroyed.
    if (sceneImage) sceneImage->Release();
    session_ = nullptr;
    game_ = nullptr;
    courseMap_ = nullptr;
    guide_.reset();
}

// Only asks to be closed and leaves the session in place. The state makes a second call do
// nothing, so the event is raised once.
void GreenChallengeController::Exit() {
    if (state_ == Closing) return;
    EnterState(Closing);
    autoPuttPending_ = false;
    StopAllCoroutines();
    CloseRequested.Raise();
}

void GreenChallengeController::Restart() {
    if (state_ != Finished || IsBusy()) return;
    const int ticket = static_cast<int>(ConfPvpGoodsEnum::MATCH_GREEN_TICKETS);
    if (PlayerRecords::GetGoodsCount(LG::Data().UpdateListData(), ticket) < 1)
        return UIUtil::ShowTip(Local("no_ticket"));
    // Prevents a second request while this one is pending; the reply enables the button again.
    resultRestartButton->interactable = false;
    // The controller may be destroyed or show another round by the time the reply arrives; in both
    // cases it is dropped.
    LG::Match().StartGreenMatch(
        [self = Ref<GreenChallengeController>(this), version = viewVersion_](proto::RetCode code, const auto& game) {
            if (!self || version != self->viewVersion_) return;
            self->resultRestartButton->interactable = true;
            if (code == proto::SUCCESS && game) return self->Open(false);
            UIUtil::ShowTip(UIUtil::Local("cs_green_enter_network_error"));
        });
}

void GreenChallengeController::BindEvents() {
    // Binding twice would otherwise run each listener twice.
    UnbindEvents();
    for (Button* const button : {exitButton.Get(), resultRestartButton.Get()}) {
        listeners_.Add(button->onClick, [this] {
            if (state_ == Closing) return;
            UIUtil::PlayClick();
            Exit();
        });
    }
    listeners_.Add(trajectoryStyleButton->onClick, [this] {
        UIUtil::PlayClick();
        groundGlow_ = !groundGlow_;
        ApplyTrajectoryStyle();
    });
    listeners_.Add(gridDensitySlider->onChange, [this](float value) { ChangeGridDensity(value); });
    listeners_.Add(ActionManager::LGMatch::OnNotifyMatchGreenEnd, [this](const auto& notify) { OnMatchEnd(notify); });
    // After the game was in the background, read it from the server again, because something may have been missed.
    listeners_.Add(Application::OnFocusChanged(), [this](bool focused) {
        if (focused && session_ && state_ != Finished) needsResync_ = true;
    });
}

void GreenChallengeController::UnbindEvents() { listeners_.Clear(); }

// ── what is allowed now ──

float GreenChallengeController::Remaining() const {
    return GreenChallengeSession::GetRemainingSeconds(roundEndTime_, LG::Time().ServerTimeEx());
}

// The condition for everything that leads to a stroke. The methods ask again each time, because
// the connection, the time and the match can change between two frames.
bool GreenChallengeController::CanAim() const {
    return !openingLocked_ && state_ == Aiming && Remaining() > 0 && !LG::Match().GreenNeedsSync() &&
           !LG::Match().GreenStrikePending() && !LG::Match().IsGreenEnded() && LG::Match().IsGreenConnected();
}

bool GreenChallengeController::CanClickPutterGuide() const {
    return CanDrag() && !needsResync_ && !LG::Match().GreenRequestPending() && guide_ && !guide_->IsActive();
}

bool GreenChallengeController::TryUsePutterGuide() {
    // TryActivate changes the guide, so it is only reached when a click is allowed.
    if (!CanClickPutterGuide() || !guide_->TryActivate()) return false;
    RefreshPutterGuide();
    return true;
}

void GreenChallengeController::RefreshPutterGuide() {
    if (!session_) return;
    session_->ConfigurePutterGuide(IsPutterGuideActive(), guideBonusPercent_);
    previewButtonText->text = Local("guide_percent", session_->GuideFraction() * 100);
    // The guide changes how much of the path is visible, so the path is drawn again.
    pendingPreview_ = CanDrag();
}

// Counts the stroke for the guide first, then passes the new state on to the session and the
// button.
void GreenChallengeController::CompleteGuideStroke() {
    if (guide_) guide_->CompleteStroke();
    RefreshPutterGuide();
}

void GreenChallengeController::SetOpeningLocked(bool locked) {
    // Repeating the same value must not reset a pull that is in progress.
    if (locked == openingLocked_) return;
    openingLocked_ = locked;
    pendingPreview_ = autoPuttPending_ = false;
    dragPower_ = aimDegrees_ = 0;
    if (!session_) return;
    sceneImage->HidePreview();
    // In other states nothing is prepared here; that happens when the state returns to Aiming.
    if (!locked && state_ == Aiming) PrepareStroke();
}

void GreenChallengeController::SetFullPowerSpeed(double speed) {
    if (!session_ || !CanAim()) return;
    session_->SetFullPowerSpeed(speed);
    fullPowerSpeed = static_cast<float>(speed);
    // The same pull now means another speed, so the gesture ends and the preview starts again from
    // zero.
    dragInput->ResetGesture();
    CancelDrag();
}

// ── each frame ──

void GreenChallengeController::OnFrame() {
    // Stands before the early returns, so that a player who waits without a connection can leave
    // too.
    if (exitButton && IsWaitingState(state_) && Clock::SecondsSinceStart() - waitingSince_ >= kExitButtonDelaySeconds)
        exitButton->GetNode()->SetActive(true);
    if (!session_ || state_ == Finished || state_ == Closing) return;
    if (!LG::Match().IsGreenConnected()) {
        // Stays set until the connection is back, and then leads to a synchronization. Until then
        // the rest of the frame is skipped.
        needsResync_ = true;
        ShowStatus("syncing");
        return RefreshHud(false);
    }
    // The round belongs to the account that opened it.
    if (LG::MyUid() != ownerUid_) return Exit();
    const double now = Clock::SecondsSinceStart();
    const bool canSynchronize = !IsBusy() && now >= nextSyncAt_;
    // A reply that was lost with its connection never arrives, so the request is repeated.
    if (canSynchronize && (needsResync_ || (IsWaitingState(state_) && !LG::Match().IsGreenEnded()))) Synchronize();
    // A stroke that is already under way is not interrupted when the time runs out.
    if ((state_ == Aiming || state_ == CameraMoving) && Remaining() <= 0) WaitForEnd();
    if (state_ == Aiming && autoPuttPending_ && CanAim()) RunAutoPutt();
    if (state_ == CameraMoving && !sceneImage->CameraMoving()) {
        EnterState(Aiming);
        PrepareStroke();
    }
    PredictPath();
    RefreshHud(false);
}

void GreenChallengeController::PredictPath() {
    secondsSincePrediction_ += Clock::UnscaledDeltaTime();
    // Limits the simulation to about 30 paths per second. The request stays pending until then,
    // and the path uses the newest power and angle.
    if (!pendingPreview_ || secondsSincePrediction_ < kPredictionIntervalSeconds || !CanDrag()) return;
    secondsSincePrediction_ = 0;
    pendingPreview_ = false;
    previewShot_ =
        session_->Predict(dragPower_ == 0 ? kInitialPreviewPull : dragPower_, aimDegrees_, std::move(previewShot_));
    sceneImage->DrawPreviewFraction(previewShot_, session_->GuideFraction(), dragPower_ > minimumDrag);
}

// ── aiming ──

void GreenChallengeController::PrepareStroke() {
    if (!CanAim()) return;
    sceneImage->HidePreview();
    pendingPreview_ = false;
    autoPuttPending_ = NearHole();
    autoPuttReadyAt_ = Clock::SecondsSinceStart() + AutoPuttDelaySeconds;
    dragPower_ = aimDegrees_ = 0;
    RefreshPullTexts();
    if (!NearHole()) {
        sceneImage->ShowGridForStroke(session_->Position(), false);
        return Preview(0, 0);
    }
    sceneImage->HideGrid(true);
    sceneImage->PosePutter(session_->Position(), 0, 0);
    sceneImage->ShowAutoPuttHint(session_->AutomaticShot());
    ShowCountdown();
}

void GreenChallengeController::Preview(float amount, float degrees) {
    if (!CanDrag()) return;
    dragPower_ = std::clamp(amount, 0.f, 1.f);
    aimDegrees_ = std::clamp(degrees, -MaximumAimAngle, MaximumAimAngle);
    const bool tooShort = dragPower_ <= minimumDrag;
    if (tooShort) sceneImage->SetHoleHintVisible(false);
    // Read before PreviewPull changes it. Going from 3 to 5 lit cells, or back, plays 2 clicks.
    const int previousLitCells = sceneImage->PullVisual().LitCells();
    sceneImage->PreviewPull(dragPower_, aimDegrees_, tooShort);
    shotAudio->PlayPowerSteps(std::abs(sceneImage->PullVisual().LitCells() - previousLitCells));
    RefreshPullTexts();
    pendingPreview_ = true;
}

void GreenChallengeController::RefreshPullTexts() {
    for (Text* const text : {powerText.Get(), angleText.Get()}) text->GetNode()->SetActive(!NearHole());
    powerText->text = Local("power", dragPower_ * 100);
    angleText->text = Local("angle", aimDegrees_);
    // Exactly minimumDrag still counts as too short, as it does in Release.
    ShowStatus(dragPower_ > minimumDrag ? "release" : dragPower_ > 0 ? "short_drag" : "drag_hint");
}

void GreenChallengeController::CancelDrag() {
    if (!session_) return;
    // The pull disappears even when aiming is no longer allowed; only the new preview depends on
    // that.
    sceneImage->HidePull();
    if (CanAim()) Preview(0, 0);
}

void GreenChallengeController::Release(float amount, float degrees) {
    if (!CanDrag()) return;
    // A pull that is too short costs no stroke and returns to the start.
    if (amount <= minimumDrag) return Preview(0, 0);
    Submit(amount, std::clamp(degrees, -MaximumAimAngle, MaximumAimAngle), false);
}

void GreenChallengeController::RunAutoPutt() {
    const double now = Clock::SecondsSinceStart();
    // Restarts the delay while the camera moves, so the full countdown runs with a still view.
    if (sceneImage->CameraMoving()) autoPuttReadyAt_ = now + AutoPuttDelaySeconds;
    ShowCountdown();
    if (now >= autoPuttReadyAt_) Submit(0, 0, true);
}

void GreenChallengeController::ShowCountdown() {
    const double remainingSeconds = std::max(0.0, autoPuttReadyAt_ - Clock::SecondsSinceStart());
    // Rounded up: with 0.4 seconds left it shows 1, and 0 only when the putt is due.
    statusText->text = Local("auto_countdown", static_cast<int>(std::ceil(remainingSeconds)));
}

// ── results from the server ──

void GreenChallengeController::StopStrokeAnimation() {
    // This also clears needsResync_, so a caller that needs another synchronization has to set it
    // afterwards.
    needsResync_ = pendingPreview_ = autoPuttPending_ = false;
    StopAllCoroutines();
    sceneImage->HidePreview();
    sceneImage->StopBallTrail(false);
    sceneImage->ClearBallLift();
}

void GreenChallengeController::Synchronize() {
    // Leaves Aiming first, so that no stroke can begin while the request is on its way.
    EnterState(Synchronizing);
    StopStrokeAnimation();
    shotAudio->StopSounds();
    ShowStatus("syncing");
    // If no reply comes, OnFrame asks again after this time.
    nextSyncAt_ = Clock::SecondsSinceStart() + kSyncRetrySeconds;
    LG::Match().RefreshGreenMatch(
        [self = Ref<GreenChallengeController>(this), version = viewVersion_](proto::RetCode code, const auto& game) {
            // The match may have finished before the reply arrived; its result must stay on the
            // screen.
            if (self && version == self->viewVersion_ && self->state_ != Finished)
                self->OnSynchronized(game ? code : proto::FAIL);
        });
}

// The order matters. A known end counts even if the request failed, a missing game closes the
// screen, and a failure is retried. Only then is the game compared with the one on the screen.
void GreenChallengeController::OnSynchronized(proto::RetCode code) {
    if (LG::Match().IsGreenEnded()) return FinishFromServer();
    const auto& game = LG::Match().matchGreenGameInfoData;
    if (!game) {
        UIUtil::ShowTip(Local("no_active"));
        return Exit();
    }
    if (code != proto::SUCCESS) {
        needsResync_ = true;
        statusText->text = UIUtil::Local("cs_green_enter_network_error");
        return;
    }
    // Another match needs its own course and session, so everything is loaded again. The lock is
    // passed on because Close clears it.
    if (game->vsid() != game_->vsid()) return Open(openingLocked_);
    game_ = game;
    roundEndTime_ = game->hitendtime();
    // Without a report, protobuf returns an empty one, which gives 0 strikes.
    guide_->Synchronize(game->report1().strikes_size(), game->useputterguide());
    session_->Restore(game->has_report1() ? &game->report1() : nullptr);
    RefreshPutterGuide();
    // The ball may have been stopped in the middle of a roll, so its look and trail start afresh
    // at the restored position.
    sceneImage->ResetBallAppearance();
    sceneImage->BeginTrail();
    sceneImage->FrameBall(session_->Position(), true);
    // An end time of 0 is treated like a time that has run out.
    if (Remaining() <= 0 || game->hitendtime() == 0) {
        WaitForEnd();
    } else {
        EnterState(Aiming);
        PrepareStroke();
    }
    RefreshHud(true);
}

// The client does not decide the result itself; from here OnFrame polls until LG::Match() knows
// the end.
void GreenChallengeController::WaitForEnd() {
    EnterState(WaitingForEnd);
    pendingPreview_ = autoPuttPending_ = false;
    sceneImage->HidePreview();
    nextSyncAt_ = Clock::SecondsSinceStart() + kPollSeconds;
    ShowStatus("waiting_result");
}

void GreenChallengeController::OnMatchEnd(const proto::NotifyMatchGreenEnd& notify) {
    // Ignores other matches and an end that arrives twice.
    if (!game_ || notify.vsid() != game_->vsid() || state_ == Finished || state_ == Closing) return;
    const bool isStroke =
        state_ == WaitingForStrike || state_ == Striking || state_ == Rolling || state_ == Celebrating;
    // Only a ranked end waits for the ball. A timeout, with rank 0, ends the round at once, even
    // during a roll.
    if (notify.rank() >= 1 && isStroke) return;  // the ball is still on its way into the cup
    FinishFromServer();
}

void GreenChallengeController::FinishFromServer() {
    // Callers may try at any time; without an end nothing changes.
    if (!LG::Match().IsGreenEnded()) return;
    EnterState(Finished);
    CompleteGuideStroke();
    // Has to follow CompleteGuideStroke, which can request a new preview; this call cancels it.
    StopStrokeAnimation();
    // Stops only the roll, so the sound of the cup can finish on the other channel.
    shotAudio->StopRolling();
    sceneImage->HideGrid(false);
    const proto::NotifyMatchGreenEnd& end = *LG::Match().notifyMatchGreenEnd;
    int strokes = 0;
    // The end lists several counts: 2 and 3 make 5 strokes.
    for (const int count : end.strokes()) strokes += count;
    const bool isHoledOut = end.rank() > 0;
    resultTitle->text = Local(isHoledOut ? "in_hole" : "timeout");
    resultDetail->text = isHoledOut ? Local("result_rank", strokes, end.duration(), end.rank(), end.rankchange())
                                    : Local("result_timeout", strokes);
    ShowStatus(isHoledOut ? "complete" : "timeout");
    RefreshHud(true);
    // Must follow RefreshHud, which writes the session's own count; the server's total replaces
    // it.
    strokeText->text = Local("strokes", strokes);
}

// ── texts ──

void GreenChallengeController::ShowStatus(const char* key) { statusText->text = Local(key); }

// The timer changes each frame; the other texts change only with the ball's position or the round,
// so they are optional.
void GreenChallengeController::RefreshHud(bool includeDetails) {
    if (!session_) return;
    const float remainingSeconds = Remaining();
    // Rounded up, so 59.2 seconds show as "01:00" and "00:00" appears only at the end.
    timerText->text = GreenScore::FormatTime(static_cast<std::int64_t>(std::ceil(remainingSeconds)));
    timerText->color = remainingSeconds < 10 ? kWarning : kGold;
    if (!includeDetails) return;
    distanceText->text = Local("distance", session_->Distance());
    strokeText->text = Local("strokes", session_->Strokes());
    detailText->text = Local("slope", std::abs(session_->Green().slopeRate) * 100);
}

void GreenChallengeController::ChangeGridDensity(float value) {
    // A higher density means a smaller spacing: 0 gives 3 and 1 gives 0.5.
    const float spacing = 3 - 2.5f * std::clamp(value, 0.f, 1.f);
    sceneImage->SetGridSpacing(spacing);
    gridDensityText->text = Local("grid_spacing", spacing);
}

void GreenChallengeController::ApplyTrajectoryStyle() {
    sceneImage->SetTrajectoryStyle(groundGlow_);
    trajectoryStyleText->text = Local(groundGlow_ ? "style_glow" : "style_ball");
}
