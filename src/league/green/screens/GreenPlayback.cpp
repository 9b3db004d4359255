// The part of GreenChallengeController that plays a stroke: from the request until the ball rests or has dropped.
#include <proto/proto_match_green.pb.h>

#include <algorithm>

#include "core/AudioManager.h"
#include "core/GolfDebug.h"
#include "core/RandUtil.h"
#include "data/conf/ConfConst.h"
#include "engine/base/Clock.h"
#include "league/LG.h"
#include "league/green/screens/GreenChallengeController.h"
#include "ui/common/UIUtil.h"

using enum GreenState;

namespace {
// kSwingSeconds includes the back swing, which leaves 0.16 s for the forward swing.
constexpr float kBackSwingSeconds = 0.36f, kSwingSeconds = 0.52f, kFollowThroughSeconds = 0.18f, kSinkSeconds = 0.2f,
                kCheerSeconds = 0.45f;
}

// Sends a stroke and waits in WaitingForStrike; OnStrikeReply takes over from there. If the
// equipment can't be configured, nothing is sent and the state stays as it was.
void GreenChallengeController::Submit(float amount, float degrees, bool isAutomatic) {
    int putter = 0;
    try {
        putter = ConfigureEquipment();
    } catch (const std::exception& error) {
        autoPuttReadyAt_ = Clock::SecondsSinceStart() + AutoPuttDelaySeconds;
        // Only the first of several failures in a row is logged. A success resets the flag, so a
        // later failure is logged again.
        if (!std::exchange(autoPuttFailed_, true)) GolfDebug::LogError("GreenChallengeController , ", error.what());
        return;
    }
    autoPuttFailed_ = false;
    const RandUtil::ScopedSeparateSources separateRandom;
    // An automatic stroke gets no random part.
    const float randomSigned = isAutomatic ? 0 : RandUtil::Range(-1.f, 1.f);
    const auto strike = session_->CreateStrikeRequest(game_->vsid(), putter, ConfPvpConst::NORMAL_BALL_ID, amount,
                                                      degrees, isAutomatic, randomSigned);
    const proto::MatchGreenStrikeReq& request = strike.first;
    if (request.useputterguide()) guide_->Submitted(game_->report1().strikes_size(), game_->useputterguide());
    // The state must change before the request goes out: a connection may reply within the call,
    // as FakeRoundServer does, and the state set by the reply would then be overwritten.
    EnterState(WaitingForStrike);
    pendingPreview_ = autoPuttPending_ = false;
    sceneImage->HidePreview(isAutomatic);
    ShowStatus("waiting_strike");
    LG::Match().StrikeGreenMatch(
        request, [self = Ref<GreenChallengeController>(this), version = viewVersion_, isAutomatic,
                  predicted = strike.second](proto::RetCode code, const auto& reply) {
            // The reply can come after the controller is gone, after the view has changed or once
            // the round is over. It is dropped in those cases.
            if (self && version == self->viewVersion_ && self->state_ != Finished && self->state_ != Closing)
                self->OnStrikeReply(predicted, isAutomatic, code, reply.get());
        });
}

void GreenChallengeController::OnStrikeReply(const GreenShot& predicted, bool isAutomatic, proto::RetCode code,
                                             const proto::MatchGreenStrikeResp* reply) {
    // Stays empty when the request failed, the reply has no strike or ConfirmShot returns nothing.
    // Without a shot there is nothing to play, so the round either finishes or synchronizes again.
    std::optional<GreenShot> shot;
    if (code == proto::SUCCESS && reply && reply->has_strike())
        shot = session_->ConfirmShot(reply->strike(), &predicted);
    if (!shot) {
        if (LG::Match().IsGreenEnded()) return FinishFromServer();
        needsResync_ = true;
        return EnterState(Synchronizing);
    }
    // Fetched before StartRoll, which shows the number of strikes in `game_` as the stroke number.
    game_ = LG::Match().matchGreenGameInfoData;
    if (reply->hitendtime() > 0) roundEndTime_ = reply->hitendtime();
    // An automatic stroke first shows the putter swinging; the player's own goes straight to the
    // roll.
    if (isAutomatic) {
        EnterState(Striking);
        StartCoroutine(StrikeAndPlay(std::move(*shot)));
    } else {
        StartRoll();
        StartCoroutine(PlayShot(std::move(*shot), false));
    }
}

void GreenChallengeController::StartRoll() {
    pendingPreview_ = false;
    EnterState(Rolling);
    sceneImage->HidePreview();
    sceneImage->BeginShot();
    shotAudio->BeginShot();
    ShowStatus("rolling");
    strokeText->text =
        Utility::SafeFormat(UIUtil::Local("cs_green_challenge_stroke_number"), game_->report1().strikes_size());
}

