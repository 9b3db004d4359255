// What a camera in a room sees, as places on a flat picture. x right, y up, z ahead.
//     Perspective camera{.place = {0, 2, -5}, .aspect = 0.5f};
//     camera.Add(corners, shape);      brush.Polygon(corners, color);
#pragma once

#include <span>
#include <vector>

#include "engine/base/Types.h"

struct Perspective {
    Vec3 place, ahead{0, 0, 1}, up{0, 1, 0};             // both directions of length 1, one square to the other
    float fieldOfView = 45, aspect = 1, nearest = 0.3f;  // degrees from bottom to top; width by height

    Vec3 Right() const;
    Vec3 Seen(Vec3 point) const;    // x and y 0 to 1 from the left-bottom corner; z is the depth
    Vec3 Through(Vec2 seen) const;  // the direction of that place
    // The corners of a convex shape, cut off at `nearest`; none are added for what lies behind.
    void Add(std::vector<Vec2>& corners, std::span<const Vec3> shape) const;
};
