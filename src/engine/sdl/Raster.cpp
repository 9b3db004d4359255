/*
 * Draws triangles and resized pictures on the processor into new ARGB surfaces. DrawTriangles
 * turns each index triple into a Triangle, blends them in order into a buffer with four samples
 * for each pixel, one band of rows at a time, and averages the samples. Triangle decides which
 * samples are covered, and its Shown tells the colour there. Resize needs no triangles and
 * averages looks at the picture. Both calculate in premultiplied Light, which ToLight and ToPixel
 * convert from and to straight alpha.
 */
#include "engine/sdl/Raster.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace {
constexpr int kSamples = 4;  // of each pixel
// No two samples share a row or a column, so even an almost upright or level edge fades in four
// steps.
constexpr SDL_FPoint kPlaces[kSamples] = {{0.375f, 0.125f}, {0.875f, 0.375f}, {0.125f, 0.625f}, {0.625f, 0.875f}};

struct Light {  // colour times alpha, 0 to 255
    float r = 0, g = 0, b = 0, a = 0;
    Light operator+(const Light& o) const { return {r + o.r, g + o.g, b + o.b, a + o.a}; }
    Light operator*(float f) const { return {r * f, g * f, b * f, a * f}; }
};

// Blending straight colours would let the hidden colour of clear pixels bleed in. Red 255 with
// alpha 128 becomes 128, and alpha 0 leaves nothing of any colour.
Light ToLight(std::uint32_t pixel) {
    const auto a = static_cast<float>(pixel >> 24), part = a / 255;
    return {static_cast<float>(pixel >> 16 & 255) * part, static_cast<float>(pixel >> 8 & 255) * part,
            static_cast<float>(pixel & 255) * part, a};
}

// Between the four pixels around the place; drawings are flat, and mostly all four are alike.
Light Sample(SDL_Surface* picture, float u, float v) {
    // A pixel's colour belongs to its middle, hence the half: in a picture 4 wide, u = 0.5 gives x
    // = 1.5, an even mix of columns 1 and 2.
    const float x = u * static_cast<float>(picture->w) - 0.5f, y = v * static_cast<float>(picture->h) - 0.5f;
    // floor, not a cast, because x falls to -0.5 at the left border; a cast would give column 0
    // and a negative share.
    const float left = std::floor(x), top = std::floor(y), right = x - left, down = y - top;
    const int column = static_cast<int>(left), row = static_cast<int>(top);
    const int x0 = std::clamp(column, 0, picture->w - 1), x1 = std::clamp(column + 1, 0, picture->w - 1);
    const std::uint32_t* const upper = PixelRow(picture, std::clamp(row, 0, picture->h - 1));
    const std::uint32_t* const lower = PixelRow(picture, std::clamp(row + 1, 0, picture->h - 1));
    if (upper[x0] == upper[x1] && upper[x0] == lower[x0] && upper[x0] == lower[x1]) return ToLight(upper[x0]);
    return (ToLight(upper[x0]) * (1 - right) + ToLight(upper[x1]) * right) * (1 - down) +
           (ToLight(lower[x0]) * (1 - right) + ToLight(lower[x1]) * right) * down;
}

// Grey and white come before the colour of the corners, as with textures that the renderer draws itself.
Light Changed(const Light& seen, float grey, float glow) {
    const float light = seen.r * 0.3f + seen.g * 0.59f + seen.b * 0.11f;
    // White equals the alpha in premultiplied colours. Grey 1 gives all three channels the same
    // light, glow 1 gives them the alpha.
    const auto channel = [&](float value) {
        value += (light - value) * grey;
        return value + (seen.a - value) * glow;
    };
    return {channel(seen.r), channel(seen.g), channel(seen.b), seen.a};
}

// Divides the alpha out again: red 64 with alpha 128 gives 127.5, rounded to 128. The alpha must
// be above 0, so callers leave out sums below 0.5, which would round to 0 anyway.
std::uint32_t ToPixel(const Light& sum) {
    const auto channel = [&](float value) {
        return static_cast<std::uint32_t>(std::lround(std::clamp(value * 255 / sum.a, 0.f, 255.f)));
    };
    return static_cast<std::uint32_t>(std::lround(sum.a)) << 24 | channel(sum.r) << 16 | channel(sum.g) << 8 |
           channel(sum.b);
}

