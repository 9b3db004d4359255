#pragma once

#include <algorithm>

#include "engine/canvas/Canvas.h"

// What is drawn on a page, and what a wide window shows beside it.
inline Box AcrossWindow(const Box& box) {
    const InterfaceCamera& camera = Canvas::Camera();
    const float width = std::max(static_cast<float>(camera.Width()) / camera.PixelsPerUnit(), box.width);
    return {box.x - (width - box.width) / 2, box.y, width, box.height};
}
