#include "league/play/HoleLand.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <functional>
#include <random>

namespace {
constexpr Color kEveningLight{0.93f, 0.745f, 0.494f, 1}, kTreeShadow{0.02f, 0.08f, 0.055f, 1},
    kRippleColor{0.612f, 0.812f, 0.902f, 1}, kPostColor{0.965f, 0.945f, 0.894f, 1};
constexpr float kMaxHaze = 0.52f;  // share of the evening light in the colours of the farthest land

Color MixColors(Color a, Color b, float share) { return a + (b - a) * share; }

std::uint32_t ToPixel(Color color) {
    const auto channel = [](float value) { return static_cast<std::uint32_t>(value * 255 + 0.5f); };
    return channel(color.a) << 24 | channel(color.r) << 16 | channel(color.g) << 8 | channel(color.b);
}

// Mixes all four channels, two at a time.
void BlendPixel(std::uint32_t& pixel, std::uint32_t color, float share) {
    constexpr std::uint32_t kTwoChannels = 0xFF00FF;
    if (pixel >> 24 == 0) pixel = color & 0xFFFFFF;
    const auto part = static_cast<std::uint32_t>(share * 256);
    const auto mix = [part](std::uint32_t a, std::uint32_t b) {
        return (((a & kTwoChannels) * (256 - part) + (b & kTwoChannels) * part) >> 8) & kTwoChannels;
    };
    pixel = mix(pixel, color) | mix(pixel >> 8, color >> 8) << 8;
}

std::uint32_t AveragePixel(std::uint32_t a, std::uint32_t b) { return (a & b) + (((a ^ b) & 0xFEFEFEFE) >> 1); }

// Fills a part of a row. Pixels at its ends are covered only partly.
void FillRow(std::uint32_t* row, int width, float from, float to, std::uint32_t color, float opacity = 1) {
    from = std::max(from, 0.0f);
    to = std::min(to, static_cast<float>(width));
    if (to <= from) return;
    const int first = static_cast<int>(from), last = static_cast<int>(to);
    if (first == last) return BlendPixel(row[first], color, (to - from) * opacity);
    BlendPixel(row[first], color, (static_cast<float>(first + 1) - from) * opacity);
    if (opacity == 1) {
        std::fill(row + first + 1, row + last, color);
    } else {
        for (int x = first + 1; x < last; ++x) BlendPixel(row[x], color, opacity);
    }
    if (last < width) BlendPixel(row[last], color, (to - static_cast<float>(last)) * opacity);
}

class LandPainter {
public:
    LandPainter(const HoleLand& land, const LandView& view, float pixelsPerUnit)
        : land_(land), view_(view), scale_(pixelsPerUnit) {
        picture_.width = static_cast<int>(std::ceil(view.Size().x * scale_));
        picture_.height = static_cast<int>(view.Size().y * LandView::kNearEnd * scale_);
        picture_.pixels.resize(static_cast<std::size_t>(picture_.width) * picture_.height);
    }

    LandPicture Paint() {
        PaintAreas();
        PaintRipplesAndPosts();
        PaintTrees();
        CutNearEnd();
        return std::move(picture_);
    }

private:
    std::uint32_t* Row(int y) { return &picture_.pixels[static_cast<std::size_t>(y) * picture_.width]; }
    Vec2 ToPixels(Vec2 fromBall) const {
        return view_.ToPicture(fromBall) * scale_ + Vec2{static_cast<float>(picture_.width) / 2, 0};
    }
    bool IsInPicture(Vec2 pixel, float radius) const {
        return pixel.y > LandView::kFarEnd * view_.Size().y * scale_ && pixel.y < static_cast<float>(picture_.height) &&
               pixel.x > -radius && pixel.x < static_cast<float>(picture_.width) + radius;
    }
    Color AddHaze(Color color, float pixelY) const {
        const float nearness = (pixelY / scale_ / view_.Size().y - LandView::kFarEnd) / (0.5f - LandView::kFarEnd);
        const float farness = 1 - std::clamp(nearness, 0.0f, 1.0f);
        return MixColors(color, kEveningLight, kMaxHaze * farness * farness);
    }

