// Calculations with directions on the green.
#pragma once

#include "core/Angles.h"
#include "engine/base/Vectors.h"

namespace plane {
inline float Squared(Vec2 a) { return Dot(a, a); }
// Degrees clockwise from forward.
inline double Bearing(Vec2 way) { return Angles::ArcTan2(way.x, way.y) * 180 / Angles::kPi; }
}  // namespace plane