Coroutine GreenChallengeController::StrikeAndPlay(GreenShot shot) {
    ShowStatus("swing");
    for (float elapsed = 0; elapsed < kSwingSeconds;) {
        elapsed = std::min(kSwingSeconds, elapsed + Clock::UnscaledDeltaTime());
        const float forwardFraction = (elapsed - kBackSwingSeconds) / (kSwingSeconds - kBackSwingSeconds);
        // The putter goes back to -20 degrees in 0.36 s, then speeds up towards the ball: at 0.44
        // s `forwardFraction` is 0.5 and the angle -20 + 20 * 0.25 = -15. It reaches 0 at 0.52 s,
        // where PlayShot continues with the follow-through.
        const float swingDegrees = elapsed < kBackSwingSeconds
                                       ? -20 * SmoothStep(elapsed / kBackSwingSeconds)
                                       : -20 + 20 * std::min(1.f, forwardFraction * forwardFraction);
        sceneImage->PosePutter(session_->Position(), 0, swingDegrees);
        co_await Wait::NextFrame();
        // Another state may have been entered during the wait, and then this coroutine must not
        // touch the scene any more.
        if (state_ != Striking) co_return;
    }
    // Enters Rolling, without which PlayShot would stop after its first frame.
    StartRoll();
    StartCoroutine(PlayShot(std::move(shot), true));
}

Coroutine GreenChallengeController::PlayShot(GreenShot shot, bool withPutter) {
    constexpr double kBounceSeconds = GreenChallengeView::HoleRimBounceSeconds;
    const double duration = shot.PlaybackDuration(kBounceSeconds);
    std::size_t nextSample = 1, nextBounce = 0;
    for (double elapsed = 0; elapsed < duration;) {
        elapsed = std::min(duration, elapsed + Clock::UnscaledDeltaTime());
        shotAudio->UpdateRolling(elapsed);
        // A loop, since one long frame can pass several bounces.
        for (; nextBounce < shot.RimBounceTimes.size() && shot.RimBounceTimes[nextBounce] <= elapsed; ++nextBounce)
            shotAudio->PlayRim();
        // The playback can last longer than the roll because of a bounce at the rim. The ball then
        // stays at its last sample while `elapsed` runs on for the bounce height.
        const double time = std::min(shot.Duration(), elapsed);
        while (nextSample + 1 < shot.Samples.size() && shot.Samples[nextSample].Time < time) ++nextSample;
        // `nextSample` starts at 1 and stops at the last index, so there must be at least two
        // samples.
        const GreenShot::Sample &from = shot.Samples[nextSample - 1], &to = shot.Samples[nextSample];
        // Between samples at 1.00 s and 1.02 s, a time of 1.015 s gives 0.75. The lower limit of
        // the divisor prevents a division by zero when two samples have the same time.
        const double fraction = std::clamp((time - from.Time) / std::max(to.Time - from.Time, 0.0001), 0.0, 1.0);
        const Vec2 position = from.Position + (to.Position - from.Position) * static_cast<float>(fraction);
        if (withPutter && elapsed < kFollowThroughSeconds) {
            const float swingDegrees = 12 * SmoothStep(static_cast<float>(elapsed) / kFollowThroughSeconds);
            // The putter stays where the stroke began and doesn't follow the ball.
            sceneImage->PosePutter(shot.Samples.front().Position, 0, swingDegrees);
        } else {
            sceneImage->HidePutter();
        }
        const double bounceHeight =
            shot.GetRimBounceHeight(elapsed, GreenChallengeView::HoleRimBounceHeight, kBounceSeconds);
        sceneImage->SetBall(position, true, shot.InHole, static_cast<float>(bounceHeight));
        sceneImage->AddTrail(position);
        co_await Wait::NextFrame();
        if (state_ != Rolling) co_return;
    }
    shotAudio->StopRolling();
    sceneImage->HidePutter();
    if (shot.InHole) {
        shotAudio->PlayHole();
        for (float elapsed = 0; elapsed < kSinkSeconds;) {
            elapsed = std::min(kSinkSeconds, elapsed + Clock::UnscaledDeltaTime());
            sceneImage->Sink(shot.End(), elapsed / kSinkSeconds);
            co_await Wait::NextFrame();
            if (state_ != Rolling) co_return;
        }
    }
    OnRollEnded(shot);
    // After a miss, OnRollEnded has already chosen the next state. After a hit, the end of the
    // round waits here for the cheer.
    if (!shot.InHole) co_return;
    co_await Wait::RealSeconds(kCheerSeconds);
    LG::Match().IsGreenEnded() ? FinishFromServer() : WaitForEnd();
}

void GreenChallengeController::OnRollEnded(const GreenShot& shot) {
    // Must come first: the stroke count and the ball's position below are read from the restored
    // session.
    session_->Restore(&game_->report1());
    sceneImage->StopBallTrail(shot.OutsideGreen);
    CompleteGuideStroke();
    // The hole is checked before the end of the round, so the last putt is celebrated even when
    // the round has already ended.
    if (shot.InHole) {
        EnterState(Celebrating);
        ShowStatus("in_hole");
        sceneImage->PlayHoleEffect();
        if (session_->Strokes() <= 3) AudioManager::Instance().PlaySoundMixing(SoundId::CHEER);
    } else if (LG::Match().IsGreenEnded()) {
        FinishFromServer();
    } else if (Remaining() <= 0 || game_->hitendtime() == 0) {
        WaitForEnd();
    } else {
        sceneImage->SetBall(session_->Position(), false, false, 0);
        sceneImage->FrameBall(session_->Position(), false);
        EnterState(CameraMoving);
        ShowStatus(shot.OutsideGreen ? "green_edge" : shot.PassedTooFast ? "too_fast" : "next_stroke");
        RefreshHud(true);
    }
}
