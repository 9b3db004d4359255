// Lengths and directions of Vec2 and Vec3.
#pragma once

#include <cmath>

#include "engine/base/Types.h"

constexpr float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
constexpr float Dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
// Of x (right) and z (ahead) it is -y, of y (up) and z it is x.
constexpr Vec3 Cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }

template <class Vector>
float Length(Vector v) {
    return std::sqrt(Dot(v, v));
}
// All zero for what is next to nothing.
template <class Vector>
Vector Normalized(Vector v) {
    const float length = Length(v);
    return length > 1e-5f ? v * (1 / length) : Vector{};
}