    void DrawOval(Vec2 middle, Vec2 radius, Color color, float opacity = 1) {
        const std::uint32_t pixel = ToPixel(color);
        const int bottom = std::min(picture_.height - 1, static_cast<int>(middle.y + radius.y));
        for (int y = std::max(0, static_cast<int>(middle.y - radius.y)); y <= bottom; ++y) {
            const float fromMiddle = (static_cast<float>(y) + 0.5f - middle.y) / radius.y;
            if (std::abs(fromMiddle) >= 1) continue;
            const float halfWidth = radius.x * std::sqrt(1 - fromMiddle * fromMiddle);
            FillRow(Row(y), picture_.width, middle.x - halfWidth, middle.x + halfWidth, pixel, opacity);
        }
    }

    // Each row of the picture shows the land at one distance from the ball, so it is enough to know where the sides of
    // the areas cross that line. Four lines for each row make soft edges.
    void PaintAreas() {
        struct Side {
            Vec2 from, to;
        };
        struct VisibleArea {
            Color color;
            std::vector<Side> sides;
            float nearest = 1e9f, farthest = -1e9f;
        };
        std::vector<VisibleArea> areas;
        for (const HoleLand::Area& area : land_.areas) {
            VisibleArea& visible = areas.emplace_back(VisibleArea{area.color, {}});
            for (const auto& outline : area.outlines) {
                for (std::size_t i = 0; i < outline.size(); ++i) {
                    const Vec2 from = view_.FromBall(outline[i]),
                               to = view_.FromBall(outline[(i + 1) % outline.size()]);
                    visible.sides.push_back({from, to});
                    visible.nearest = std::min(visible.nearest, from.y);
                    visible.farthest = std::max(visible.farthest, from.y);
                }
            }
        }
        const int width = picture_.width;
        std::array<std::vector<std::uint32_t>, 4> lines;
        for (auto& line : lines) line.resize(width);
        std::vector<float> crossings;
        for (int y = static_cast<int>(LandView::kFarEnd * view_.Size().y * scale_); y < picture_.height; ++y) {
            for (std::size_t i = 0; i < lines.size(); ++i) {
                const float pixelY = static_cast<float>(y) + (static_cast<float>(i) + 0.5f) / 4;
                const float ahead = view_.MetersAhead(pixelY / scale_),
                            pixelsPerMeter = view_.UnitsPerMeter(ahead) * scale_;
                for (const VisibleArea& area : areas) {
                    if (ahead <= area.nearest || ahead >= area.farthest) continue;
                    crossings.clear();
                    for (const auto& [from, to] : area.sides) {
                        if ((from.y <= ahead) == (to.y <= ahead)) continue;
                        const float aside = from.x + (to.x - from.x) * (ahead - from.y) / (to.y - from.y);
                        crossings.push_back(static_cast<float>(width) / 2 + aside * pixelsPerMeter);
                    }
                    std::ranges::sort(crossings);
                    const std::uint32_t color = ToPixel(AddHaze(area.color, pixelY));
                    for (std::size_t k = 0; k + 1 < crossings.size(); k += 2)
                        FillRow(lines[i].data(), width, crossings[k], crossings[k + 1], color);
                }
            }
            std::uint32_t* const row = Row(y);
            for (int x = 0; x < width; ++x) {
                row[x] = AveragePixel(AveragePixel(lines[0][x], lines[1][x]), AveragePixel(lines[2][x], lines[3][x]));
            }
        }
    }

    void PaintRipplesAndPosts() {
        for (const auto& [middle, length] : land_.ripples) {
            const Vec2 fromBall = view_.FromBall(middle), pixel = ToPixels(fromBall);
            const float radius = std::min(length / 2 * view_.UnitsPerMeter(fromBall.y), 20.0f) * scale_;
            if (IsInPicture(pixel, radius))
                DrawOval(pixel, {radius, std::max(radius * 0.05f, 0.7f * scale_)}, kRippleColor, 0.55f);
        }
        for (const Vec2 post : land_.posts) {
            const Vec2 fromBall = view_.FromBall(post), foot = ToPixels(fromBall);
            const float meter = growth_ * view_.UnitsPerMeter(fromBall.y) * scale_;
            if (!IsInPicture(foot, meter)) continue;
            for (int y = std::max(0, static_cast<int>(foot.y - 1.4f * meter)); y < static_cast<int>(foot.y); ++y)
                FillRow(Row(y), picture_.width, foot.x - 0.17f * meter, foot.x + 0.17f * meter, ToPixel(kPostColor));
        }
    }

