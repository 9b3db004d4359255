#include "engine/sdl/Polygons.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Vectors.h"

namespace {
constexpr int kLines = 4;  // looked at in each row

int Floor(float value) { return static_cast<int>(std::floor(value)); }
int Ceil(float value) { return static_cast<int>(std::ceil(value)); }
}  // namespace

void PolygonRows::Cover(std::span<const Vec2> corners, const SDL_Rect& clip) {
    for (auto& boxes : boxes_) boxes.clear();
    if (corners.size() < 3 || clip.w <= 0 || clip.h <= 0) return;
    const auto [lowest, highest] =
        std::minmax_element(corners.begin(), corners.end(), [](Vec2 a, Vec2 b) { return a.y < b.y; });
    const auto top = static_cast<float>(clip.y), bottom = static_cast<float>(clip.y + clip.h);
    if (!(lowest->y < bottom && highest->y > top)) return;
    const int first = Floor(std::max(lowest->y, top)), end = Ceil(std::min(highest->y, bottom));
    const auto left = static_cast<float>(clip.x), right = static_cast<float>(clip.x + clip.w);
    lines_.assign(static_cast<std::size_t>(end - first) * kLines, {right, left});

    // Line k lies at first + (k + 1/2) / kLines.
    const auto lineAfter = [&](float y) { return Ceil((y - static_cast<float>(first)) * kLines - 0.5f); };
    for (std::size_t i = 0; i < corners.size(); ++i) {
        Vec2 a = corners[i], b = corners[(i + 1) % corners.size()];
        if (a.y > b.y) std::swap(a, b);
        const int from = std::max(lineAfter(std::max(a.y, top)), 0);
        const int to = std::min(lineAfter(std::min(b.y, bottom)), static_cast<int>(lines_.size()));
        if (from >= to) continue;
        const float step = (b.x - a.x) / (b.y - a.y) / kLines;
        const float start = static_cast<float>(first) + 0.5f / kLines - a.y;
        for (int k = from; k < to; ++k) {
            const float x = a.x + step * (start * kLines + static_cast<float>(k));
            Reach& line = lines_[k];
            line.left = std::max(std::min(line.left, x), left);
            line.right = std::min(std::max(line.right, x), right);
        }
    }

    for (int y = first; y < end; ++y) {
        const Reach* const lines = &lines_[static_cast<std::size_t>(y - first) * kLines];
        Reach inner = lines[0], outer = lines[0];
        for (int k = 1; k < kLines; ++k) {
            inner = {std::max(inner.left, lines[k].left), std::min(inner.right, lines[k].right)};
            outer = {std::min(outer.left, lines[k].left), std::max(outer.right, lines[k].right)};
        }
        if (outer.left >= outer.right) continue;
        const int from = Ceil(inner.left), to = Floor(inner.right);
        if (from >= to) {
            AddEdge(lines, Floor(outer.left), Ceil(outer.right), y);
            continue;
        }
        AddEdge(lines, Floor(outer.left), from, y);
        Add(kLevels, from, to, y);
        AddEdge(lines, to, Ceil(outer.right), y);
    }
}

void PolygonRows::Add(int level, int from, int to, int y) {
    if (level == 0 || from >= to) return;
    auto& boxes = boxes_[level];
    if (!boxes.empty()) {  // upright sides make one high box
        SDL_Rect& last = boxes.back();
        if (last.x == from && last.w == to - from && last.y + last.h == y) {
            ++last.h;
            return;
        }
    }
    boxes.push_back({from, y, to - from, 1});
}

void PolygonRows::AddEdge(const Reach* lines, int from, int to, int y) {
    int start = from, level = 0;
    for (int x = from; x < to; ++x) {
        const auto left = static_cast<float>(x), right = left + 1;
        float covered = 0;
        for (int k = 0; k < kLines; ++k)
            covered += std::max(0.f, std::min(lines[k].right, right) - std::max(lines[k].left, left));
        const int now = static_cast<int>(covered * kLevels / kLines + 0.5f);
        if (now != level) {
            Add(level, start, x, y);
            start = x;
            level = now;
        }
    }
    Add(level, start, to, y);
}

void AddPolygon(std::span<const Vec2> corners, SDL_Color color, std::vector<SDL_Vertex>& vertices,
                std::vector<int>& indices) {
    const int count = static_cast<int>(corners.size());
    if (count < 3) return;
    float area = 0, around = 0;
    for (int i = 0; i < count; ++i) {
        const Vec2 a = corners[i], b = corners[(i + 1) % count];
        area += (a.x * b.y - b.x * a.y) / 2;
        around += Length(b - a);
    }
    if (area == 0) return;
    const float side = area > 0 ? 1.f : -1.f;
    const float inward = std::min(0.5f, std::abs(area) / around);  // thin shapes have less than half a pixel inside
    const auto outside = [side](Vec2 from, Vec2 to) {
        const Vec2 along = Normalized(to - from);
        return Vec2{along.y * side, -along.x * side};
    };
    const int first = static_cast<int>(vertices.size());
    SDL_Color clear = color;
    clear.a = 0;
    for (int i = 0; i < count; ++i) {
        const Vec2 corner = corners[i];
        const Vec2 before = outside(corners[(i + count - 1) % count], corner);
        const Vec2 after = outside(corner, corners[(i + 1) % count]);
        const Vec2 out = (before + after) * (1 / std::max(1 + Dot(before, after), 0.25f));
        const Vec2 inner = corner - out * inward, outer = corner + out * 0.5f;
        vertices.push_back({{inner.x, inner.y}, color, {}});
        vertices.push_back({{outer.x, outer.y}, clear, {}});
    }
    for (int i = 0; i < count; ++i) {
        const int here = first + i * 2, next = first + (i + 1) % count * 2;
        if (i > 0 && i + 1 < count) indices.insert(indices.end(), {first, here, next});
        indices.insert(indices.end(), {here, here + 1, next + 1, next + 1, next, here});
    }
}
