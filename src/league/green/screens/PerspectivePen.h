// Draws flat shapes that are placed in three-dimensional space.
#pragma once

#include <initializer_list>
#include <span>
#include <vector>

#include "engine/canvas/Brush.h"
#include "engine/canvas/PerspectiveCamera.h"

constexpr Color kWhite{1, 1, 1, 1};

class PerspectivePen {
public:
    // `box`: the whole picture, in the brush's units.
    PerspectivePen(Brush& brush, const PerspectiveCamera& camera, const Box& box)
        : camera(camera), box(box), brush_(brush) {}
    PerspectivePen WithCamera(const PerspectiveCamera& camera) const { return PerspectivePen(brush_, camera, box); }
    const PerspectiveCamera& camera;
    const Box& box;

    void DrawPolygon(std::span<const Vec3> corners, Color color);
    void DrawPolygon(std::initializer_list<Vec3> corners, Color color) {
        DrawPolygon(std::span(corners.begin(), corners.size()), color);
    }
    // A disc or an ellipse; `right` and `up` are radii at right angles to each other.
    void DrawDisc(Vec3 middle, Vec3 right, Vec3 up, Color color, int corners = 20);
    // `halfWidth` leads from the middle of the line to its edge: its length is half the line's width.
    void DrawLine(Vec3 from, Vec3 to, Vec3 halfWidth, Color color) {
        DrawPolygon({from - halfWidth, from + halfWidth, to + halfWidth, to - halfWidth}, color);
    }
    void Fill(const Box& area, Color color) { brush_.Fill(area, color); }
    void DrawPolygon2D(std::span<const Vec2> corners, Color color) { brush_.DrawPolygon(corners, color); }

    // Converts a position in the picture, 0 to 1 from its bottom-left corner, to the brush's units.
    Vec2 ToBrushPosition(Vec2 picturePosition) const {
        return {box.x + picturePosition.x * box.width, box.y + picturePosition.y * box.height};
    }

private:
    Brush& brush_;
};
