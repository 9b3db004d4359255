// Projects points of a 3D space onto a flat picture, as a camera sees them. x is right, y up, z ahead.
//     Perspective camera{.place = {0, 2, -5}, .aspect = 0.5f};
//     camera.Add(corners, shape);      adds places from 0 to 1: scale them to the graphic's box for Brush::Polygon
#pragma once

#include <span>
#include <vector>

#include "engine/base/Types.h"

struct Perspective {
    // `ahead` and `up` have length 1 and are at right angles.
    Vec3 place, ahead{0, 0, 1}, up{0, 1, 0};
    // `fieldOfView`: degrees from bottom to top. `aspect`: width / height. `nearest`: see Add.
    float fieldOfView = 45, aspect = 1, nearest = 0.3f;

    Vec3 Right() const;
    Vec3 Seen(Vec3 point) const;    // x and y: 0 to 1 from the bottom-left corner; z: depth
    Vec3 Through(Vec2 seen) const;  // the direction from the camera to that place
    // Adds the corners of a convex shape as the camera sees it, 0 to 1 as in Seen. Parts closer than `nearest`, or
    // behind the camera, are cut off.
    void Add(std::vector<Vec2>& corners, std::span<const Vec3> shape) const;
};
