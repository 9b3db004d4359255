/*
 * Draws triangles and polygons straight into the memory of a 32-bit surface whose colours are
 * premultiplied with their alpha. DrawTriangles copies three corners at a time; Triangle finds the
 * pixels to draw and makes Slopes, which give colours and texture coordinates at any pixel. Where
 * the used part of the picture has one colour, that colour goes into the corners and Tint fills
 * the rows alone; otherwise Texels reads the picture and Tint colours the result. FillPolygon goes
 * its own way and smooths edges by measuring how much of a pixel is covered. `clip` must lie
 * within the target, since nothing else limits the rows and columns.
 */
#include "engine/sdl/Mesh.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "engine/sdl/Picture.h"

namespace {
using Pixel = std::uint32_t;

// The four channels of a pixel, each in 16 bits, so that a product fits.
using Channels = std::uint64_t;
constexpr Channels kChannelMask = 0x00FF00FF00FF00FF;
// From the lowest 16 bits upwards the order is blue, red, green, alpha: 0x80402010 becomes
// 0x0080002000400010. JoinChannels reverses this and needs channels of at most 255.
Channels SpreadChannels(Channels pixel) { return (pixel | pixel << 24) & kChannelMask; }
Pixel JoinChannels(Channels channels) { return static_cast<Pixel>(channels | channels >> 24); }

// Multiplies all channels by `alpha` / 255.
Pixel Fade(Pixel pixel, Channels alpha) {
    // Divides by 255 with correct rounding but without a division. A channel of 200 with alpha 128
    // gives 25600 + 128 = 25728; adding its upper byte, 100, gives 25828, and the upper byte of
    // that is 100. The largest sum is 65407, so no channel spills into the next.
    const Channels product = SpreadChannels(pixel) * alpha + 0x0080008000800080;
    return JoinChannels((product + (product >> 8 & kChannelMask)) >> 8 & kChannelMask);
}

// No channel of `above` may exceed its alpha. Then each sum is at most 255; otherwise it would
// carry into the neighbouring channel.
Pixel BlendOver(Pixel above, Pixel below) { return above + Fade(below, 255 - (above >> 24)); }
void BlendInto(Pixel& below, Pixel above) { below = above >> 24 == 255 ? above : BlendOver(above, below); }

// Multiplies each channel by the same channel of `color`.
inline Pixel MultiplyColors(Pixel pixel, Pixel color) {
    if (color == 0xFFFFFFFF || pixel == 0) return pixel;
    // All four channels are equal, as in a premultiplied white, so one Fade replaces four
    // products.
    if (color == (color >> 24) * 0x01010101) return Fade(pixel, color >> 24);
    Pixel product = 0;
    for (int shift = 0; shift < 32; shift += 8)
        product |= ((pixel >> shift & 255) * (color >> shift & 255) + 127) / 255 << shift;
    return product;
}

constexpr int kFixedPointOne = 1 << 16;  // the fixed-point number 1, for coordinates and channels

// Reads a picture at fixed-point coordinates.
class Texels {
public:
    explicit Texels(const SDL_Surface* picture) {
        if (!picture) return;
        pixels_ = static_cast<const Pixel*>(picture->pixels);
        pitch_ = picture->pitch / 4;
        // Ends just before the last column and row, because At also reads the next one: with a
        // width of 8 the highest column is 6 and its neighbour is 7. With a width of 1 the column
        // is 0, and right_ = 0 makes the pixel its own neighbour.
        last_ = {std::max(picture->w - 1, 1) * kFixedPointOne - 1, std::max(picture->h - 1, 1) * kFixedPointOne - 1};
        right_ = picture->w > 1;
        down_ = picture->h > 1 ? pitch_ : 0;
    }

    bool Contains(std::int64_t u, std::int64_t v) const { return u >= 0 && u <= last_.x && v >= 0 && v <= last_.y; }
    Pixel Nearest(std::int64_t u, std::int64_t v) const {
        return At(static_cast<int>(std::clamp<std::int64_t>(u, 0, last_.x)),
                  static_cast<int>(std::clamp<std::int64_t>(v, 0, last_.y)));
    }

