/*
 * Finds where a point appears by dividing its distance to the side and upwards by the size of the
 * area that is visible at its depth. Through goes the other way, from a place to a direction. Only
 * Add cuts at `nearest`; Seen divides by any depth, so its x and y mean nothing unless z is above
 * 0.
 */
#include "engine/canvas/Perspective.h"

#include "engine/base/Vectors.h"

namespace {
// Half of the height that is seen one unit ahead.
float HalfSpread(float fieldOfView) { return std::tan(fieldOfView * 3.14159265f / 360); }
}  // namespace

Vec3 Perspective::Right() const { return Cross(up, ahead); }

Vec3 Perspective::Seen(Vec3 point) const {
    const Vec3 way = point - place;
    const float depth = Dot(way, ahead), high = 2 * HalfSpread(fieldOfView) * depth;
    return {Dot(way, Right()) / (high * aspect) + 0.5f, Dot(way, up) / high + 0.5f, depth};
}

Vec3 Perspective::Through(Vec2 seen) const {
    const float high = 2 * HalfSpread(fieldOfView);
    return Normalized(ahead + Right() * ((seen.x - 0.5f) * high * aspect) + up * ((seen.y - 0.5f) * high));
}

void Perspective::Add(std::vector<Vec2>& corners, std::span<const Vec3> shape) const {
    if (shape.empty()) return;
    const float high = 2 * HalfSpread(fieldOfView);
    const Vec3 right = Right();
    const auto add = [&](Vec3 way, float depth) {
        corners.push_back({Dot(way, right) / (high * aspect * depth) + 0.5f, Dot(way, up) / (high * depth) + 0.5f});
    };
    Vec3 before = shape.back() - place;
    float depthBefore = Dot(before, ahead);
    for (const Vec3 corner : shape) {
        const Vec3 way = corner - place;
        const float depth = Dot(way, ahead);
        if ((depth < nearest) != (depthBefore < nearest)) {
            // The edge crosses the near plane. From depth 0.1 to 0.5 with `nearest` 0.3, part is
            // 0.2 / 0.4 = 0.5, its middle.
            const float part = (nearest - depthBefore) / (depth - depthBefore);
            add(before + (way - before) * part, nearest);
        }
        if (depth >= nearest) add(way, depth);
        before = way;
        depthBefore = depth;
    }
}
