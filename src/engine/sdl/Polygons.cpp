/*
 * Paints convex polygons, boxes and turned pictures into 32-bit pixels on the processor, or turns
 * a polygon into triangles for the renderer. PolygonRows holds one unbroken run of the target's
 * rows: a shape has the missing rows read in and blends into them, and PutBack sends the whole run
 * to the target. Begin sets the size first, and PutBack has to come before the renderer draws or
 * the target changes, as until then the shapes exist only here. A picture puts the run back and
 * borrows its memory. AddPolygon shares none of this state.
 */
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
        // Two channels share one number, 16 bits apart. Each reaches at most 255 * 255 + 128 =
        // 65153, so nothing carries into its neighbour. Together with the next line this divides
        // by 255 and rounds: 255 over 0 at alpha 128 gives 32768, then (32768 + 128) >> 8 = 128.
        const std::uint32_t sum = above * alpha + under * rest + 0x800080;
        return (sum + (sum >> 8 & 0xFF00FF)) >> 8 & 0xFF00FF;
    };
    const auto red = static_cast<std::uint32_t>(color.r) << 16;
    return 0xFF000000 | part(red | color.b, below & 0xFF00FF) | part(color.g, below >> 8 & 0xFF) << 8;
}
}  // namespace

// Clips only x: y must lie within part_ and its row must have been taken.
void PolygonRows::FillRow(int y, int from, int to, SDL_Color color) {
    from = std::max(from, part_.x);
    to = std::min(to, part_.x + part_.w);
    if (from >= to) return;
    std::uint32_t* const row = Row(y);
    if (color.a < 255) {
        for (int x = from; x < to; ++x) row[x] = Mixed(row[x], color, color.a);
        return;
    }
    // Copying a row is several times quicker than writing each pixel.
    const std::uint32_t pixel = Mixed(0, color, 255);
    // plain_ holds a single colour. Another one empties it, so that the resize fills it anew; the
    // same one only adds what is missing.
    if (plain_.empty() || plain_.front() != pixel) plain_.clear();
    if (std::ssize(plain_) < to - from) plain_.resize(static_cast<std::size_t>(to - from), pixel);
    std::copy_n(plain_.begin(), to - from, row + from);
}

// Forgets rows that were not put back. New memory starts undefined, so only rows from top_ up to
// bottom_ mean anything.
void PolygonRows::Begin(int width, int height) {
    top_ = bottom_ = 0;
    open_ = false;
    part_ = {0, 0, width, height};
    if (width == width_ && height == height_) return;
    pixels_ = std::make_unique_for_overwrite<std::uint32_t[]>(static_cast<std::size_t>(width) * height);
    width_ = width;
    height_ = height;
}

// Rows already here are not read again, as that would wipe out shapes not yet put back. With rows
// 10 to 20 here, taking 30 to 35 as hidden reads only the gap from 20 to 30.
void PolygonRows::Take(int from, int to, bool hidden) {
    if (top_ == bottom_) top_ = bottom_ = from;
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
    open_ = false;
    if (top_ == bottom_) return;
    const SDL_Rect rows{0, top_, width_, bottom_ - top_};
    // Nothing is converted here, so the current target has to be an ARGB8888 texture, the same one
    // the rows came from.
    SDL_UpdateTexture(SDL_GetRenderTarget(renderer_), &rows, Row(top_), width_ * 4);
    top_ = bottom_ = 0;
}

void PolygonRows::Fill(const SDL_Rect& box, const SDL_Rect& clip, SDL_Color color) {
    SDL_Rect seen;
    if (color.a == 0 || !SDL_IntersectRect(&box, &clip, &seen) || !SDL_IntersectRect(&seen, &part_, &seen)) return;
    // Only an opaque box as wide as the row may skip reading; otherwise undefined pixels would
    // show beside or through it.
    Take(seen.y, seen.y + seen.h, color.a == 255 && seen.w == width_);
    for (int y = seen.y; y < seen.y + seen.h; ++y) FillRow(y, seen.x, seen.x + seen.w, color);
}

namespace {
// A place along one side of a picture, in 65536ths of its pixels. It changes evenly over the target.
struct Along {
    std::int64_t start, right, down;  // at the first pixel of the target's area; from one pixel to the next
    std::int64_t length;

