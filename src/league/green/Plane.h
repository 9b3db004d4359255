// Places on the green as single-precision vectors.
#pragma once

#include <cmath>

#include "core/Angles.h"
#include "engine/base/Types.h"

namespace plane {
inline float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
inline float Squared(Vec2 a) { return Dot(a, a); }
inline float Length(Vec2 a) { return std::sqrt(Squared(a)); }
inline Vec2 Normalized(Vec2 a) {
    const float length = Length(a);
    return length > 1e-5f ? Vec2{a.x / length, a.y / length} : Vec2{};
}
// Degrees from forward towards the right.
inline double Bearing(Vec2 way) { return Angles::ArcTan2(way.x, way.y) * 180 / Angles::kPi; }
}  // namespace plane