    // Mixes the four pixels around (u, v); Contains(u, v) must be true. Drawings are flat, so mostly all four are the
    // same.
    Pixel At(int u, int v) const {
        const Pixel* const first = pixels_ + (v >> 16) * pitch_ + (u >> 16);
        const Pixel a = first[0], b = first[right_], c = first[down_], d = first[right_ + down_];
        if (((a ^ b) | (a ^ c) | (a ^ d)) == 0) return a;
        // The four weights are never negative and add up to 256, so a sum fits in 16 bits. For
        // across = 128 and along = 64, `both` is 32 and the weights are 96, 96, 32 and 32.
        const Channels across = u >> 8 & 255, along = v >> 8 & 255, both = across * along >> 8;
        return JoinChannels((SpreadChannels(a) * (256 - across - along + both) + SpreadChannels(b) * (across - both) +
                             SpreadChannels(c) * (along - both) + SpreadChannels(d) * both) >>
                                8 &
                            kChannelMask);
    }

private:
    const Pixel* pixels_ = nullptr;
    int pitch_ = 0, right_ = 0, down_ = 0;  // offsets to the next row and to the neighbours
    SDL_Point last_{};
};

// A fixed-point number that changes evenly over the target. No rounding errors add up, so a pixel gets the same value
// wherever drawing begins.
struct Slope {
    // `start` is the value at the middle of the target's pixel (0, 0), not at a corner of the
    // triangle.
    std::int64_t start = 0, right = 0, down = 0;
    std::int64_t At(int x, int y) const { return start + right * x + down * y; }
};

// Keeps its own copy of the corners, so the pointers are needed only during construction. Sorting
// them lets ForEachRow treat one long side and two short ones.
class Triangle {
public:
    explicit Triangle(std::array<const SDL_Vertex*, 3> corners) {
        std::ranges::sort(corners, {}, [](const SDL_Vertex* corner) { return corner->position.y; });
        for (int i = 0; i < 3; ++i) corners_[i] = *corners[i];
        const SDL_FPoint a = corners_[0].position, b = corners_[1].position, c = corners_[2].position;
        const float size = (b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y);
        // `size` is twice the area, with a sign that depends on the order of the corners. Almost
        // empty triangles get 0 instead of a huge or infinite factor; callers skip them through
        // IsFlat.
        inverseSize_ = std::abs(size) < 0.01f ? 0 : 1.0 / size;
    }
    bool IsFlat() const { return inverseSize_ == 0; }

    // `value` returns the number at a corner.
    template <class Value>
    Slope MakeSlope(const Value& value) const {
        // Solves for the plane through the three values. With corners at (0, 0), (8, 0) and (0, 8)
        // and the values 0, 8 and 0, `right` is 1, `down` is 0 and the start is 0.5, stored as
        // 65536, 0 and 32768.
        const SDL_FPoint a = corners_[0].position, b = corners_[1].position, c = corners_[2].position;
        const double from = value(corners_[0]), toB = value(corners_[1]) - from, toC = value(corners_[2]) - from;
        const double right = (toB * (c.y - a.y) - toC * (b.y - a.y)) * inverseSize_;
        const double down = (toC * (b.x - a.x) - toB * (c.x - a.x)) * inverseSize_;
        const auto toFixedPoint = [](double value) { return static_cast<std::int64_t>(value * kFixedPointOne); };
        return {toFixedPoint(from + right * (0.5 - a.x) + down * (0.5 - a.y)), toFixedPoint(right), toFixedPoint(down)};
    }

