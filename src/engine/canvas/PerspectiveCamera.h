// Projects points of a 3D space onto a flat picture, as a camera sees them. x is right, y up, z ahead.
//     PerspectiveCamera camera{.position = {0, 2, -5}, .aspect = 0.5f};
//     camera.AddProjected(corners, shape);
// The added corners are 0 to 1 across the picture: scale them to the graphic's box for Brush::DrawPolygon.
#pragma once

#include <span>
#include <vector>

#include "engine/base/Types.h"

struct PerspectiveCamera {
    // `forward` and `up` have length 1 and are at right angles.
    Vec3 position, forward{0, 0, 1}, up{0, 1, 0};
    // `fieldOfView`: degrees from bottom to top. `aspect`: width / height. `nearClip`: see AddProjected.
    float fieldOfView = 45, aspect = 1, nearClip = 0.3f;

    Vec3 Right() const;
    Vec3 Project(Vec3 point) const;  // x and y: 0 to 1 from the bottom-left corner; z: depth
    // The direction, of length 1, from the camera through a point of the picture: 0 to 1 from the bottom-left corner.
    Vec3 RayDirection(Vec2 viewPoint) const;
    // Adds the corners of a convex shape as the camera sees it, 0 to 1 as in Project. Parts closer than `nearClip`, or
    // behind the camera, are cut off.
    void AddProjected(std::vector<Vec2>& corners, std::span<const Vec3> shape) const;
};