// Twice the area of the triangle a, b, p: positive when they run clockwise on a screen whose y
// points down, 0 when p lies on the line through a and b.
float Cross(SDL_FPoint a, SDL_FPoint b, SDL_FPoint p) { return (b.x - a.x) * (p.y - a.y) - (b.y - a.y) * (p.x - a.x); }

// A sample on an edge that two triangles share belongs to one of them.
bool OwnsEdge(SDL_FPoint a, SDL_FPoint b) { return a.y > b.y || (a.y == b.y && a.x < b.x); }

// A number that changes evenly over the target.
struct Slope {
    float x = 0, y = 0, start = 0;
    float At(SDL_FPoint place) const { return start + x * place.x + y * place.y; }
    float WithinAPixel() const { return (std::abs(x) + std::abs(y)) / 2 + 1e-4f; }  // at most, from its middle
    void Add(const Slope& o, float factor) { x += o.x * factor, y += o.y * factor, start += o.start * factor; }
};

using Corners = std::array<const SDL_Vertex*, 3>;  // clockwise as seen

// What one triangle shows at a place within it.
class Shown {
public:
    // A share is the Cross of the opposite edge divided by `size`, written as a Slope: 1 at its
    // corner, 0 along that edge. `size` must be the positive Cross of the corners, so that shares
    // are positive inside and add up to 1.
    Shown(SDL_Surface* picture, const Corners& corners, float size, float grey, float glow)
        : picture_(picture), grey_(grey), glow_(glow) {
        for (int n = 0; n < 3; ++n) {
            const SDL_FPoint from = corners[(n + 1) % 3]->position, to = corners[(n + 2) % 3]->position;
            const float right = (to.x - from.x) / size, down = (to.y - from.y) / size;
            shares[n] = {-down, right, down * from.x - right * from.y};
            const SDL_Vertex& corner = *corners[n];
            const std::array<float, 6> values = {
                corner.tex_coord.x,
                corner.tex_coord.y,
                static_cast<float>(corner.color.r) / 255,
                static_cast<float>(corner.color.g) / 255,
                static_cast<float>(corner.color.b) / 255,
                static_cast<float>(corner.color.a) / 255,
            };
            for (std::size_t i = 0; i < values.size(); ++i) values_[i].Add(shares[n], values[i]);
        }
        if (!picture) return;
        // The picture's pixels passed in one step to the right on the target, then in one step
        // down. A picture 200 wide over 100 pixels gives 2 and counts as shrunk.
        const float across =
            std::hypot(values_[0].x * static_cast<float>(picture->w), values_[1].x * static_cast<float>(picture->h));
        const float down =
            std::hypot(values_[0].y * static_cast<float>(picture->w), values_[1].y * static_cast<float>(picture->h));
        isShrunk = std::max(across, down) > 1.2f;
    }
    Light At(SDL_FPoint place) const {
        Light seen{255, 255, 255, 255};
        if (picture_) seen = Sample(picture_, values_[0].At(place), values_[1].At(place));
        if (seen.a == 0) return {};
        if (grey_ > 0 || glow_ > 0) seen = Changed(seen, grey_, glow_);
        const float alpha = values_[5].At(place);
        return {seen.r * values_[2].At(place) * alpha, seen.g * values_[3].At(place) * alpha,
                seen.b * values_[4].At(place) * alpha, seen.a * alpha};
    }
    // The pixels of a row that the triangle may touch.
    std::pair<int, int> Reach(float y, int from, int to) const {
        // Finds the columns where each share can still reach 0 within the pixel. With a slope of
        // 0.1 along x, none along y, and -0.95 in the middle of column 0, least is 0.8999 and the
        // quotient 8.999, cut to column 8. The range may hold pixels that are not covered, which
        // Draw sorts out, or be empty.
        for (const Slope& share : shares) {
            const float least = -share.WithinAPixel() - share.At({0.5f, y});
            if (share.x == 0 && least > 0) return {from, from};
            if (share.x == 0) continue;
            // Nearly level edges give huge quotients; the clamp keeps the cast within an int.
            const int edge = static_cast<int>(std::clamp(least / share.x, -1.0f, 1e6f));
            share.x > 0 ? from = std::max(from, edge) : to = std::min(to, edge + 1);
        }
        return {from, to};
    }
    std::array<Slope, 3> shares;  // that each corner has in a place
    bool isShrunk = false;        // a pixel covers more than one of the picture's

private:
    SDL_Surface* picture_;
    float grey_, glow_;
    std::array<Slope, 6> values_;  // texture place, colour
};

