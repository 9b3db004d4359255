// Measures the green challenge. The whole green is compared with one copy of the window's size, a frame in motion with
// one at rest, and both a predicted putt and the server's stroke with a single simulated roll.
#include <SDL.h>
#include <proto/proto_match_green.pb.h>

#include "BenchmarkPainter.h"
#include "Memory.h"
#include "Ratio.h"
#include "app/App.h"
#include "data/conf/ConfConst.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/scene/Scene.h"
#include "engine/sdl/Platform.h"
#include "league/green/screens/LGGreenChallengeUI.h"
#include "ui/framework/UIController.h"

namespace {
// One picture as large as the window.
class SdlWindowCopy {
public:
    SdlWindowCopy() {
        // One 32-bit value for each pixel, so a row has 720 * 4 = 2,880 bytes, the pitch given
        // below. SDL copies the pixels into the texture, so the vector may go away afterwards.
        const std::vector<std::uint32_t> pixels(std::size_t{720} * 1280, 0xFF808080);
        picture_ = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, 720, 1280);
        target_ = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET, 720, 1280);
        SDL_UpdateTexture(picture_, nullptr, pixels.data(), 720 * 4);
    }
    void Run() {
        SDL_SetRenderTarget(renderer_, target_);
        SDL_RenderCopy(renderer_, picture_, nullptr, nullptr);
        // SDL can collect commands and carry them out later. The flush makes the copy happen
        // within the measured call.
        SDL_RenderFlush(renderer_);
        SDL_SetRenderTarget(renderer_, nullptr);
    }

private:
    // One pixel is enough for the renderer's own surface, as Run copies into target_. This
    // initializer runs before the constructor's body, which needs the renderer for its textures.
    SDL_Renderer* const renderer_ =
        SDL_CreateSoftwareRenderer(SDL_CreateRGBSurfaceWithFormat(0, 1, 1, 32, SDL_PIXELFORMAT_ARGB8888));
    SDL_Texture *picture_, *target_;
};
}  // namespace

int main() {
    const auto painter = StartGameWithPainter();
    // Frames of the scene are not to draw by themselves. The function frame below makes the window
    // visible just for its own frame.
    painter->isWindowVisible = false;
    App::OpenScreen("LGGreenChallengeUI");
    // Two seconds of frames, so that the screen's opening is over before anything is measured.
    for (int i = 0; i < 120; ++i) Scene::RunFrame(1.0 / 60);
    Clock::SetFrozen(true);  // the round's time does not run out
    auto& challenge = *UIController::Instance().GetPanel<LGGreenChallengeUI>()->challenge;
    GreenChallengeView& view = *challenge.sceneImage;
    GreenChallengeSession& session = *challenge.Session();
    // The second place for the camera lies 30 percent of the way to the hole: 3 units from the tee
    // if the hole is 10 away.
    const Vec2 tee = session.Position(), farther = tee + (session.Hole() - tee) * 0.3f;

    SdlWindowCopy windowCopy;
    const auto draw = [&] {
        painter->Begin(720, 1280, true);
        // Puts the origin in the middle of the 720 by 1280 picture and lets y point up, so the
        // point (10, 20) lands at (370, 620).
        Brush brush(*painter, {1, 0, 0, -1, 360, 640}, {});
        view.Draw(brush);
        painter->End();
    };
    challenge.Preview(0.8f, 5);
    bool good =
        CompareTimes("the whole green, drawn", draw, "one copy of the window's size", [&] { windowCopy.Run(); }, 20);

    const auto frame = [&] {
        painter->isWindowVisible = true;
        Scene::RunFrame(1.0 / 60);
        painter->isWindowVisible = false;
    };
    // The cases share one view, so this one first undoes what the others leave behind: a moving
    // camera or a visible pull.
    const auto frameAtRest = [&] {
        if (view.CameraMoving()) view.FrameBall(tee, true);
        if (view.PullVisual().Visible()) challenge.CancelDrag();
        frame();
    };
    int pulls = 0;
    const auto frameWithPulledPutt = [&] {
        // The strength runs 0.41, 0.42 up to 0.89, then 0.40 and on again. Each frame thus has a
        // new putt to predict and cannot keep the last one.
        challenge.Preview(0.4f + 0.01f * static_cast<float>(++pulls % 50), 5);
        frame();
    };
    bool isAway = false;
    const auto frameWithMovingCamera = [&] {
        // Once the camera has arrived, it is sent to the other place. exchange returns the old
        // value, so the first trip goes to the farther point, the next back to the tee, and the
        // camera stays in motion.
        if (!view.CameraMoving()) view.FrameBall(std::exchange(isAway, !isAway) ? tee : farther, false);
        frame();
    };
    good &= CompareTimes("a frame while a putt is pulled", frameWithPulledPutt, "at rest", frameAtRest, 1.25);
    good &= CompareTimes("... while the camera moves", frameWithMovingCamera, "at rest", frameAtRest, 1.25);

    const auto [request, shot] =
        session.CreateStrikeRequest(1, OwnedPutter()->Id, ConfPvpConst::NORMAL_BALL_ID, 0.6f, 4, false, 0);
    GolfBallistics ball;
    ball.InitGround(session.Map());
    ball.rollingStep = 0.05;
    // The single roll takes its speed and direction from the same stroke that the server gets. The
    // request carries the angle in millionths, so 1,500,000 means 1.5.
    const auto roll = [&, speed = shot.Samples.front().Speed, bearing = request.angle() / 1e6] {
        ball.SimulatePutter(tee.x, tee.y, speed, bearing);
    };
    GreenShot path;
    // The path is moved in and assigned back, so its memory can serve the next prediction. It also
    // leaves a finished path for drawPuttFrame below.
    good &= CompareTimes(
        "a predicted putt with its path", [&] { path = session.Predict(0.6f, 4, std::move(path)); }, "one roll", roll,
        1.8);
    const proto::ReportData report;
    good &= CompareTimes(
        "the server's stroke",
        [&, &request = request] {
            // Puts the session back before each stroke, so that a stroke does not start from the
            // result of the one before.
            session.Restore(&report);
            session.Strike(request);
        },
        "the same roll", roll, 1.5);

    // Draws one frame with all that the view shows during a putt. Every 60 steps, a new putt begins.
    const auto drawPuttFrame = [&](int step) {
        // Runs from 0 to 59/60 within a putt: step 45 gives 0.75, and step 60 is 0 again.
        const float progress = static_cast<float>(step % 60) / 60;
        const Vec2 position = tee + (session.Hole() - tee) * progress;
        if (step % 60 == 0) {
            view.ResetBallAppearance();
            view.ShowGridForStroke(tee, false);
            view.FrameBall(tee, false);
            view.BeginShot();
        }
        view.PreviewPull(progress, 5, progress < 0.3f);
        view.DrawPreviewFraction(path, progress, true);
        view.PosePutter(tee, 0, 12 * progress);
        view.SetBall(position, true, true, 0);
        view.AddTrail(position);
        if (step % 60 == 50) view.PlayHoleEffect();
        view.OnLateFrame();
        draw();
    };
    // Three putts that are not counted, in which the view's buffers can grow to their full size.
    // The same three putts afterwards must not allocate at all.
    for (int step = 0; step < 180; ++step) drawPuttFrame(step);
    const std::size_t before = Memory::allocationCount;
    for (int step = 0; step < 180; ++step) drawPuttFrame(step);
    const std::size_t newAllocations = Memory::allocationCount - before;
    std::printf("the view allocates %zu times in 180 frames%s\n", newAllocations, newAllocations ? "  TOO MUCH" : "");
    return good && !newAllocations ? 0 : 1;
}
