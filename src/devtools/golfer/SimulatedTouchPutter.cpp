#include "devtools/golfer/SimulatedTouchPutter.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Touch.h"
#include "engine/scene/Scene.h"
#include "league/green/GreenGolfer.h"
#include "league/green/screens/LGGreenChallengeUI.h"

namespace {
constexpr float kGreenAimingSeconds = 0.5f, kGreenPullSeconds = 0.8f;  // as long as a person takes
constexpr int kGreenTouchId = 9;                                       // id of the finger; drive files use others

// Returns the screen while its ball can be pulled, else null.
LGGreenChallengeUI* FindReadyGreenScreen() {
    auto* const screen = Scene::Find<LGGreenChallengeUI>();
    if (!screen || !screen->IsVisible() || !screen->challenge->CanDrag() || screen->challenge->dragInput->Dragging())
        return nullptr;
    return screen;
}

// The position in the window at which the finger has to be for a pull.
Vec2 ToWindowPosition(const GreenChallengeView& view, const GreenPull& pull) {
    const GreenChallengeSession& session = *view.Session();
    const Vec2 ball = session.Position(), toHole = Normalized(session.Hole() - ball);
    const float angle = pull.degrees * 3.14159265f / 180, sine = std::sin(angle), cosine = std::cos(angle);
    const Vec2 aim{toHole.x * cosine + toHole.y * sine, toHole.y * cosine - toHole.x * sine};
    const Vec2 fingerPosition = ball - aim * (pull.amount * view.GetPullDistance(pull.degrees));
    const Vec3 projected = view.SceneCamera().Project(view.World(fingerPosition, GreenBall::DisplayBallRadius));
    return Canvas::Camera().WorldToWindow(view.Rect()->ToWorld()(view.ToLocalPosition({projected.x, projected.y})));
}
}  // namespace

void SimulatedTouchPutter::PlayWithSkill(int skill) {
    skill_ = skill;
    StartCoroutine(Play());
}

Coroutine SimulatedTouchPutter::Play() {
    for (;;) {
        co_await Wait::Until([] { return FindReadyGreenScreen() != nullptr; });
        co_await Wait::Seconds(kGreenAimingSeconds);
        if (!FindReadyGreenScreen()) continue;
        const CoroutineHandle putt = StartCoroutine(Putt());
        co_await Wait::For(putt);
    }
}

Coroutine SimulatedTouchPutter::Putt() {
    const Ref<LGGreenChallengeUI> screen = FindReadyGreenScreen();
    GreenChallengeController& challenge = *screen->challenge;
    const float minPull = challenge.minimumDrag + 0.02f;
    // The seed follows from course and stroke, so that each run of a drive file plays the same putts.
    RandomSource random(
        static_cast<std::uint64_t>(challenge.CourseMap()->CourseId * 100 + challenge.Session()->Strokes()));
    const GreenPull planned = AddRandomError(FindBestPull(*challenge.Session(), minPull), skill_, minPull, random);

    const GreenChallengeView& view = *challenge.sceneImage;
    Touches::Press(kGreenTouchId, ToWindowPosition(view, {0, planned.degrees}));
    for (float elapsed = 0; elapsed < kGreenPullSeconds && screen && view.Session();) {
        co_await Wait::NextFrame();
        elapsed += Clock::DeltaTime();
        if (!screen || !view.Session()) break;
        Touches::Move(
            kGreenTouchId,
            ToWindowPosition(view, {planned.amount * std::min(elapsed / kGreenPullSeconds, 1.f), planned.degrees}));
    }
    if (const auto touch = Touches::Find(kGreenTouchId)) Touches::Release(kGreenTouchId, touch->windowPosition);
}