    void PaintTrees() {
        struct VisibleTree {
            Vec2 foot;    // pixels
            float size;   // pixels
            float ahead;  // metres
            Color light;
        };
        // Of the woods beyond the far end of the land, one sees only the crowns.
        constexpr float kMetersBeyondEnd = 120;
        const float farEnd = LandView::kFarEnd * view_.Size().y, endAhead = view_.MetersAhead(farEnd);
        std::vector<VisibleTree> trees;
        for (const HoleLand::Tree& tree : land_.trees) {
            const Vec2 fromBall = view_.FromBall(tree.foot);
            if (fromBall.y > endAhead + kMetersBeyondEnd) continue;
            const float size = 0.62f * growth_ * tree.radius * view_.UnitsPerMeter(fromBall.y) * scale_;
            Vec2 foot = ToPixels(fromBall);
            if (fromBall.y > endAhead) foot.y = farEnd * scale_ + 0.3f * size;
            if (IsInPicture(foot, 2 * size)) trees.push_back({foot, size, fromBall.y, tree.light});
        }
        std::ranges::sort(trees, std::greater(), &VisibleTree::ahead);
        for (const auto& [foot, size, ahead, light] : trees) {
            if (ahead < endAhead)
                DrawOval(foot - Vec2{0.35f * size, 0}, Vec2{1.1f, 0.28f} * size, AddHaze(kTreeShadow, foot.y), 0.3f);
        }
        for (const auto& [foot, size, ahead, light] : trees) {
            const auto drawBall = [&](float right, float up, float radius, Color color) {
                DrawOval(foot + Vec2{right, -up} * size, Vec2{radius, radius} * size, color);
            };
            const Color shade = AddHaze(land_.shade, foot.y), lit = AddHaze(light, foot.y);
            const Color trunk = AddHaze(MixColors(land_.wood, land_.shade, 0.4f), foot.y);
            if (ahead < endAhead) DrawOval(foot - Vec2{0, 0.4f * size}, Vec2{0.09f, 0.45f} * size, trunk);
            drawBall(0, 1.15f, 0.72f, shade);
            drawBall(-0.42f, 0.8f, 0.5f, shade);
            drawBall(0.42f, 0.8f, 0.5f, shade);
            drawBall(0.45f, 0.87f, 0.34f, MixColors(shade, lit, 0.6f));
            drawBall(0.16f, 1.27f, 0.54f, lit);
            drawBall(0.3f, 1.43f, 0.28f, MixColors(lit, kEveningLight, 0.11f));
        }
    }

    // The ball lies on a low hill of long grass. Its blades hide the near end of the land, so they are cut out here.
    void CutNearEnd() {
        constexpr int kSamples = 4;  // per pixel, for soft edges
        const float samplesPerUnit = scale_ * kSamples, width = view_.Size().x;
        std::vector<float> hill(static_cast<std::size_t>(picture_.width) * kSamples);  // pixels from the top
        for (std::size_t i = 0; i < hill.size(); ++i) {
            const float aside = std::min(std::abs(static_cast<float>(i) / samplesPerUnit - width / 2) / 560, 1.0f);
            hill[i] = (LandView::kNearEnd - 0.035f * (1 - aside * aside)) * view_.Size().y * scale_;
        }
        std::vector<float> edge = hill;
        std::minstd_rand generator(1);
        const auto random = [&generator](float from, float to) {
            return from + (to - from) * static_cast<float>(generator()) / static_cast<float>(generator.max());
        };
        for (float foot = 0; foot < width; foot += random(2, 11)) {
            const float height = random(5, 17) * scale_, halfWidth = random(1.6f, 3), lean = random(-5, 5);
            for (float up = 0; up < 1; up += 0.04f) {
                const float middle = foot + lean * up * up, reach = halfWidth * (1 - up);
                const auto last = std::min(static_cast<std::size_t>((middle + reach) * samplesPerUnit), edge.size());
                for (auto i = static_cast<std::size_t>(std::max(middle - reach, 0.0f) * samplesPerUnit); i < last; ++i)
                    edge[i] = std::min(edge[i], hill[i] - up * height);
            }
        }
        for (int y = static_cast<int>(*std::ranges::min_element(edge)); y < picture_.height; ++y) {
            for (int x = 0; x < picture_.width; ++x) {
                float visible = 0;
                for (int i = 0; i < kSamples; ++i)
                    visible += std::clamp(edge[x * kSamples + i] - static_cast<float>(y), 0.0f, 1.0f) / kSamples;
                std::uint32_t& pixel = Row(y)[x];
                pixel = (pixel & 0xFFFFFF) | static_cast<std::uint32_t>(visible * 255) << 24;
            }
        }
    }

