// Directions on the green.
#pragma once

#include "core/Angles.h"
#include "engine/base/Vectors.h"

namespace plane {
inline float Squared(Vec2 a) { return Dot(a, a); }
// Degrees from forward towards the right.
inline double Bearing(Vec2 way) { return Angles::ArcTan2(way.x, way.y) * 180 / Angles::kPi; }
}  // namespace plane
