// Draws flat shapes that are placed in three-dimensional space.
#pragma once

#include <initializer_list>
#include <span>
#include <vector>

#include "engine/canvas/Brush.h"
#include "engine/canvas/Perspective.h"

constexpr Color kWhite{1, 1, 1, 1};

class GreenPen {
public:
    // `box`: the whole picture, in the brush's units.
    GreenPen(Brush& brush, const Perspective& eye, const Box& box) : eye(eye), box(box), brush_(brush) {}
    GreenPen For(const Perspective& other) const { return GreenPen(brush_, other, box); }
    const Perspective& eye;
    const Box& box;

    void Shape(std::span<const Vec3> corners, Color color);
    void Shape(std::initializer_list<Vec3> corners, Color color) {
        Shape(std::span(corners.begin(), corners.size()), color);
    }
    // A disc or an ellipse; `right` and `up` are radii at right angles to each other.
    void Disc(Vec3 middle, Vec3 right, Vec3 up, Color color, int corners = 20);
    void Line(Vec3 from, Vec3 to, Vec3 aside, Color color) {  // `aside`: half its width
        Shape({from - aside, from + aside, to + aside, to - aside}, color);
    }
    void Fill(const Box& part, Color color) { brush_.Fill(part, color); }
    void Flat(std::span<const Vec2> corners, Color color) { brush_.Polygon(corners, color); }

    Vec2 At(Vec2 seen) const { return {box.x + seen.x * box.width, box.y + seen.y * box.height}; }

private:
    Brush& brush_;
};