    std::int64_t At(int x, int y) const { return start + right * x + down * y; }
    // Narrows a stretch of a row to where the place lies within the picture.
    void Narrow(int y, int& from, int& to) const {
        // Counted from the end at which the row comes in.
        const std::int64_t first = right < 0 ? length - 1 - At(0, y) : At(0, y), step = std::abs(right);
        // The first x that reaches the place, by division rounded up, or `to` if that is too late
        // or never happens. From -100000 in steps of 65536, (100000 + 65535) / 65536 = 2, and x =
        // 2 lies at 31072.
        const auto reaches = [&](std::int64_t place) {
            if (first >= place) return 0;
            return step == 0 ? to : static_cast<int>(std::min<std::int64_t>((place - first + step - 1) / step, to));
        };
        from = std::max(from, reaches(0));
        to = reaches(length);
    }
};
}  // namespace

void PolygonRows::Picture(SDL_Surface* pixels, std::span<const SDL_Vertex, 3> corners, const SDL_Rect& area) {
    const SDL_Vertex &a = corners[0], &b = corners[1], &c = corners[2];
    const float bx = b.position.x - a.position.x, by = b.position.y - a.position.y;
    const float cx = c.position.x - a.position.x, cy = c.position.y - a.position.y;
    const float size = bx * cy - by * cx;
    if (std::abs(size) < 0.01f) return;
    // Solves for the steps right and down that lead from corner a's place to those of b and c. A
    // picture 100 pixels wide, upright over 50, moves by 131072, two of its pixels, per step. The
    // added halves sample at pixel centres.
    const auto along = [&](float atA, float atB, float atC, int side) {
        const double length = side * 65536.0, toB = (atB - atA) * length, toC = (atC - atA) * length;
        const double x = (toB * cy - toC * by) / size, y = (toC * bx - toB * cx) / size;
        const double start = atA * length + x * (area.x + 0.5 - a.position.x) + y * (area.y + 0.5 - a.position.y);
        return Along{std::llround(start), std::llround(x), std::llround(y), std::llround(length)};
    };
    const Along across = along(a.tex_coord.x, b.tex_coord.x, c.tex_coord.x, pixels->w);
    const Along down = along(a.tex_coord.y, b.tex_coord.y, c.tex_coord.y, pixels->h);
    const std::uint32_t* const source = PixelRow(pixels, 0);
    const std::int64_t pitch = pixels->pitch / 4;
    const std::uint32_t fade = a.color.a;

    // Only its own box goes out and back: there may be a dozen of them, each between things that the renderer draws.
    PutBack();
    SDL_Rect seen;
    if (!SDL_IntersectRect(&area, &part_, &seen)) return;
    // The memory now holds just this box, seen.w pixels to a row. That is possible only because
    // PutBack has emptied the run.
    SDL_RenderReadPixels(renderer_, &seen, SDL_PIXELFORMAT_ARGB8888, pixels_.get(), seen.w * 4);
    const int left = seen.x - area.x, top = seen.y - area.y;
    for (int y = top; y < top + seen.h; ++y) {
        int from = left, to = left + seen.w;
        // Each call shrinks the stretch further, so u and v stay within the picture and the loop
        // needs no check per pixel.
        across.Narrow(y, from, to);
        down.Narrow(y, from, to);
        std::uint32_t* const row = pixels_.get() + std::ptrdiff_t{y - top} * seen.w - left;
        std::int64_t u = across.At(from, y), v = down.At(from, y);
        for (int x = from; x < to; ++x, u += across.right, v += down.right) {
            const std::uint32_t pixel = source[(v >> 16) * pitch + (u >> 16)];
            // Neither exceeds 255, so the AND is 255 only if both are, and the pixel can be
            // copied.
            if ((pixel >> 24 & fade) == 255) {
                row[x] = pixel;
            } else if (pixel >> 24 != 0) {
                const SDL_Color color{static_cast<Uint8>(pixel >> 16), static_cast<Uint8>(pixel >> 8),
                                      static_cast<Uint8>(pixel), 0};
                row[x] = Mixed(row[x], color, (pixel >> 24) * fade / 255);
            }
        }
    }
    SDL_UpdateTexture(SDL_GetRenderTarget(renderer_), &seen, pixels_.get(), seen.w * 4);
}

