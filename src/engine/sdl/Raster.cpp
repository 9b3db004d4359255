#include "engine/sdl/Raster.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace {
constexpr int kSamples = 4;  // of each pixel
constexpr SDL_FPoint kPlaces[kSamples] = {{0.375f, 0.125f}, {0.875f, 0.375f}, {0.125f, 0.625f}, {0.625f, 0.875f}};

struct Light {  // colour times alpha, 0 to 255
    float r = 0, g = 0, b = 0, a = 0;
    Light operator+(const Light& o) const { return {r + o.r, g + o.g, b + o.b, a + o.a}; }
    Light operator*(float f) const { return {r * f, g * f, b * f, a * f}; }
};

Light At(SDL_Surface* picture, int x, int y) {
    const std::uint32_t pixel = PixelRow(picture, std::clamp(y, 0, picture->h - 1))[std::clamp(x, 0, picture->w - 1)];
    const auto a = static_cast<float>(pixel >> 24), part = a / 255;
    return {static_cast<float>(pixel >> 16 & 255) * part, static_cast<float>(pixel >> 8 & 255) * part,
            static_cast<float>(pixel & 255) * part, a};
}

// Between the four pixels around the place.
Light Sample(SDL_Surface* picture, float u, float v) {
    const float x = u * static_cast<float>(picture->w) - 0.5f, y = v * static_cast<float>(picture->h) - 0.5f;
    const float left = std::floor(x), top = std::floor(y), right = x - left, down = y - top;
    const int column = static_cast<int>(left), row = static_cast<int>(top);
    return (At(picture, column, row) * (1 - right) + At(picture, column + 1, row) * right) * (1 - down) +
           (At(picture, column, row + 1) * (1 - right) + At(picture, column + 1, row + 1) * right) * down;
}

// Grey and white come before the colour of the corners, as with textures that the renderer draws itself.
Light Changed(const Light& seen, float grey, float glow) {
    const float light = seen.r * 0.3f + seen.g * 0.59f + seen.b * 0.11f;
    const auto channel = [&](float value) {
        value += (light - value) * grey;
        return value + (seen.a - value) * glow;
    };
    return {channel(seen.r), channel(seen.g), channel(seen.b), seen.a};
}

std::uint32_t ToPixel(const Light& sum) {
    const auto channel = [&](float value) {
        return static_cast<std::uint32_t>(std::lround(std::clamp(value * 255 / sum.a, 0.f, 255.f)));
    };
    return static_cast<std::uint32_t>(std::lround(sum.a)) << 24 | channel(sum.r) << 16 | channel(sum.g) << 8 |
           channel(sum.b);
}

float Cross(SDL_FPoint a, SDL_FPoint b, SDL_FPoint p) { return (b.x - a.x) * (p.y - a.y) - (b.y - a.y) * (p.x - a.x); }

// A sample on an edge that two triangles share belongs to one of them.
bool OwnsEdge(SDL_FPoint a, SDL_FPoint b) { return a.y > b.y || (a.y == b.y && a.x < b.x); }
}  // namespace

SurfacePtr DrawTriangles(SDL_Surface* picture, std::span<const SDL_Vertex> vertices, std::span<const int> indices,
                         const SDL_Rect& area, float grey, float glow) {
    std::vector<Light> samples(static_cast<std::size_t>(area.w) * area.h * kSamples);
    for (std::size_t i = 0; i + 2 < indices.size(); i += 3) {
        const SDL_Vertex* a = &vertices[indices[i]];
        const SDL_Vertex* b = &vertices[indices[i + 1]];
        const SDL_Vertex* c = &vertices[indices[i + 2]];
        float size = Cross(a->position, b->position, c->position);
        if (size == 0) continue;
        if (size < 0) {
            std::swap(b, c);
            size = -size;
        }
        const std::array<const SDL_Vertex*, 3> corners = {a, b, c};
        const auto [left, right] = std::minmax({a->position.x, b->position.x, c->position.x});
        const auto [top, bottom] = std::minmax({a->position.y, b->position.y, c->position.y});
        const int x0 = std::max(static_cast<int>(std::floor(left)), area.x);
        const int x1 = std::min(static_cast<int>(std::ceil(right)), area.x + area.w);
        const int y0 = std::max(static_cast<int>(std::floor(top)), area.y);
        const int y1 = std::min(static_cast<int>(std::ceil(bottom)), area.y + area.h);
        for (int y = y0; y < y1; ++y) {
            for (int x = x0; x < x1; ++x) {
                Light* const pixel =
                    &samples[(static_cast<std::size_t>(y - area.y) * area.w + (x - area.x)) * kSamples];
                for (int k = 0; k < kSamples; ++k) {
                    const SDL_FPoint place{static_cast<float>(x) + kPlaces[k].x, static_cast<float>(y) + kPlaces[k].y};
                    float u = 0, v = 0, color[4] = {};
                    bool inside = true;
                    for (int n = 0; n < 3 && inside; ++n) {
                        const SDL_FPoint from = corners[(n + 1) % 3]->position, to = corners[(n + 2) % 3]->position;
                        const float share = Cross(from, to, place) / size;
                        inside = share > 0 || (share == 0 && OwnsEdge(from, to));
                        u += share * corners[n]->tex_coord.x;
                        v += share * corners[n]->tex_coord.y;
                        const SDL_Color& own = corners[n]->color;
                        color[0] += share * own.r, color[1] += share * own.g, color[2] += share * own.b;
                        color[3] += share * own.a;
                    }
                    if (!inside) continue;
                    const Light seen = Changed(Sample(picture, u, v), grey, glow);
                    const float alpha = color[3] / 255;
                    const Light drawn{seen.r * color[0] / 255 * alpha, seen.g * color[1] / 255 * alpha,
                                      seen.b * color[2] / 255 * alpha, seen.a * alpha};
                    pixel[k] = drawn + pixel[k] * (1 - drawn.a / 255);
                }
            }
        }
    }
    SurfacePtr out(SDL_CreateRGBSurfaceWithFormat(0, area.w, area.h, 32, SDL_PIXELFORMAT_ARGB8888));
    for (int y = 0; out && y < area.h; ++y) {
        std::uint32_t* const row = PixelRow(out.get(), y);
        for (int x = 0; x < area.w; ++x) {
            const Light* const pixel = &samples[(static_cast<std::size_t>(y) * area.w + x) * kSamples];
            const Light sum = (pixel[0] + pixel[1] + pixel[2] + pixel[3]) * (1.0f / kSamples);
            if (sum.a < 0.5f) continue;
            row[x] = ToPixel(sum);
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
            if (sum.a >= 0.5f) row[x] = ToPixel(Changed(sum, grey, glow));
        }
    }
    return out;
}