    // Calls draw(y, from, to) for each row of pixels whose middles lie inside the triangle and `clip`.
    template <class Draw>
    void ForEachRow(const SDL_Rect& clip, const Draw& draw) const {
        const SDL_FPoint a = corners_[0].position, b = corners_[1].position, c = corners_[2].position;
        // The first pixel whose middle is at or after `position`. It serves as the beginning and
        // as the end, which is excluded: from 2.3 to 5.5 gives the pixels 2, 3 and 4. Pixel 5,
        // whose middle lies on the edge, goes to the triangle that begins there, so a shared edge
        // is not drawn twice.
        const auto first = [](float position, int from, int length) {
            return static_cast<int>(
                std::ceil(std::clamp(position - 0.5f, static_cast<float>(from), static_cast<float>(from + length))));
        };
        // A level side has no row of its own, so its step is never needed and 0 only avoids a
        // division by zero.
        const auto step = [](SDL_FPoint from, SDL_FPoint to) {  // pixels to the right per row
            return to.y > from.y ? (to.x - from.x) / (to.y - from.y) : 0;
        };
        const float along = step(a, c), upper = step(a, b), lower = step(b, c);
        const int end = first(c.y, clip.y, clip.h);
        for (int y = first(a.y, clip.y, clip.h); y < end; ++y) {
            const float at = static_cast<float>(y) + 0.5f;
            // The long side is on the left or on the right, depending on the second corner, so the
            // two positions are sorted. The braces matter: this form of std::minmax returns
            // values, while the one with two arguments would return references to temporaries.
            const auto [left, right] =
                std::minmax({a.x + along * (at - a.y), at < b.y ? a.x + upper * (at - a.y) : b.x + lower * (at - b.y)});
            const int from = first(left, clip.x, clip.w), to = first(right, clip.x, clip.w);
            if (from < to) draw(y, from, to);
        }
    }

private:
    std::array<SDL_Vertex, 3> corners_;  // sorted from top to bottom
    double inverseSize_;
};

Pixel ToPixel(SDL_Color c) { return Pixel{c.a} << 24 | Pixel{c.r} << 16 | Pixel{c.g} << 8 | c.b; }

SDL_Color ToColor(Pixel pixel) {
    const auto channel = [pixel](int shift) { return static_cast<Uint8>(pixel >> shift & 255); };
    return {channel(16), channel(8), channel(0), channel(24)};
}

// All pixels of the picture that a triangle uses.
SDL_Rect UsedPixels(const SDL_Surface& picture, const std::array<SDL_Vertex, 3>& corners) {
    // Half a pixel is added on both sides because Texels mixes neighbours. With a width of 8,
    // coordinates from 0.25 to 0.5 are the positions 2 to 4, so the columns 1 to 4 are used.
    const auto range = [&corners](float SDL_FPoint::* along, int length) {
        const auto position = [&](int corner, float offset) {
            const float pixel = corners[corner].tex_coord.*along * static_cast<float>(length) + offset;
            return std::clamp(static_cast<int>(std::floor(pixel)), 0, length - 1);
        };
        const int from = std::min({position(0, -0.5f), position(1, -0.5f), position(2, -0.5f)});
        return std::pair(from, std::max({position(0, 0.5f), position(1, 0.5f), position(2, 0.5f)}) - from + 1);
    };
    const auto [x, w] = range(&SDL_FPoint::x, picture.w);
    const auto [y, h] = range(&SDL_FPoint::y, picture.h);
    return {x, y, w, h};
}

// `from` must not be greater than `to`, since the length is converted to an unsigned number.
void FillRow(Pixel* row, int from, int to, Pixel color) {
    if (color >> 24 == 255) {
        SDL_memset4(row + from, color, static_cast<std::size_t>(to - from));
    } else {
        std::transform(row + from, row + to, row + from, [color](Pixel below) { return BlendOver(color, below); });
    }
}

// The colour of each pixel of a triangle. Mostly there is only one, or it fades to nothing at a soft edge.
class Tint {
public:
    // `corners` must hold the colours of the triangle's own corners, in any order, because the
    // slopes read them from the triangle. Alpha is the top byte, so the greatest number has the
    // highest alpha and the smallest tells whether all corners are opaque.
    Tint(const Triangle& triangle, const std::array<Pixel, 3>& corners)
        : color_(std::ranges::max(corners)), isOpaque_(std::ranges::min(corners) >> 24 == 255) {
        const auto isLike = [this](Pixel corner) { return corner == color_ || corner == 0; };
        if (std::ranges::count(corners, color_) == 3) return;
        // With one slope, color_ is faded by a factor from 0 to 255. With four, the slopes are
        // blue, green, red and alpha, in the order of the pixel's bits.
        slopeCount_ = std::ranges::all_of(corners, isLike) ? 1 : 4;
        for (int k = 0; k < slopeCount_; ++k) {
            channels_[k] = triangle.MakeSlope([this, k](const SDL_Vertex& corner) {
                const Pixel pixel = ToPixel(corner.color);
                // The added 0.5 turns the later cutting off of the fraction into rounding.
                return 0.5 + (slopeCount_ == 4 ? pixel >> 8 * k & 255 : pixel == 0 ? 0 : 255);
            });
        }
    }
    bool IsSingleColor() const { return slopeCount_ == 0; }