// Finds where the outline crosses kLines lines in each row, then paints each pixel by how much of
// them it covers. One stretch per line is enough only because the shape is convex.
void PolygonRows::Polygon(std::span<const Vec2> corners, const SDL_Rect& clip, SDL_Color color) {
    if (corners.size() < 3 || clip.w <= 0 || clip.h <= 0) return;
    const auto [lowest, highest] =
        std::minmax_element(corners.begin(), corners.end(), [](Vec2 a, Vec2 b) { return a.y < b.y; });
    const auto top = static_cast<float>(clip.y), bottom = static_cast<float>(clip.y + clip.h);
    if (!(lowest->y < bottom && highest->y > top)) return;
    // Limited to the clip while still float, as converting a value beyond int's range is
    // undefined.
    const int first = Floor(std::max(lowest->y, top)), end = Ceil(std::min(highest->y, bottom));
    open_ = true;
    const int firstSeen = std::max(first, part_.y), endSeen = std::min(end, part_.y + part_.h);
    if (firstSeen >= endSeen) return;
    const auto left = static_cast<float>(clip.x), right = static_cast<float>(clip.x + clip.w);
    // Ends the wrong way round mean an empty line. The first crossing becomes both ends, the next
    // one widens them.
    lines_.assign(static_cast<std::size_t>(end - first) * kLines, {right, left});

    // Line k lies at first + (k + 1/2) / kLines.
    const auto lineAfter = [&](float y) { return Ceil((y - static_cast<float>(first)) * kLines - 0.5f); };
    for (std::size_t i = 0; i < corners.size(); ++i) {
        Vec2 a = corners[i], b = corners[(i + 1) % corners.size()];
        if (a.y > b.y) std::swap(a, b);
        const int from = std::max(lineAfter(std::max(a.y, top)), (firstSeen - first) * kLines);
        const int to = std::min(lineAfter(std::min(b.y, bottom)), (endSeen - first) * kLines);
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

    Take(firstSeen, endSeen, false);
    for (int y = firstSeen; y < endSeen; ++y) {
        const Reach* const lines = &lines_[static_cast<std::size_t>(y - first) * kLines];
        // inner is what all the lines cover, outer reaches from the leftmost end to the rightmost.
        Reach inner = lines[0], outer = lines[0];
        for (int k = 1; k < kLines; ++k) {
            inner = {std::max(inner.left, lines[k].left), std::min(inner.right, lines[k].right)};
            outer = {std::min(outer.left, lines[k].left), std::max(outer.right, lines[k].right)};
        }
        if (outer.left >= outer.right) continue;
        std::uint32_t* const row = Row(y);
        const auto edge = [&](int from, int to) {
            for (int x = std::max(from, part_.x); x < std::min(to, part_.x + part_.w); ++x) {
                const auto start = static_cast<float>(x);
                // Left ends at 10.5, 10.25, 10.75 and 11 cover 0.5 + 0.75 + 0.25 + 0 = 1.5 of
                // pixel 10, so an opaque colour gets alpha 1.5 * 255 / 4, rounded to 96.
                float covered = 0;
                for (int k = 0; k < kLines; ++k)
                    covered += std::max(0.f, std::min(lines[k].right, start + 1) - std::max(lines[k].left, start));
                row[x] = Mixed(row[x], color, static_cast<std::uint32_t>(covered * color.a / kLines + 0.5f));
            }
        };
        const int from = Ceil(inner.left), to = Floor(inner.right);
        // No pixel is full, and two edge passes would overlap: 10.2 to 10.8 gives from = 11 and to
        // = 10, so pixel 10 would be blended twice.
        if (from >= to) {
            edge(Floor(outer.left), Ceil(outer.right));
            continue;
        }
        edge(Floor(outer.left), from);
        FillRow(y, from, to, color);
        edge(to, Ceil(outer.right));
    }
}

// Gives each corner an inner vertex in full colour and an outer one with alpha 0, between which
// the renderer fades. A square adds 8 vertices and 10 triangles. What the lists hold stays, so
// shapes can share them.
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
    // Corners that all coincide end here too, before `around` divides as zero.
    if (area == 0) return;
    const float side = area > 0 ? 1.f : -1.f;
    // A bar of 100 by 0.5 gets 50 / 201, about 0.25 or half its thickness, so its inner edges
    // don't cross.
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
        // Lengthened so that both edges move equally far, 1.41 at a right angle. The 0.25 stops
        // sharp corners from shooting out: the length stays below 2.83.
        const Vec2 out = (before + after) * (1 / std::max(1 + Dot(before, after), 0.25f));
        const Vec2 inner = corner - out * inward, outer = corner + out * 0.5f;
        vertices.push_back({{inner.x, inner.y}, color, {}});
        vertices.push_back({{outer.x, outer.y}, clear, {}});
    }
    for (int i = 0; i < count; ++i) {
        const int here = first + i * 2, next = first + (i + 1) % count * 2;
        // A fan from the first corner fills the inside; the next line adds two triangles of soft
        // rim per edge.
        if (i > 0 && i + 1 < count) indices.insert(indices.end(), {first, here, next});
        indices.insert(indices.end(), {here, here + 1, next + 1, next + 1, next, here});
    }
}
