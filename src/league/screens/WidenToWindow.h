#pragma once

#include <algorithm>

#include "engine/canvas/Canvas.h"

// Widens a box on both sides to the width of the window, which may be wider than the screen's layout.
inline Box WidenToWindow(const Box& box) {
    const InterfaceCamera& camera = Canvas::Camera();
    const float width = std::max(static_cast<float>(camera.Width()) / camera.PixelsPerUnit(), box.width);
    return {box.x - (width - box.width) / 2, box.y, width, box.height};
}