    void Fill(Pixel* row, int y, int from, int to) const {
        if (IsSingleColor()) {
            FillRow(row, from, to, color_);
        } else if (isOpaque_) {
            ForEachPixel(y, from, to, [row](int x, Pixel drawn) { row[x] = drawn; });
        } else {
            ForEachPixel(y, from, to, [row](int x, Pixel drawn) { BlendInto(row[x], drawn); });
        }
    }
    Pixel At(int x, int y) const {
        const auto channel = [&](int k) {
            // Rounding can push a value slightly out of range near the edges of the triangle, and
            // without the clamp it would spill into other channels.
            return static_cast<Pixel>(std::clamp<std::int64_t>(channels_[k].At(x, y) >> 16, 0, 255));
        };
        if (slopeCount_ == 0) return color_;
        if (slopeCount_ == 1) return Fade(color_, channel(0));
        return channel(3) << 24 | channel(2) << 16 | channel(1) << 8 | channel(0);
    }

private:
    // Calls draw(x, colour) for each pixel of a row.
    template <class Draw>
    void ForEachPixel(int y, int from, int to, const Draw& draw) const {
        constexpr std::int64_t kEnd = 256 * kFixedPointOne;
        const std::int64_t steps = to - from - 1;
        // Two colour channels share one number, so that one addition changes both. Neither may overflow its half.
        std::int64_t channelPairs[2] = {}, step[2] = {};
        // A single slope takes the slow path through At. For four, checking the first and last
        // pixel is enough, because the values between them change evenly.
        bool fits = slopeCount_ == 4;
        for (int k = 0; k < 4 && fits; ++k) {
            const std::int64_t first = channels_[k].At(from, y), last = first + channels_[k].right * steps;
            fits = first >= 0 && first < kEnd && last >= 0 && last < kEnd;
            // Pair 0 holds blue and red, pair 1 green and alpha, the second of each in the upper
            // half. A falling lower channel borrows from the upper half, but since the whole sum
            // stays exact and the lower value stays at 0 or above, both halves read correctly.
            channelPairs[k % 2] += first << 32 * (k / 2);
            step[k % 2] += channels_[k].right * (std::int64_t{1} << 32 * (k / 2));
        }
        if (!fits) {
            for (int x = from; x < to; ++x) draw(x, At(x, y));
            return;
        }
        const auto integerParts = [](std::int64_t channels) { return channels >> 16 & 0x000000FF000000FF; };
        for (int x = from; x < to; ++x, channelPairs[0] += step[0], channelPairs[1] += step[1]) {
            // Here blue and green are in bits 0 to 15, red and alpha in bits 32 to 47; the shift
            // by 16 in the next line brings them together.
            const std::int64_t all = integerParts(channelPairs[0]) | integerParts(channelPairs[1]) << 8;
            draw(x, static_cast<Pixel>(all | all >> 16));
        }
    }

    Pixel color_;
    bool isOpaque_;
    int slopeCount_ = 0;
    std::array<Slope, 4> channels_;
};
}  // namespace

