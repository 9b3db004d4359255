// What a drawn frame costs, in headless runs that draw no other one.
#pragma once

#include "Ratio.h"
#include "ShownPainter.h"
#include "engine/scene/Scene.h"

namespace Frames {
inline std::shared_ptr<ShownPainter> painter;

inline void Begin() {  // before the game starts
    painter = std::make_shared<ShownPainter>();
    painter->seen = false;
    CanvasPorts::Set(std::shared_ptr<Painter>(painter));
}
inline double Seconds() {
    painter->seen = true;
    const double start = Worked();
    Scene::RunFrame(1 / 60.0);
    painter->seen = false;
    return Worked() - start;
}
}  // namespace Frames
