// Calculations with directions on the green.
#pragma once

#include "core/Angles.h"
#include "engine/base/Vectors.h"

namespace plane {
inline float SquaredLength(Vec2 a) { return Dot(a, a); }
// The bearing of a direction, in degrees clockwise from forward.
inline double Bearing(Vec2 direction) { return Angles::ArcTan2(direction.x, direction.y) * 180 / Angles::kPi; }
}  // namespace plane
