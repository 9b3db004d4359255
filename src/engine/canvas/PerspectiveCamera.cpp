#include "engine/canvas/PerspectiveCamera.h"

#include "engine/base/Vectors.h"

namespace {
// Half of the height that is visible at a distance of one unit.
float TanHalfFieldOfView(float fieldOfView) { return std::tan(fieldOfView * 3.14159265f / 360); }
}  // namespace

Vec3 PerspectiveCamera::Right() const { return Cross(up, forward); }

Vec3 PerspectiveCamera::Project(Vec3 point) const {
    const Vec3 way = point - position;
    const float depth = Dot(way, forward), high = 2 * TanHalfFieldOfView(fieldOfView) * depth;
    return {Dot(way, Right()) / (high * aspect) + 0.5f, Dot(way, up) / high + 0.5f, depth};
}

Vec3 PerspectiveCamera::RayDirection(Vec2 seen) const {
    const float high = 2 * TanHalfFieldOfView(fieldOfView);
    return Normalized(forward + Right() * ((seen.x - 0.5f) * high * aspect) + up * ((seen.y - 0.5f) * high));
}

void PerspectiveCamera::Add(std::vector<Vec2>& corners, std::span<const Vec3> shape) const {
    if (shape.empty()) return;
    const float high = 2 * TanHalfFieldOfView(fieldOfView);
    const Vec3 right = Right();
    const auto add = [&](Vec3 way, float depth) {
        corners.push_back({Dot(way, right) / (high * aspect * depth) + 0.5f, Dot(way, up) / (high * depth) + 0.5f});
    };
    Vec3 before = shape.back() - position;
    float depthBefore = Dot(before, forward);
    for (const Vec3 corner : shape) {
        const Vec3 way = corner - position;
        const float depth = Dot(way, forward);
        if ((depth < nearClip) != (depthBefore < nearClip)) {
            const float part = (nearClip - depthBefore) / (depth - depthBefore);
            add(before + (way - before) * part, nearClip);
        }
        if (depth >= nearClip) add(way, depth);
        before = way;
        depthBefore = depth;
    }
}
