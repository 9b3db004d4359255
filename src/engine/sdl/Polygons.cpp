#include "engine/sdl/Polygons.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Vectors.h"
#include "engine/sdl/Picture.h"

namespace {
constexpr int kLines = 4;  // looked at in each row

int Floor(float value) { return static_cast<int>(std::floor(value)); }
int Ceil(float value) { return static_cast<int>(std::ceil(value)); }

// Over an opaque pixel, red with blue and green by itself.
std::uint32_t Mixed(std::uint32_t below, SDL_Color color, std::uint32_t alpha) {
    const auto part = [alpha, rest = 255 - alpha](std::uint32_t above, std::uint32_t under) {
        const std::uint32_t sum = above * alpha + under * rest + 0x800080;
        return (sum + (sum >> 8 & 0xFF00FF)) >> 8 & 0xFF00FF;
    };
    const auto red = static_cast<std::uint32_t>(color.r) << 16;
    return 0xFF000000 | part(red | color.b, below & 0xFF00FF) | part(color.g, below >> 8 & 0xFF) << 8;
}
}  // namespace

void PolygonRows::FillRow(int y, int from, int to, SDL_Color color) {
    std::uint32_t* const row = Row(y);
    if (color.a < 255) {
        for (int x = from; x < to; ++x) row[x] = Mixed(row[x], color, color.a);
        return;
    }
    // Copying a row is several times quicker than writing each pixel.
    const std::uint32_t pixel = Mixed(0, color, 255);
    if (plain_.empty() || plain_.front() != pixel) plain_.clear();
    if (std::ssize(plain_) < to - from) plain_.resize(static_cast<std::size_t>(to - from), pixel);
    std::copy_n(plain_.begin(), to - from, row + from);
}

void PolygonRows::Begin(int width, int height) {
    top_ = bottom_ = 0;
    if (width == width_ && height == height_) return;
    pixels_ = std::make_unique_for_overwrite<std::uint32_t[]>(static_cast<std::size_t>(width) * height);
    width_ = width;
    height_ = height;
}

void PolygonRows::Take(int from, int to, bool hidden) {
    if (Empty()) top_ = bottom_ = from;
    const auto read = [this](int first, int end) {
        const SDL_Rect rows{0, first, width_, end - first};
        if (first < end) SDL_RenderReadPixels(renderer_, &rows, SDL_PIXELFORMAT_ARGB8888, Row(first), width_ * 4);
    };
    // Rows between the new ones and those that are here come along, and nothing hides them.
    read(hidden ? to : from, top_);
    read(bottom_, hidden ? from : to);
    top_ = std::min(top_, from);
    bottom_ = std::max(bottom_, to);
}

void PolygonRows::PutBack() {
    if (Empty()) return;
    const SDL_Rect rows{0, top_, width_, bottom_ - top_};
    SDL_UpdateTexture(SDL_GetRenderTarget(renderer_), &rows, Row(top_), width_ * 4);
    top_ = bottom_ = 0;
}

void PolygonRows::Fill(const SDL_Rect& box, const SDL_Rect& clip, SDL_Color color) {
    SDL_Rect seen;
    if (color.a == 0 || !SDL_IntersectRect(&box, &clip, &seen)) return;
    Take(seen.y, seen.y + seen.h, color.a == 255 && seen.w == width_);
    for (int y = seen.y; y < seen.y + seen.h; ++y) FillRow(y, seen.x, seen.x + seen.w, color);
}