    const HoleLand& land_;
    const LandView& view_;
    const float scale_;  // pixels per unit
    // Before a short stroke, the camera is so low that real trees would cover the sky.
    const float growth_ = std::min(view_.CameraHeight() / 62, 1.0f);
    LandPicture picture_;
};
}  // namespace

// Each line has a word, then colours such as #1C5138 and numbers.
HoleLand ReadHoleLand(std::string_view text) {
    HoleLand land;
    std::vector<Color> colors, lights;
    std::vector<float> numbers;
    while (!text.empty()) {
        const std::string_view line = text.substr(0, text.find('\n'));
        text.remove_prefix(std::min(line.size() + 1, text.size()));
        const std::string_view word = line.substr(0, line.find(' '));
        colors.clear();
        numbers.clear();
        for (const char *next = line.data() + word.size(), *end = line.data() + line.size(); next < end;) {
            ++next;  // the space
            if (*next == '#') {
                int rgb = 0;
                next = std::from_chars(next + 1, end, rgb, 16).ptr;
                const auto channel = [rgb](int shift) { return static_cast<float>(rgb >> shift & 255) / 255; };
                colors.push_back({channel(16), channel(8), channel(0), 1});
            } else {
                next = std::from_chars(next, end, numbers.emplace_back()).ptr;
            }
        }
        if (word == "trees") {
            land.wood = colors.at(0);
            land.shade = colors.at(1);
            lights.assign(colors.begin() + 2, colors.end());
        } else if (word == "tree") {
            const Color light = lights.at(static_cast<std::size_t>(numbers.at(3)));
            land.trees.push_back({{numbers[0], numbers[1]}, numbers[2], MixColors(light, land.shade, numbers.at(4))});
        } else if (word == "area") {
            land.areas.push_back({colors.at(0), {}});
        } else if (word == "outline") {
            auto& outline = land.areas.back().outlines.emplace_back();
            for (std::size_t i = 0; i + 1 < numbers.size(); i += 2) outline.push_back({numbers[i], numbers[i + 1]});
        } else if (word == "ripple") {
            land.ripples.push_back({{numbers.at(0), numbers.at(1)}, numbers.at(2)});
        } else if (word == "post") {
            land.posts.push_back({numbers.at(0), numbers.at(1)});
        }
    }
    return land;
}

LandView::LandView(Vector2Double ball, Vector2Double hole, Vec2 size)
    : ball_{static_cast<float>(ball.y), static_cast<float>(ball.x)}, size_(size) {
    constexpr float kMinCameraDistance = 60;
    const Vector2Double way = (hole - ball).normalized();
    ahead_ = {static_cast<float>(way.y), static_cast<float>(way.x)};
    const auto distance = static_cast<float>(Vector2Double::Distance(ball, hole));
    cameraDistance_ = std::max(distance - std::min(0.16f * distance, 40.0f), kMinCameraDistance);
    endlessY_ = (2 * kHole - kNearEnd + 0.01f) * size.y;
    depth_ = (kHole * size.y - endlessY_) * (distance + cameraDistance_);
}

Vec2 LandView::FromBall(Vec2 place) const {
    const Vec2 offset = place - ball_;
    return {offset.y * ahead_.x - offset.x * ahead_.y, offset.x * ahead_.x + offset.y * ahead_.y};
}

// What lies behind the camera ends up far below the picture.
float LandView::UnitsPerMeter(float ahead) const { return kLens / std::max(ahead + cameraDistance_, 1.0f); }

Vec2 LandView::ToPicture(Vec2 fromBall) const {
    const float scale = UnitsPerMeter(fromBall.y);
    return {fromBall.x * scale, endlessY_ + depth_ / kLens * scale};
}

float LandView::MetersAhead(float pictureY) const { return depth_ / (pictureY - endlessY_) - cameraDistance_; }

LandPicture PaintLand(const HoleLand& land, const LandView& view, float pixelsPerUnit) {
    return LandPainter(land, view, pixelsPerUnit).Paint();
}
