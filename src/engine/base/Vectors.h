// Lengths and directions of Vec2 and Vec3.
#pragma once

#include <cmath>

#include "engine/base/Types.h"

constexpr float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
constexpr float Dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
// With x to the right, y up and z ahead, Cross(x, z) is -y and Cross(y, z) is x.
constexpr Vec3 Cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }

template <class Vector>
float Length(Vector v) {
    return std::sqrt(Dot(v, v));
}
// Zero for a vector of almost no length.
template <class Vector>
Vector Normalized(Vector v) {
    const float length = Length(v);
    return length > 1e-5f ? v * (1 / length) : Vector{};
}
