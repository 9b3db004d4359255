#include "league/green/screens/PerspectivePen.h"

#include <algorithm>
#include <array>
#include <cmath>

void PerspectivePen::DrawPolygon(std::span<const Vec3> corners, Color color) {
    static std::vector<Vec2> projected;
    projected.clear();
    camera.AddProjected(projected, corners);
    if (projected.size() < 3 || color.a <= 0) return;
    const auto areAllCorners = [](auto isOutside) { return std::ranges::all_of(projected, isOutside); };
    if (areAllCorners([](Vec2 p) { return p.x < 0; }) || areAllCorners([](Vec2 p) { return p.x > 1; }) ||
        areAllCorners([](Vec2 p) { return p.y < 0; }) || areAllCorners([](Vec2 p) { return p.y > 1; }))
        return;
    for (Vec2& corner : projected) corner = ToBrushPosition(corner);
    brush_.DrawPolygon(projected, color);
}

void PerspectivePen::DrawDisc(Vec3 middle, Vec3 right, Vec3 up, Color color, int corners) {
    static std::array<Vec3, 48> outline;
    corners = std::min(corners, static_cast<int>(outline.size()));
    for (int i = 0; i < corners; ++i) {
        const float angle = static_cast<float>(i) * 6.2831853f / static_cast<float>(corners);
        outline[i] = middle + right * std::cos(angle) + up * std::sin(angle);
    }
    DrawPolygon(std::span(outline).first(corners), color);
}
