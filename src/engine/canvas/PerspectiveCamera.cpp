/*
 * Projects by dividing a point's offset from the camera by the size of the visible area at its
 * depth, and shifts the result so that 0.5 is the middle of the picture. RayDirection reverses
 * this for a direction. AddProjected clips shapes at the near plane before it divides; Project
 * doesn't, so check that its z is positive before using x and y.
 */
#include "engine/canvas/PerspectiveCamera.h"

#include "engine/base/Vectors.h"

namespace {
// Half of the height that is visible at a distance of one unit.
float TanHalfFieldOfView(float fieldOfView) { return std::tan(fieldOfView * 3.14159265f / 360); }
}  // namespace

Vec3 PerspectiveCamera::Right() const { return Cross(up, forward); }

Vec3 PerspectiveCamera::Project(Vec3 point) const {
    const Vec3 offset = point - position;
    const float depth = Dot(offset, forward), visibleHeight = 2 * TanHalfFieldOfView(fieldOfView) * depth;
    return {Dot(offset, Right()) / (visibleHeight * aspect) + 0.5f, Dot(offset, up) / visibleHeight + 0.5f, depth};
}

Vec3 PerspectiveCamera::RayDirection(Vec2 viewPoint) const {
    const float visibleHeight = 2 * TanHalfFieldOfView(fieldOfView);
    return Normalized(forward + Right() * ((viewPoint.x - 0.5f) * visibleHeight * aspect) +
                      up * ((viewPoint.y - 0.5f) * visibleHeight));
}

void PerspectiveCamera::AddProjected(std::vector<Vec2>& corners, std::span<const Vec3> shape) const {
    if (shape.empty()) return;
    const float visibleHeight = 2 * TanHalfFieldOfView(fieldOfView);
    const Vec3 right = Right();
    const auto addCorner = [&](Vec3 offset, float depth) {
        corners.push_back({Dot(offset, right) / (visibleHeight * aspect * depth) + 0.5f,
                           Dot(offset, up) / (visibleHeight * depth) + 0.5f});
    };
    // Starting with the last corner includes the edge that closes the shape.
    Vec3 previous = shape.back() - position;
    float previousDepth = Dot(previous, forward);
    for (const Vec3 corner : shape) {
        const Vec3 offset = corner - position;
        const float depth = Dot(offset, forward);
        // One end of the edge is in front of the near plane and the other isn't, so the depths
        // differ and the division can't be by zero.
        if ((depth < nearClip) != (previousDepth < nearClip)) {
            const float fraction = (nearClip - previousDepth) / (depth - previousDepth);
            addCorner(previous + (offset - previous) * fraction, nearClip);
        }
        if (depth >= nearClip) addCorner(offset, depth);
        previous = offset;
        previousDepth = depth;
    }
}
