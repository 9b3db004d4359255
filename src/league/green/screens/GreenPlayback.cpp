// The part of GreenChallengeController that plays a stroke: from the request until the ball rests or has dropped.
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
constexpr float kBackSwingSeconds = 0.36f, kSwingSeconds = 0.52f, kFollowThroughSeconds = 0.18f, kSinkSeconds = 0.2f,
                kCheerSeconds = 0.45f;
}

void GreenChallengeController::Submit(float amount, float degrees, bool automatic) {
    int putter = 0;
    try {
        putter = ConfigureEquipment();
    } catch (const std::exception& error) {
        autoPuttReadyAt_ = Clock::SecondsSinceStart() + AutoPuttDelaySeconds;
        if (!std::exchange(autoPuttFailed_, true)) GolfDebug::LogError("GreenChallengeController , ", error.what());
        return;
    }
    autoPuttFailed_ = false;
    const RandUtil::SeparateSequence aside;
    const float chance = automatic ? 0 : RandUtil::Range(-1.f, 1.f);
    const auto strike = session_->CreateStrikeRequest(game_->vsid(), putter, ConfPvpConst::NORMAL_BALL_ID, amount,
                                                      degrees, automatic, chance);
    const proto::MatchGreenStrikeReq& request = strike.first;
    if (request.useputterguide()) guide_->Submitted(game_->report1().strikes_size(), game_->useputterguide());
    Enter(WaitingForStrike);
    pendingPreview_ = autoPuttPending_ = false;
    sceneImage->HidePreview(automatic);
    ShowStatus("waiting_strike");
    LG::Match().StrikeGreenMatch(
        request, [self = Ref<GreenChallengeController>(this), version = viewVersion_, automatic,
                  predicted = strike.second](proto::RetCode code, const auto& reply) {
            if (self && version == self->viewVersion_ && self->state_ != Finished && self->state_ != Closing)
                self->OnStrikeReply(predicted, automatic, code, reply.get());
        });
}

void GreenChallengeController::OnStrikeReply(const GreenShot& predicted, bool automatic, proto::RetCode code,
                                             const proto::MatchGreenStrikeResp* reply) {
    std::optional<GreenShot> shot;
    if (code == proto::SUCCESS && reply && reply->has_strike())
        shot = session_->ConfirmShot(reply->strike(), &predicted);
    if (!shot) {
        if (LG::Match().IsGreenEnded()) return FinishFromServer();
        needsResync_ = true;
        return Enter(Synchronizing);
    }
    game_ = LG::Match().matchGreenGameInfoData;
    if (reply->hitendtime() > 0) roundEndTime_ = reply->hitendtime();
    if (automatic) {
        Enter(Striking);
        Start(StrikeAndPlay(std::move(*shot)));
    } else {
        StartRoll();
        Start(PlayShot(std::move(*shot), false));
    }
}

void GreenChallengeController::StartRoll() {
    pendingPreview_ = false;
    Enter(Rolling);
    sceneImage->HidePreview();
    sceneImage->BeginShot();
    shotAudio->BeginShot();
    ShowStatus("rolling");
    strokeText->text =
        Utility::SafeFormat(UIUtil::Local("cs_green_challenge_stroke_number"), game_->report1().strikes_size());
}

Coroutine GreenChallengeController::StrikeAndPlay(GreenShot shot) {
    ShowStatus("swing");
    for (float clock = 0; clock < kSwingSeconds;) {
        clock = std::min(kSwingSeconds, clock + Clock::UnscaledDelta());
        const float forward = (clock - kBackSwingSeconds) / (kSwingSeconds - kBackSwingSeconds);
        const float swing = clock < kBackSwingSeconds ? -20 * SmoothStep(clock / kBackSwingSeconds)
                                                      : -20 + 20 * std::min(1.f, forward * forward);
        sceneImage->PosePutter(session_->Position(), 0, swing);
        co_await Wait::NextFrame();
        if (state_ != Striking) co_return;
    }
    StartRoll();
    Start(PlayShot(std::move(shot), true));
}

Coroutine GreenChallengeController::PlayShot(GreenShot shot, bool withPutter) {
    constexpr double kBounceSeconds = GreenChallengeView::HoleRimBounceSeconds;
    const double length = shot.PlaybackDuration(kBounceSeconds);
    std::size_t next = 1, bounce = 0;
    for (double clock = 0; clock < length;) {
        clock = std::min(length, clock + Clock::UnscaledDelta());
        shotAudio->UpdateRolling(clock);
        for (; bounce < shot.RimBounceTimes.size() && shot.RimBounceTimes[bounce] <= clock; ++bounce)
            shotAudio->PlayRim();
        const double time = std::min(shot.Duration(), clock);
        while (next + 1 < shot.Samples.size() && shot.Samples[next].Time < time) ++next;
        const GreenShot::Sample &from = shot.Samples[next - 1], &to = shot.Samples[next];
        const double part = std::clamp((time - from.Time) / std::max(to.Time - from.Time, 0.0001), 0.0, 1.0);
        const Vec2 place = from.Position + (to.Position - from.Position) * static_cast<float>(part);
        if (withPutter && clock < kFollowThroughSeconds) {
            const float swing = 12 * SmoothStep(static_cast<float>(clock) / kFollowThroughSeconds);
            sceneImage->PosePutter(shot.Samples.front().Position, 0, swing);
        } else {
            sceneImage->HidePutter();
        }
        const double hop = shot.GetRimBounceHeight(clock, GreenChallengeView::HoleRimBounceHeight, kBounceSeconds);
        sceneImage->SetBall(place, true, shot.InHole, static_cast<float>(hop));
        sceneImage->AddTrail(place);
        co_await Wait::NextFrame();
        if (state_ != Rolling) co_return;
    }
    shotAudio->StopRolling();
    sceneImage->HidePutter();
    if (shot.InHole) {
        shotAudio->PlayHole();
        for (float clock = 0; clock < kSinkSeconds;) {
            clock = std::min(kSinkSeconds, clock + Clock::UnscaledDelta());
            sceneImage->Sink(shot.End(), clock / kSinkSeconds);
            co_await Wait::NextFrame();
            if (state_ != Rolling) co_return;
        }
    }
    AfterRoll(shot);
    if (!shot.InHole) co_return;
    co_await Wait::RealSeconds(kCheerSeconds);
    LG::Match().IsGreenEnded() ? FinishFromServer() : WaitForEnd();
}

void GreenChallengeController::AfterRoll(const GreenShot& shot) {
    session_->Restore(&game_->report1());
    sceneImage->StopBallTrail(shot.OutsideGreen);
    CompleteGuideStroke();
    if (shot.InHole) {
        Enter(Celebrating);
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
        Enter(CameraMoving);
        ShowStatus(shot.OutsideGreen ? "green_edge" : shot.PassedTooFast ? "too_fast" : "next_stroke");
        RefreshHud(true);
    }
}
