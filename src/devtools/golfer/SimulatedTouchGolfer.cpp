/*
 * Plays holes by sending touches to the controls of the fight screen. RunCommand replaces a golfer
 * already in the scene with a new one, whose Play loops: it waits until the ball can be pulled,
 * pauses, plans a stroke with PlanStroke, then runs PlayPutt on the green or PlayShot elsewhere to
 * its end. Both move the finger through PullBallTo and lift it with ReleaseTouch. The finger's
 * place is kept between pulls, so a second pull with the finger still down goes on from where the
 * first ended.
 */
#include "devtools/golfer/SimulatedTouchGolfer.h"

#include <algorithm>
#include <cmath>

#include "core/Text.h"
#include "devtools/golfer/SimulatedTouchPutter.h"
#include "engine/base/Clock.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Touch.h"
#include "engine/scene/Scene.h"
#include "league/LG.h"
#include "league/ball/AutoGolfer.h"
#include "league/play/screens/LGFightUI.h"

namespace {
constexpr float kAimingSeconds = 0.5f, kPullSeconds = 0.35f, kPuttSeconds = 0.6f;  // as long as a person takes
constexpr float kGaugeStoppedSeconds = 0.25f;  // a gauge that stands still for this long has stopped
constexpr int kTouchId = 9;                    // id of the finger; drive files use others

Vec2 ToWindowPosition(const RectTransform* rect, Vec2 position = {}) {
    return Canvas::Camera().WorldToWindow(rect->ToWorld()(position));
}

// Returns the screen while its ball can be pulled, else null.
LGFightUI* FindReadyShotScreen() {
    auto* const screen = Scene::Find<LGFightUI>();
    if (!screen || !screen->state.mapInfo || !LG::Match().HasCurrentGame()) return nullptr;
    const DragActionComponent* const ball = screen->shotControls->bigBallDragActionComponent;
    if (!ball->IsActiveAndEnabled() || ball->IsDragging()) return nullptr;
    // The ball must also be the topmost graphic at its own position; with something else over it,
    // the touch would land there instead.
    const Graphic* const top = Touches::HitTest(ToWindowPosition(RectTransform::Of(ball->GetNode())));
    return top && top->GetNode() == ball->GetNode() ? screen : nullptr;
}
}  // namespace

bool SimulatedTouchGolfer::RunCommand(const std::string& command) {
    if (!command.starts_with("golf ")) return false;
    const std::string argument = command.substr(5);
    int skill = 0;
    // A bad skill, such as 101 or a word other than "off", is turned down before the running
    // golfer is destroyed, so that one plays on.
    if (argument != "off" && (!TryParse(argument, skill) || skill < 0 || skill > 100)) return false;
    if (auto* const existing = Scene::Find<SimulatedTouchGolfer>()) existing->GetNode()->Destroy();
    if (argument == "off") return true;
    auto* const golfer = Node::Create("FingerGolfer")->Add<SimulatedTouchGolfer>();
    golfer->skill_ = skill;
    golfer->StartCoroutine(golfer->Play());
    // The putter sits on the same node, so destroying that node for the next command removes both.
    golfer->GetNode()->Add<SimulatedTouchPutter>()->PlayWithSkill(skill);
    return true;
}

Coroutine SimulatedTouchGolfer::Play() {
    for (;;) {
        co_await Wait::Until([] { return FindReadyShotScreen() != nullptr; });
        co_await Wait::Seconds(kAimingSeconds);
        const LGFightUI* const screen = FindReadyShotScreen();
        if (!screen) continue;
        const SentSwing planned = PlanStroke();
        const FightState& state = screen->state;
        const double straightAngle = ComputeStrikeAngle(*state.mapInfo, state.CurrentLie(), 0) / 1e6;
        // Swing angles are in millionths of a degree, and the controls need the offset from the
        // straight line. The remainder keeps it within -180 to 180: 350 against a straight angle
        // of 10 gives -20, not 340.
        const auto angle = static_cast<float>(std::remainder(planned.angle / 1e6 - straightAngle, 360));
        const CoroutineHandle stroke =
            StartCoroutine(state.IsOnGreen() ? PlayPutt(planned, angle) : PlayShot(planned, angle));
        co_await Wait::For(stroke);
    }
}

// Chooses the next stroke, including the errors that a golfer of this skill would make.
SentSwing SimulatedTouchGolfer::PlanStroke() {
    const LGMatchManager& match = LG::Match();
    const FightState& state = Scene::Find<LGFightUI>()->state;
    const auto& birdie = match.matchBirdieGameInfoData;
    const GolferSettings settings{.skill = skill_,
                                  .star = GetClubStar(state.CurrentClub()),
                                  .ball = birdie ? birdie->ballid() : ConfPvpConst::NORMAL_BALL_ID,
                                  .gaugeTime = state.hole.clubControlMoveTime};
    const proto::Role* const myRole = match.MyRole();
    // Counting the stroke gives successive strokes different seeds. With match 3 and uid 2, the
    // first stroke has 3000 + 154 + 1 = 3155. A new golfer counts from zero again.
    const auto seed = static_cast<std::uint64_t>(match.VsId() * 1000 + (myRole ? myRole->uid() : 0) * 77 + ++strokes_);
    const Wind wind{match.WindSpeed() / 1000.0, match.WindAngle() / 1000.0};
    const Swing swing =
        AutoGolfer(*state.mapInfo, settings, seed).MakeSwing(state.CurrentLie(), wind, state.extraGame.HasStarted());
    // Fixed-point units: a power of 0.5 becomes 50000000 and a bearing of 12.5 becomes 12500000.
    // PlayShot and Play divide by the same factors.
    return {static_cast<int>(std::lround(swing.power * 1e8)), static_cast<int>(std::lround(swing.bearing * 1e6))};
}

