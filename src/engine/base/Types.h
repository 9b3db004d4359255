// Points, boxes, insets and colours. Units are design units, y points up, angles are degrees counter-clockwise.
#pragma once

#include <cstdint>

// Small value types for geometry and colour, with arithmetic that works on each component and can
// run at compile time. Default vectors, boxes and insets are zero, but a default colour is opaque
// white, which changes nothing when multiplied into another colour. Equality is exact, so values
// that differ only by rounding are unequal.
struct Vec2 {
    float x = 0, y = 0;
    bool operator==(const Vec2&) const = default;
};
constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
constexpr Vec2 operator*(Vec2 a, float f) { return {a.x * f, a.y * f}; }

struct Vec3 {
    float x = 0, y = 0, z = 0;
    bool operator==(const Vec3&) const = default;
};
constexpr Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
constexpr Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
constexpr Vec3 operator*(Vec3 a, float f) { return {a.x * f, a.y * f, a.z * f}; }

struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color&) const = default;
};
// Alpha takes part like the other channels, and nothing is clamped: p + (q - p) * 0.5f is halfway
// between two colours, and white plus white is 2 in each channel.
constexpr Color operator+(Color p, Color q) { return {p.r + q.r, p.g + q.g, p.b + q.b, p.a + q.a}; }
constexpr Color operator-(Color p, Color q) { return {p.r - q.r, p.g - q.g, p.b - q.b, p.a - q.a}; }
constexpr Color operator*(Color p, float f) { return {p.r * f, p.g * f, p.b * f, p.a * f}; }

// An upright box; (x, y) is its bottom-left corner.
struct Box {
    float x = 0, y = 0, width = 0, height = 0;
    float Right() const { return x + width; }
    float Top() const { return y + height; }
    // The left and bottom edges belong to the box, the right and top ones do not. With x = 0 and
    // width = 10, 0 is inside and 10 is not, so a point on the edge between two adjoining boxes is
    // in one of them only. A box without width or height contains nothing.
    bool Contains(Vec2 p) const { return p.x >= x && p.x < Right() && p.y >= y && p.y < Top(); }
    bool operator==(const Box&) const = default;
};

struct Insets {
    float left = 0, top = 0, right = 0, bottom = 0;
    bool operator==(const Insets&) const = default;
};
