// The green challenge: a picture of the whole green beside one copy of the window's size, a predicted putt beside a
// roll.
#include <SDL.h>

#include "Ratio.h"
#include "ShownPainter.h"
#include "app/Game.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/scene/Scene.h"
#include "engine/sdl/Platform.h"
#include "league/green/screens/LGGreenChallengeUI.h"
#include "ui/framework/UIController.h"

namespace {
// One picture as large as the window.
class PlainCopy {
public:
    explicit PlainCopy(SDL_Renderer* renderer) : renderer_(renderer) {
        const std::vector<std::uint32_t> pixels(std::size_t{720} * 1280, 0xFF808080);
        picture_ = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, 720, 1280);
        target_ = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET, 720, 1280);
        SDL_UpdateTexture(picture_, nullptr, pixels.data(), 720 * 4);
    }
    void Run() {
        SDL_SetRenderTarget(renderer_, target_);
        SDL_RenderCopy(renderer_, picture_, nullptr, nullptr);
        SDL_RenderFlush(renderer_);
        SDL_SetRenderTarget(renderer_, nullptr);
    }

private:
    SDL_Renderer* renderer_;
    SDL_Texture *picture_, *target_;
};
}  // namespace

int main() {
    const auto painter = StartShown();
    painter->seen = false;
    Game::Open("LGGreenChallengeUI");
    for (int i = 0; i < 120; ++i) Scene::RunFrame(1.0 / 60);
    auto& challenge = *UIController::Instance().GetPanel<LGGreenChallengeUI>()->challenge;
    painter->seen = true;

    PlainCopy plain(painter->sdl.Renderer());
    const auto draw = [&] {
        painter->Begin(720, 1280, true);
        Brush brush(*painter, {1, 0, 0, -1, 360, 640}, {});
        challenge.sceneImage->Draw(brush);
        painter->End();
        SDL_RenderFlush(painter->sdl.Renderer());
    };
    bool good = Compare(
        "the whole green, drawn", draw, "one copy of the window's size", [&] { plain.Run(); }, 25);
    const auto pull = [&] {
        challenge.Preview(0.8f, 5);
        draw();
    };
    const auto rest = [&] {
        challenge.CancelDrag();
        draw();
    };
    good &= Compare("... while a putt is pulled", pull, "at rest", rest, 1.25);

    GreenChallengeSession& session = *challenge.Session();
    GolfBallistics ball;
    ball.InitGround(session.Map());
    ball.rollingStep = 0.05;
    GreenShot shot;
    good &= Compare(
        "a predicted putt", [&] { shot = session.Predict(0.6f, 4, std::move(shot)); }, "one roll",
        [&] {
            ball.SimulatePutter(session.Position().x, session.Position().y, session.EffectiveFullPowerSpeed() * 0.6,
                                session.AbsoluteAngle(4));
        },
        1.5);
    return good ? 0 : 1;
}
