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

Vec2 ToWindowPosition(const RectTransform* rect, Vec2 place = {}) {
    return Canvas::Camera().WorldToWindow(rect->ToWorld()(place));
}

// Returns the screen while its ball can be pulled, else null.
LGFightUI* Ready() {
    auto* const screen = Scene::Find<LGFightUI>();
    if (!screen || !screen->state.mapInfo || !LG::Match().HasCurrentGame()) return nullptr;
    const DragActionComponent* const ball = screen->shotControls->bigBallDragActionComponent;
    if (!ball->ActiveAndEnabled() || ball->IsDragging()) return nullptr;
    const Graphic* const top = Touches::Hit(ToWindowPosition(RectTransform::Of(ball->GetNode())));
    return top && top->GetNode() == ball->GetNode() ? screen : nullptr;
}
}  // namespace

bool SimulatedTouchGolfer::RunCommand(const std::string& order) {
    if (!order.starts_with("golf ")) return false;
    const std::string word = order.substr(5);
    int skill = 0;
    if (word != "off" && (!TryParse(word, skill) || skill < 0 || skill > 100)) return false;
    if (auto* const present = Scene::Find<SimulatedTouchGolfer>()) present->GetNode()->Destroy();
    if (word == "off") return true;
    auto* const golfer = Node::Create("FingerGolfer")->Add<SimulatedTouchGolfer>();
    golfer->skill_ = skill;
    golfer->Start(golfer->Play());
    golfer->GetNode()->Add<SimulatedTouchPutter>()->Begin(skill);
    return true;
}

Coroutine SimulatedTouchGolfer::Play() {
    for (;;) {
        co_await Wait::Until([] { return Ready() != nullptr; });
        co_await Wait::Seconds(kAimingSeconds);
        const LGFightUI* const screen = Ready();
        if (!screen) continue;
        const SentSwing wanted = PlanStroke();
        const FightState& state = screen->state;
        const double straight = ComputeStrikeAngle(*state.mapInfo, state.CurrentLie(), 0) / 1e6;
        const auto angle = static_cast<float>(std::remainder(wanted.angle / 1e6 - straight, 360));
        const CoroutineHandle stroke = Start(state.IsOnGreen() ? PlayPutt(wanted, angle) : PlayShot(wanted, angle));
        co_await Wait::For(stroke);
    }
}

// Chooses the next stroke, including the errors that a golfer of this skill would make.
SentSwing SimulatedTouchGolfer::PlanStroke() {
    const LGMatchManager& match = LG::Match();
    const FightState& state = Scene::Find<LGFightUI>()->state;
    const auto& birdie = match.matchBirdieGameInfoData;
    const GolferSettings card{.skill = skill_,
                              .star = GetClubStar(state.CurrentClub()),
                              .ball = birdie ? birdie->ballid() : ConfPvpConst::NORMAL_BALL_ID,
                              .gaugeTime = state.hole.clubControlMoveTime};
    const proto::Role* const me = match.MyRole();
    const auto seed = static_cast<std::uint64_t>(match.VsId() * 1000 + (me ? me->uid() : 0) * 77 + ++strokes_);
    const Wind wind{match.WindSpeed() / 1000.0, match.WindAngle() / 1000.0};
    const Swing swing =
        AutoGolfer(*state.mapInfo, card, seed).Next(state.CurrentLie(), wind, state.extraGame.HasStarted());
    return {static_cast<int>(std::lround(swing.power * 1e8)), static_cast<int>(std::lround(swing.bearing * 1e6))};
}

// ── the finger ──

// Moves the finger from where it is. A lifted finger is first put on the ball. `pull` is 0 to 1, `angle` in degrees.
Coroutine SimulatedTouchGolfer::Pull(float pull, float angle, float seconds) {
    const auto* const screen = Scene::Find<LGFightUI>();
    if (!screen) co_return;  // the player has left the hole meanwhile
    const Ref<ShotControls> controls = screen->shotControls.Get();
    if (!Touches::Find(kTouchId)) {
        finger_ = {0, controls->smallBallImage->LocalPosition().y};
        Touches::Press(kTouchId, ToWindowPosition(controls->bigBallPanel, finger_));
    }
    const float side = std::abs(controls->angleHalfLengthPoint->LocalPosition().x);
    const Vec2 from = finger_,
               to{-angle / BallDrag::halfAngle * side, controls->smallBallImage->LocalPosition().y * (1 - pull)};
    const auto isThere = [&] { return controls && controls->GetNode()->Active(); };
    for (float passed = 0; passed < seconds && isThere();) {
        co_await Wait::NextFrame();
        passed += Clock::Delta();
        if (!isThere()) break;
        finger_ = from + (to - from) * EaseValue(Ease::InOutSine, std::min(passed / seconds, 1.0f));
        Touches::Move(kTouchId, ToWindowPosition(controls->bigBallPanel, finger_));
    }
}

Coroutine SimulatedTouchGolfer::PlayShot(SentSwing planned, float angle) {
    const Ref<StrengthPanel> gauge = Scene::Find<LGFightUI>()->shotControls->strengthPanel.Get();
    if (CanHalveGaugeRange(planned.strength / 1e8) && gauge->speedScalePanel->Active()) {
        const Vec2 fine = ToWindowPosition(RectTransform::Of(gauge->speedScale2Button->GetNode()));
        Touches::Press(kTouchId, fine);
        co_await Wait::NextFrame();
        Touches::Release(kTouchId, fine);
        co_await Wait::Seconds(kAimingSeconds);
    }
    const CoroutineHandle pull = Start(Pull(1, angle, kPullSeconds));
    co_await Wait::For(pull);
    const LGFightUI* const screen = Scene::Find<LGFightUI>();
    // In a new player's first match, the gauge stops by itself at a mark.
    const bool toTheMark = screen && screen->guideBattle->GaugeStopMark();
    // Release the ball in the frame in which the gauge is nearest to the planned strength, or once the gauge falls.
    float still = 0;
    for (int before = -1; gauge && still < kGaugeStoppedSeconds;) {
        const int now = PowerGauge::Strength(gauge->GetStrengthPercent()), step = now - before;
        const bool nearest = std::abs(now - planned.strength) <= std::abs(now + step - planned.strength);
        if (!toTheMark && (step < 0 || (step > 0 && nearest))) break;
        still = step == 0 ? still + Clock::Delta() : 0;
        before = now;
        co_await Wait::NextFrame();
    }
    ReleaseTouch();
}

Coroutine SimulatedTouchGolfer::PlayPutt(SentSwing planned, float angle) {
    constexpr float kTrialPull = 0.5f;
    const Ref<GreenView> green = Scene::Find<LGFightUI>()->greenView.Get();
    const CoroutineHandle first = Start(Pull(kTrialPull, angle, kPuttSeconds));
    co_await Wait::For(first);
    const int seen = green ? green->Sent().strength : 0;
    if (seen > 0) {  // the strength is proportional to the pull
        const float pull = kTrialPull * static_cast<float>(planned.strength) / static_cast<float>(seen);
        const CoroutineHandle second = Start(Pull(std::min(pull, 1.0f), angle, kPuttSeconds));
        co_await Wait::For(second);
    }
    ReleaseTouch();
}

void SimulatedTouchGolfer::ReleaseTouch() {
    if (const auto touch = Touches::Find(kTouchId)) Touches::Release(kTouchId, touch->window);
}
