#include "league/green/screens/PerspectivePen.h"

#include <algorithm>
#include <array>
#include <cmath>

void PerspectivePen::DrawPolygon(std::span<const Vec3> corners, Color color) {
    static std::vector<Vec2> seen;
    seen.clear();
    eye.Add(seen, corners);
    if (seen.size() < 3 || color.a <= 0) return;
    const auto all = [](auto beyond) { return std::ranges::all_of(seen, beyond); };
    if (all([](Vec2 p) { return p.x < 0; }) || all([](Vec2 p) { return p.x > 1; }) ||
        all([](Vec2 p) { return p.y < 0; }) || all([](Vec2 p) { return p.y > 1; }))
        return;
    for (Vec2& place : seen) place = At(place);
    brush_.Polygon(seen, color);
}

void PerspectivePen::DrawDisc(Vec3 middle, Vec3 right, Vec3 up, Color color, int corners) {
    static std::array<Vec3, 48> around;
    corners = std::min(corners, static_cast<int>(around.size()));
    for (int i = 0; i < corners; ++i) {
        const float angle = static_cast<float>(i) * 6.2831853f / static_cast<float>(corners);
        around[i] = middle + right * std::cos(angle) + up * std::sin(angle);
    }
    DrawPolygon(std::span(around).first(corners), color);
}
