// Screens and their motion, beside the bare work that they stand for.
#include "Ratio.h"
#include "app/Game.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Motion.h"
#include "engine/scene/Scene.h"

namespace {
bool RunningTweens() {
    std::vector<RectTransform*> rects;
    for (int i = 0; i < 1000; ++i) {
        rects.push_back(RectTransform::Create("Thing", Canvas::Main().Content()->GetNode(), {10, 10}));
        Motion::Anchored(rects.back(), {100, 50}, 1e6f);
    }
    float x = 0;
    const bool good = Compare(
        "a frame with 1,000 running tweens", [] { Scene::RunFrame(0.01); }, "1,000 calls of their setters",
        [&] {
            x += 0.001f;
            for (RectTransform* rect : rects) rect->SetAnchoredPosition({x, x});
        },
        8);
    for (RectTransform* rect : rects) rect->GetNode()->Destroy();
    return good;
}
}  // namespace

int main() {
    Game::Start();
    return RunningTweens() ? 0 : 1;
}