void PolygonRows::Picture(SDL_Surface* pixels, std::span<const SDL_Vertex, 3> corners, const SDL_Rect& clip) {
    const SDL_Vertex &a = corners[0], &b = corners[1], &c = corners[2];
    const float bx = b.position.x - a.position.x, by = b.position.y - a.position.y;
    const float cx = c.position.x - a.position.x, cy = c.position.y - a.position.y;
    const float size = bx * cy - by * cx;
    if (size == 0) return;
    // A place in the picture, counted in its pixels, changes evenly over the target.
    struct Slope {
        double x, y, start;
        int length;
    };
    const auto slope = [&](float atA, float atB, float atC, int length) {
        const double toB = (atB - atA) * static_cast<float>(length), toC = (atC - atA) * static_cast<float>(length);
        const double x = (toB * cy - toC * by) / size, y = (toC * bx - toB * cx) / size;
        return Slope{x, y, atA * static_cast<float>(length) - x * a.position.x - y * a.position.y, length};
    };
    const Slope across = slope(a.tex_coord.x, b.tex_coord.x, c.tex_coord.x, pixels->w);
    const Slope down = slope(a.tex_coord.y, b.tex_coord.y, c.tex_coord.y, pixels->h);
    Take(clip.y, clip.y + clip.h, false);
    for (int y = clip.y; y < clip.y + clip.h; ++y) {
        int from = clip.x, to = clip.x + clip.w;
        const auto at = [y](const Slope& s, int x) { return s.start + s.x * (x + 0.5) + s.y * (y + 0.5); };
        for (const Slope& s : {across, down}) {  // only where the picture is
            const double first = at(s, 0);
            if (s.x == 0) {
                if (first < 0 || first >= s.length) to = from;
                continue;
            }
            const auto [enter, leave] = std::minmax({-first / s.x, (s.length - first) / s.x});
            from = std::max(from, static_cast<int>(std::ceil(std::clamp(enter, -1e6, 1e6))));
            to = std::min(to, static_cast<int>(std::ceil(std::clamp(leave, -1e6, 1e6))));
        }
        if (from >= to) continue;
        constexpr double kPart = 65536;
        auto u = static_cast<std::int64_t>(at(across, from) * kPart),
             v = static_cast<std::int64_t>(at(down, from) * kPart);
        const auto right = static_cast<std::int64_t>(across.x * kPart),
                   below = static_cast<std::int64_t>(down.x * kPart);
        std::uint32_t* const row = Row(y);
        for (int x = from; x < to; ++x, u += right, v += below) {
            const int column = std::clamp(static_cast<int>(u >> 16), 0, pixels->w - 1);
            const std::uint32_t pixel =
                PixelRow(pixels, std::clamp(static_cast<int>(v >> 16), 0, pixels->h - 1))[column];
            const std::uint32_t alpha = (pixel >> 24) * a.color.a / 255;
            if (alpha == 0) continue;
            row[x] = Mixed(
                row[x], {static_cast<Uint8>(pixel >> 16), static_cast<Uint8>(pixel >> 8), static_cast<Uint8>(pixel), 0},
                alpha);
        }
    }
}

void PolygonRows::Polygon(std::span<const Vec2> corners, const SDL_Rect& clip, SDL_Color color) {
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

    Take(first, end, false);
    for (int y = first; y < end; ++y) {
        const Reach* const lines = &lines_[static_cast<std::size_t>(y - first) * kLines];
        Reach inner = lines[0], outer = lines[0];
        for (int k = 1; k < kLines; ++k) {
            inner = {std::max(inner.left, lines[k].left), std::min(inner.right, lines[k].right)};
            outer = {std::min(outer.left, lines[k].left), std::max(outer.right, lines[k].right)};
        }
        if (outer.left >= outer.right) continue;
        std::uint32_t* const row = Row(y);
        const auto edge = [&](int from, int to) {
            for (int x = from; x < to; ++x) {
                const auto start = static_cast<float>(x);
                float covered = 0;
                for (int k = 0; k < kLines; ++k)
                    covered += std::max(0.f, std::min(lines[k].right, start + 1) - std::max(lines[k].left, start));
                row[x] = Mixed(row[x], color, static_cast<std::uint32_t>(covered * color.a / kLines + 0.5f));
            }
        };
        const int from = Ceil(inner.left), to = Floor(inner.right);
        if (from >= to) {
            edge(Floor(outer.left), Ceil(outer.right));
            continue;
        }
        edge(Floor(outer.left), from);
        FillRow(y, from, to, color);
        edge(to, Ceil(outer.right));
    }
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