class Triangle {
public:
    // Cuts the columns to the area; Draw cuts the rows to each band. The vertices must outlive the
    // triangle, which keeps pointers to them.
    Triangle(SDL_Surface* picture, const Corners& corners, float size, float grey, float glow, const SDL_Rect& area)
        : corners_(corners), shown_(picture, corners, size, grey, glow) {
        const SDL_FPoint a = corners[0]->position, b = corners[1]->position, c = corners[2]->position;
        const auto [left, right] = std::minmax({a.x, b.x, c.x});
        const auto [top, bottom] = std::minmax({a.y, b.y, c.y});
        x0_ = std::max(static_cast<int>(std::floor(left)), area.x);
        x1_ = std::min(static_cast<int>(std::ceil(right)), area.x + area.w);
        y0_ = static_cast<int>(std::floor(top));
        y1_ = static_cast<int>(std::ceil(bottom));
    }

    // Over what is there already; `samples` belong to the pixels of this band of the target.
    void Draw(const SDL_Rect& band, std::span<Light> samples) const {
        for (int y = std::max(y0_, band.y); y < std::min(y1_, band.y + band.h); ++y) {
            const auto [from, to] = shown_.Reach(static_cast<float>(y) + 0.5f, x0_, x1_);
            for (int x = from; x < to; ++x) {
                const SDL_FPoint corner{static_cast<float>(x), static_cast<float>(y)};
                const SDL_FPoint middle{corner.x + 0.5f, corner.y + 0.5f};
                // Where every share at the middle exceeds what it can lose within the pixel, all
                // samples are inside and need no edge test.
                const bool whole = std::ranges::all_of(
                    shown_.shares, [&](const Slope& share) { return share.At(middle) > share.WithinAPixel(); });
                Light* const pixel =
                    &samples[(static_cast<std::size_t>(y - band.y) * band.w + (x - band.x)) * kSamples];
                const auto cover = [&](int k, const Light& drawn) {
                    pixel[k] = drawn + pixel[k] * (1 - drawn.a / 255);
                };
                if (whole && !shown_.isShrunk) {  // most pixels: one look is enough
                    const Light drawn = shown_.At(middle);
                    for (int k = 0; k < kSamples; ++k) cover(k, drawn);
                    continue;
                }
                for (int k = 0; k < kSamples; ++k) {
                    const SDL_FPoint place{corner.x + kPlaces[k].x, corner.y + kPlaces[k].y};
                    if (whole || IsInside(place)) cover(k, shown_.At(place));
                }
            }
        }
    }

private:
    bool IsInside(SDL_FPoint place) const {
        for (int n = 0; n < 3; ++n) {
            const SDL_FPoint from = corners_[(n + 1) % 3]->position, to = corners_[(n + 2) % 3]->position;
            const float share = Cross(from, to, place);
            if (share < 0 || (share == 0 && !OwnsEdge(from, to))) return false;
        }
        return true;
    }

    Corners corners_;
    Shown shown_;
    int x0_, x1_, y0_, y1_;
};
}  // namespace