void DrawTriangles(SDL_Surface* target, const SDL_Rect& clip, SDL_Surface* picture,
                   std::span<const SDL_Vertex> vertices, std::span<const int> indices) {
    for (std::size_t i = 0; i + 2 < indices.size(); i += 3) {
        // Copies, because the colours may be changed below while the caller's vertices are shared
        // between triangles. Indices are not checked against the number of vertices, and one or
        // two left over at the end are ignored.
        std::array corners{vertices[indices[i]], vertices[indices[i + 1]], vertices[indices[i + 2]]};
        const SDL_Rect used = picture ? UsedPixels(*picture, corners) : SDL_Rect{};
        const bool isPlain = !picture || IsSingleColor(picture, used);
        if (picture && isPlain) {
            const Pixel pixel = PixelRow(picture, used.y)[used.x];
            // From here on the triangle needs no picture: its colours already contain the
            // texture's.
            for (SDL_Vertex& corner : corners) corner.color = ToColor(MultiplyColors(pixel, ToPixel(corner.color)));
        }
        const Triangle triangle({&corners[0], &corners[1], &corners[2]});
        if (triangle.IsFlat()) continue;
        const Tint tint(triangle, {ToPixel(corners[0].color), ToPixel(corners[1].color), ToPixel(corners[2].color)});
        if (isPlain) {
            triangle.ForEachRow(clip, [&](int y, int from, int to) { tint.Fill(PixelRow(target, y), y, from, to); });
            continue;
        }

        const Texels texels(picture);
        // The middle of a picture's pixel is at a half, so subtracting 0.5 makes whole numbers
        // mean pixel middles. With a width of 8, a coordinate of 0.25 becomes 1.5, an even mix of
        // the columns 1 and 2.
        const Slope u =
            triangle.MakeSlope([&](const SDL_Vertex& corner) { return corner.tex_coord.x * picture->w - 0.5; });
        const Slope v =
            triangle.MakeSlope([&](const SDL_Vertex& corner) { return corner.tex_coord.y * picture->h - 0.5; });
        const bool isWhite = tint.IsSingleColor() && tint.At(0, 0) == 0xFFFFFFFF;
        triangle.ForEachRow(clip, [&, texels](int y, int from, int to) {
            Pixel* const row = PixelRow(target, y);
            const auto draw = [&tint, row, y, isWhite](int x, Pixel texel) {
                if (texel != 0) BlendInto(row[x], isWhite ? texel : MultiplyColors(texel, tint.At(x, y)));
            };
            // The texture coordinates may lie half a pixel outside of the picture, but only at both ends of a row.
            const auto isEdge = [&](int x) { return !texels.Contains(u.At(x, y), v.At(x, y)); };
            const auto drawEdge = [&](int x) { draw(x, texels.Nearest(u.At(x, y), v.At(x, y))); };
            // Once both ends are inside the picture, so is everything between them, because u and
            // v change evenly. The inner loop can therefore do without clamping.
            for (; from < to && isEdge(from); ++from) drawEdge(from);
            for (; from < to && isEdge(to - 1); --to) drawEdge(to - 1);
            if (from == to) return;
            const Texels inner = texels;  // the compiler keeps a local copy in registers
            int right = static_cast<int>(u.At(from, y)), down = static_cast<int>(v.At(from, y));
            const int stepRight = static_cast<int>(u.right), stepDown = static_cast<int>(v.right);
            // Leaves before stepping past the last pixel. For a single pixel the steps may be too
            // large for an int, but then they are never added.
            for (int x = from;; right += stepRight, down += stepDown) {
                draw(x, inner.At(right, down));
                if (++x == to) return;
            }
        });
    }
}

