/*
 * Plays putts in the green challenge by sending touches to its screen. Begin stores the skill and
 * starts Play, which loops: it waits until the ball can be pulled, pauses, checks again and runs
 * one Putt to its end. Putt chooses a pull, and WindowOf turns it into the window positions where
 * the finger is pressed and dragged.
 */
#include "devtools/golfer/GreenFinger.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Touch.h"
#include "engine/scene/Scene.h"
#include "league/green/GreenGolfer.h"
#include "league/green/screens/LGGreenChallengeUI.h"

namespace {
constexpr float kGreenLook = 0.5f, kGreenPull = 0.8f;  // seconds, as long as a person takes
constexpr int kGreenFinger = 9;                        // touch id; drive files use others

// Returns the screen while its ball can be pulled, else null.
LGGreenChallengeUI* ReadyGreen() {
    auto* const screen = Scene::Find<LGGreenChallengeUI>();
    if (!screen || !screen->IsVisible() || !screen->challenge->CanDrag() || screen->challenge->dragInput->Dragging())
        return nullptr;
    return screen;
}

// Where the finger has to be for a pull.
Vec2 WindowOf(const GreenChallengeView& view, const GreenPull& pull) {
    // The view must have a session here. The direction to the hole is turned by the pull's
    // degrees: (0, 1) turned by 90 becomes (1, 0). The finger goes the opposite way from the ball,
    // so an amount of 0 is the ball itself.
    const GreenChallengeSession& session = *view.Session();
    const Vec2 ball = session.Position(), way = Normalized(session.Hole() - ball);
    const float turn = pull.degrees * 3.14159265f / 180, sine = std::sin(turn), cosine = std::cos(turn);
    const Vec2 aim{way.x * cosine + way.y * sine, way.y * cosine - way.x * sine};
    const Vec2 back = ball - aim * (pull.amount * view.GetPullDistance(pull.degrees));
    const Vec3 seen = view.SceneCamera().Seen(view.World(back, GreenBall::DisplayBallRadius));
    return Canvas::Camera().WorldToWindow(view.Rect()->ToWorld()(view.PlaceOf({seen.x, seen.y})));
}
}  // namespace

void GreenFinger::Begin(int skill) {
    skill_ = skill;
    Start(Play());
}

Steps GreenFinger::Play() {
    for (;;) {
        co_await Wait::Until([] { return ReadyGreen() != nullptr; });
        co_await Wait::Seconds(kGreenLook);
        // The ball may have stopped being ready during the pause, and Putt uses the screen without
        // a null check.
        if (!ReadyGreen()) continue;
        const StepsKey putt = Start(Putt());
        co_await Wait::For(putt);
    }
}

Steps GreenFinger::Putt() {
    const Ref<LGGreenChallengeUI> screen = ReadyGreen();
    GreenChallengeController& challenge = *screen->challenge;
    const float least = challenge.minimumDrag + 0.02f;
    // The seed follows from course and stroke, so that each run of a drive file plays the same putts.
    RandomSource chance(
        static_cast<std::uint64_t>(challenge.CourseMap()->CourseId * 100 + challenge.Session()->Strokes()));
    const GreenPull wanted = Missed(BestPull(*challenge.Session(), least), skill_, least, chance);

    const GreenChallengeView& view = *challenge.sceneImage;
    Touches::Press(kGreenFinger, WindowOf(view, {0, wanted.degrees}));
    for (float passed = 0; passed < kGreenPull && screen && view.Session();) {
        co_await Wait::NextFrame();
        passed += Clock::Delta();
        // The screen or session can vanish during the frame, and WindowOf needs both.
        if (!screen || !view.Session()) break;
        Touches::Move(kGreenFinger,
                      WindowOf(view, {wanted.amount * std::min(passed / kGreenPull, 1.f), wanted.degrees}));
    }
    if (const auto touch = Touches::Find(kGreenFinger)) Touches::Release(kGreenFinger, touch->window);
}