SurfacePtr DrawTriangles(SDL_Surface* picture, std::span<const SDL_Vertex> vertices, std::span<const int> indices,
                         const SDL_Rect& area, float grey, float glow) {
    SurfacePtr out(SDL_CreateRGBSurfaceWithFormat(0, area.w, area.h, 32, SDL_PIXELFORMAT_ARGB8888));
    if (!out) return nullptr;
    std::vector<Triangle> triangles;
    for (std::size_t i = 0; i + 2 < indices.size(); i += 3) {
        Corners corners = {&vertices[indices[i]], &vertices[indices[i + 1]], &vertices[indices[i + 2]]};
        const float size = Cross(corners[0]->position, corners[1]->position, corners[2]->position);
        // Flat triangles cover nothing, and Shown would divide by 0.
        if (size == 0) continue;
        // Swapping two corners makes the triangle clockwise, as IsInside, OwnsEdge and the shares
        // expect.
        if (size < 0) std::swap(corners[1], corners[2]);
        triangles.emplace_back(picture, corners, std::abs(size), grey, glow, area);
    }
    // A band of rows at a time, whose samples stay in the processor's cache.
    constexpr int kBand = 2048;  // pixels
    // Static so that the next call reuses its memory; two calls must not run at the same time.
    static std::vector<Light> samples;
    // An area 300 wide gets bands of 6 rows; one wider than 2048 still gets 1.
    SDL_Rect band{area.x, area.y, area.w, std::max(1, kBand / area.w)};
    for (; band.y < area.y + area.h; band.y += band.h) {
        band.h = std::min(band.h, area.y + area.h - band.y);
        samples.assign(static_cast<std::size_t>(band.w) * band.h * kSamples, {});
        for (const Triangle& triangle : triangles) triangle.Draw(band, samples);
        const Light* pixel = samples.data();
        for (int y = 0; y < band.h; ++y) {
            std::uint32_t* const row = PixelRow(out.get(), band.y - area.y + y);
            for (int x = 0; x < area.w; ++x, pixel += kSamples) {
                // With two of four samples covered by opaque red, the pixel gets red 255 at alpha
                // 128, not a darker red, because the samples are premultiplied.
                const Light sum = (pixel[0] + pixel[1] + pixel[2] + pixel[3]) * (1.0f / kSamples);
                if (sum.a >= 0.5f) row[x] = ToPixel(sum);
            }
        }
    }
    return out;
}

SurfacePtr Resize(SDL_Surface* picture, const SDL_Rect& part, SDL_Point size, float grey, float glow) {
    SurfacePtr out(SDL_CreateRGBSurfaceWithFormat(0, size.x, size.y, 32, SDL_PIXELFORMAT_ARGB8888));
    if (!out) return nullptr;
    // Smaller pictures take the mean of all that a pixel covers.
    const float stepX = static_cast<float>(part.w) / static_cast<float>(size.x);
    const float stepY = static_cast<float>(part.h) / static_cast<float>(size.y);
    // A part 300 wide drawn 100 wide has a step of 3 and takes 3 samples across, each in the
    // middle of a source pixel. When enlarging, the step is below 1 and one blended sample is
    // enough.
    const int across = std::max(static_cast<int>(std::ceil(stepX)), 1);
    const int down = std::max(static_cast<int>(std::ceil(stepY)), 1);
    const float wide = 1 / static_cast<float>(picture->w), high = 1 / static_cast<float>(picture->h);
    for (int y = 0; y < size.y; ++y) {
        std::uint32_t* const row = PixelRow(out.get(), y);
        for (int x = 0; x < size.x; ++x) {
            Light sum;
            for (int i = 0; i < across * down; ++i) {
                const float right =
                    static_cast<float>(x) + (static_cast<float>(i % across) + 0.5f) / static_cast<float>(across);
                const float below =
                    static_cast<float>(y) + (static_cast<float>(i / across) + 0.5f) / static_cast<float>(down);
                sum = sum + Sample(picture, (static_cast<float>(part.x) + right * stepX) * wide,
                                   (static_cast<float>(part.y) + below * stepY) * high);
            }
            sum = sum * (1 / static_cast<float>(across * down));
            // Grey and glow are linear, so changing the mean once equals changing each sample.
            if (sum.a >= 0.5f) row[x] = ToPixel(Changed(sum, grey, glow));
        }
    }
    return out;
}
