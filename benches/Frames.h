// What a drawn frame costs, in headless runs that draw no other one.
#pragma once

#include "Ratio.h"
#include "ShownPainter.h"
#include "app/Game.h"
#include "data/conf/AutoLoadConf.h"
#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/scene/Scene.h"
#include "engine/sdl/Platform.h"
#include "ui/framework/UIController.h"

namespace Frames {
inline std::shared_ptr<ShownPainter> painter;

inline void StartGame() {  // with its tables, and without a screen
    Log::Quiet(true);
    Platform::StartHeadless();
    painter = std::make_shared<ShownPainter>();
    painter->seen = false;
    CanvasPorts::Set(std::shared_ptr<Painter>(painter));
    Canvas::SetWindow(720, 1280);
    Game::Start();
    AutoLoadConf::LoadAll();
    UIController::Instance().defaultUISettings.firstScreen.clear();
    Scene::RunFrame(0.01);
}
inline double Seconds() {
    painter->seen = true;
    const double start = Worked();
    Scene::RunFrame(1 / 60.0);
    painter->seen = false;
    return Worked() - start;
}
}  // namespace Frames