// Each sample line keeps only its leftmost and rightmost crossing and is filled between them. The
// corners must therefore form a shape that every level line crosses in one piece, such as a convex
// one; either direction around it will do.
void FillPolygon(SDL_Surface* target, const SDL_Rect& clip, std::span<const Vec2> corners, SDL_Color color) {
    constexpr int kSampleLinesPerRow = 4;
    struct Extent {
        float left, right;
    };
    // Shared by all calls, so two of them must not run at the same time.
    static std::vector<Extent> lines;  // static, so that its memory is reused
    if (corners.size() < 3) return;
    const auto [lowest, highest] = std::ranges::minmax_element(corners, {}, &Vec2::y);
    const auto within = [](float position, int from, int length) {
        return std::clamp(position, static_cast<float>(from), static_cast<float>(from + length));
    };
    const int first = static_cast<int>(std::floor(within(lowest->y, clip.y, clip.h)));
    const int end = static_cast<int>(std::ceil(within(highest->y, clip.y, clip.h)));
    if (first >= end) return;
    const auto left = static_cast<float>(clip.x), right = static_cast<float>(clip.x + clip.w);
    // Begins with left at the clip's right side and right at its left, an empty extent that the
    // first crossing replaces. Lines without a crossing stay empty and cover nothing.
    lines.assign(static_cast<std::size_t>(end - first) * kSampleLinesPerRow, {right, left});

    // Lines are counted from the top of the target, so that the shape is the same wherever the clip begins.
    const int firstLine = first * kSampleLinesPerRow;
    const auto lineAfter = [&](float y) {
        return static_cast<int>(std::ceil(within(y, first, end - first) * kSampleLinesPerRow - 0.5f)) - firstLine;
    };
    for (std::size_t i = 0; i < corners.size(); ++i) {
        const auto [a, b] = std::minmax(corners[i], corners[(i + 1) % corners.size()],
                                        [](const Vec2& a, const Vec2& b) { return a.y < b.y; });
        // For a level side this divides by zero, but both ends then give the same line and the
        // loop does not run.
        const float step = (b.x - a.x) / (b.y - a.y);
        for (int k = lineAfter(a.y), last = lineAfter(b.y); k < last; ++k) {
            const float x = a.x + step * ((static_cast<float>(firstLine + k) + 0.5f) / kSampleLinesPerRow - a.y);
            lines[k] = {std::max(std::min(lines[k].left, x), left), std::min(std::max(lines[k].right, x), right)};
        }
    }

    const Pixel fullPixel = ToPixel(color);
    for (int y = first; y < end; ++y) {
        const std::span<const Extent, kSampleLinesPerRow> rowLines(
            &lines[static_cast<std::size_t>(y - first) * kSampleLinesPerRow], kSampleLinesPerRow);
        // `inner` is covered by all four lines and `outer` by at least one, so only the pixels
        // between the two need their coverage measured.
        Extent inner = rowLines[0], outer = rowLines[0];
        for (const Extent& line : rowLines) {
            inner = {std::max(inner.left, line.left), std::min(inner.right, line.right)};
            outer = {std::min(outer.left, line.left), std::max(outer.right, line.right)};
        }
        if (outer.left >= outer.right) continue;
        Pixel* const row = PixelRow(target, y);
        const auto drawEdge = [&](int from, int to) {
            for (int x = from; x < to; ++x) {
                const auto pixel = static_cast<float>(x);
                float covered = 0;
                for (const Extent& line : rowLines)
                    covered += std::max(0.f, std::min(line.right, pixel + 1) - std::max(line.left, pixel));
                // Coverage is the sum of the widths on the four lines, 4 for a full pixel. With
                // 3.5 it is 3.5 * 255 / 4 + 0.5 = 223.6, so the colour is faded by 223.
                row[x] = BlendOver(Fade(fullPixel, static_cast<Channels>(covered * 255 / kSampleLinesPerRow + 0.5f)),
                                   row[x]);
            }
        };
        const int from = static_cast<int>(std::floor(outer.left)), to = static_cast<int>(std::ceil(outer.right));
        const int innerFrom = static_cast<int>(std::ceil(inner.left)),
                  innerTo = static_cast<int>(std::floor(inner.right));
        // No pixel is fully covered, as at a tip or in a thin shape. Drawing the row in one go
        // keeps pixels from being blended twice and FillRow from getting a negative length.
        if (innerFrom >= innerTo) {
            drawEdge(from, to);
            continue;
        }
        drawEdge(from, innerFrom);
        FillRow(row, innerFrom, innerTo, fullPixel);
        drawEdge(innerTo, to);
    }
}
