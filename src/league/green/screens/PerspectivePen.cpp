/*
 * Turns polygons in space into polygons for the brush. DrawPolygon projects the corners through
 * the camera, scales them to the picture's box and skips what cannot be seen; discs and lines are
 * built as polygons and take the same path.
 */
#include "league/green/screens/PerspectivePen.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "league/screens/WidenToWindow.h"

void PerspectivePen::DrawPolygon(std::span<const Vec3> corners, Color color) {
    // One buffer serves all pens and keeps its memory between calls, so drawing must stay on one
    // thread.
    static std::vector<Vec2> projected;
    projected.clear();
    camera.AddProjected(projected, corners);
    if (projected.size() < 3 || color.a <= 0) return;
    for (Vec2& corner : projected) corner = ToBrushPosition(corner);
    const Box visible = WidenToWindow(box);
    const auto areAllCorners = [](auto isOutside) { return std::ranges::all_of(projected, isOutside); };
    // Only a polygon that lies wholly beyond one edge is skipped. One with corners beyond
    // different edges may still cross the picture.
    if (areAllCorners([&](Vec2 p) { return p.x < visible.x; }) ||
        areAllCorners([&](Vec2 p) { return p.x > visible.Right(); }) ||
        areAllCorners([&](Vec2 p) { return p.y < visible.y; }) ||
        areAllCorners([&](Vec2 p) { return p.y > visible.Top(); }))
        return;
    brush_.DrawPolygon(projected, color);
}

void PerspectivePen::DrawDisc(Vec3 middle, Vec3 right, Vec3 up, Color color, int corners) {
    static std::array<Vec3, 48> outline;
    // More than 48 corners would overrun the outline.
    corners = std::min(corners, static_cast<int>(outline.size()));
    for (int i = 0; i < corners; ++i) {
        const float angle = static_cast<float>(i) * 6.2831853f / static_cast<float>(corners);
        outline[i] = middle + right * std::cos(angle) + up * std::sin(angle);
    }
    DrawPolygon(std::span(outline).first(corners), color);
}