// ── the finger ──

// Moves the finger from where it is. A lifted finger is first put on the ball. `pull` is 0 to 1, `angle` in degrees.
Coroutine SimulatedTouchGolfer::PullBallTo(float pull, float angle, float seconds) {
    const auto* const screen = Scene::Find<LGFightUI>();
    if (!screen) co_return;  // the player has left the hole meanwhile
    const Ref<ShotControls> controls = screen->shotControls.Get();
    if (!Touches::Find(kTouchId)) {
        finger_ = {0, controls->smallBallImage->LocalPosition().y};
        Touches::Press(kTouchId, ToWindowPosition(controls->bigBallPanel, finger_));
    }
    const float halfWidth = std::abs(controls->angleHalfLengthPoint->LocalPosition().x);
    // The height shrinks from the small ball's to 0 as the pull goes from 0 to 1, so a pull of 0.5
    // ends halfway. Sideways, an angle of halfAngle reaches the full half width, on the negative
    // side.
    const Vec2 from = finger_,
               to{-angle / BallDrag::halfAngle * halfWidth, controls->smallBallImage->LocalPosition().y * (1 - pull)};
    // Tested before and after the frame wait, since the controls can be hidden or destroyed in
    // between.
    const auto areControlsActive = [&] { return controls && controls->GetNode()->IsActive(); };
    for (float elapsed = 0; elapsed < seconds && areControlsActive();) {
        co_await Wait::NextFrame();
        elapsed += Clock::DeltaTime();
        if (!areControlsActive()) break;
        finger_ = from + (to - from) * EaseValue(Ease::InOutSine, std::min(elapsed / seconds, 1.0f));
        Touches::Move(kTouchId, ToWindowPosition(controls->bigBallPanel, finger_));
    }
}

Coroutine SimulatedTouchGolfer::PlayShot(SentSwing planned, float angle) {
    const Ref<StrengthPanel> gauge = Scene::Find<LGFightUI>()->shotControls->strengthPanel.Get();
    if (CanZoomGauge(planned.strength / 1e8) && gauge->speedScalePanel->IsActive()) {
        // Tap the button for one frame and lift the finger again, so that PullBallTo puts it down
        // afresh on the ball.
        const Vec2 fineButton = ToWindowPosition(RectTransform::Of(gauge->speedScale2Button->GetNode()));
        Touches::Press(kTouchId, fineButton);
        co_await Wait::NextFrame();
        Touches::Release(kTouchId, fineButton);
        co_await Wait::Seconds(kAimingSeconds);
    }
    const CoroutineHandle pull = StartCoroutine(PullBallTo(1, angle, kPullSeconds));
    co_await Wait::For(pull);
    const LGFightUI* const screen = Scene::Find<LGFightUI>();
    // In a new player's first match, the gauge stops by itself at a mark.
    const bool stopsAtMark = screen && screen->guideBattle->GaugeStopMark();
    // Release the ball when the gauge is nearest to the planned strength, or once it falls or has stopped.
    float stoppedSeconds = 0;
    for (int previousStrength = -1; gauge && stoppedSeconds < kGaugeStoppedSeconds;) {
        const int strength = PowerGauge::ToStrength(gauge->GetStrengthPercent()), change = strength - previousStrength;
        // Assumes that the next frame brings the same change. For a planned 60, a rise from 50 to
        // 57 foretells 64, which is further off than 57, so it releases now; a rise from 50 to 56
        // foretells 62, so it waits.
        const bool isNearest = std::abs(strength - planned.strength) <= std::abs(strength + change - planned.strength);
        if (!stopsAtMark && (change < 0 || (change > 0 && isNearest))) break;
        // One frame without change isn't enough to count as stopped; the still time has to add up,
        // and movement resets it.
        stoppedSeconds = change == 0 ? stoppedSeconds + Clock::DeltaTime() : 0;
        previousStrength = strength;
        co_await Wait::NextFrame();
    }
    ReleaseTouch();
}

Coroutine SimulatedTouchGolfer::PlayPutt(SentSwing planned, float angle) {
    constexpr float kTrialPull = 0.5f;
    const Ref<GreenView> green = Scene::Find<LGFightUI>()->greenView.Get();
    const CoroutineHandle trialMove = StartCoroutine(PullBallTo(kTrialPull, angle, kPuttSeconds));
    co_await Wait::For(trialMove);
    // A trial strength of 0, or a green that is gone, skips the second pull and so avoids dividing
    // by zero.
    const int trialStrength = green ? green->SwingToSend().strength : 0;
    if (trialStrength > 0) {  // the strength is proportional to the pull
        // If half a pull gives 40 and 60 is planned, the pull is 0.5 * 60 / 40 = 0.75. Results
        // above 1 are capped at a full pull below.
        const float pull = kTrialPull * static_cast<float>(planned.strength) / static_cast<float>(trialStrength);
        const CoroutineHandle finalMove = StartCoroutine(PullBallTo(std::min(pull, 1.0f), angle, kPuttSeconds));
        co_await Wait::For(finalMove);
    }
    ReleaseTouch();
}

void SimulatedTouchGolfer::ReleaseTouch() {
    // Lifts the finger where it last was, and does nothing if the touch has already ended.
    if (const auto touch = Touches::Find(kTouchId)) Touches::Release(kTouchId, touch->windowPosition);
}
