// A position or a direction on a course map, in metres: x to the right, y forward.
#pragma once

#include <cmath>

struct Vector2Double {
    double x = 0, y = 0;

    static const Vector2Double zero;
    static double Distance(const Vector2Double& a, const Vector2Double& b) { return (a - b).magnitude(); }
    static double Dot(const Vector2Double& a, const Vector2Double& b) { return a.x * b.x + a.y * b.y; }
    static Vector2Double Normalize(Vector2Double v) {
        v.Normalize();
        return v;
    }

    double magnitude() const { return std::sqrt(x * x + y * y); }
    Vector2Double normalized() const { return Normalize(*this); }
    void Normalize() {  // a vector of almost no length becomes {0, 0}
        const double length = magnitude();
        *this = length > double{1e-5f} ? Vector2Double{x / length, y / length} : Vector2Double{};
    }
    friend Vector2Double operator-(const Vector2Double& a, const Vector2Double& b) { return {a.x - b.x, a.y - b.y}; }
    friend bool operator==(const Vector2Double&, const Vector2Double&) = default;
};
inline constexpr Vector2Double Vector2Double::zero{};
