/*
 * Paints sky, land, trees and posts into an array of pixels. The constructor computes which
 * distance is seen on each line of the land, with four lines to a row of pixels. Paint then
 * collects shapes from the lowest to the highest and stores where their sides cross the lines.
 * FillShapes fills the lines from these crossings and averages four of them into a row. Ripples,
 * trees and posts come last and go straight into the finished rows, since FillShapes overwrites
 * the whole picture. The order in which shapes are added decides what covers what.
 */
#include "league/play/LandPainter.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <numbers>
#include <random>
#include <span>

#include "engine/base/Rgb.h"

namespace {
constexpr Color kGlow = Rgb(0xF0C083), kSun = Rgb(0xFBE3B0), kSkyInWater = Rgb(0xA9D6D0), kRipple = Rgb(0x9CCFE6),
                kPost = Rgb(0xF6F1E4), kShadow = Rgb(0x06140E);
constexpr float kMaxHaze = 0.42f, kMaxReflection = 0.75f;  // the parts of these colours in the farthest land and water
constexpr float kMaxDusk = 0.24f;                          // how much darker the ground at the player's feet is
constexpr float kRakedLight = 0.93f;                       // of the raked lines in sand
constexpr float kBankMeters = 0.9f;                        // height of banks around greens, sand and water

std::uint32_t ToPixel(Color color) {
    const auto channel = [](float value) { return static_cast<std::uint32_t>(value * 255 + 0.5f); };
    return 255u << 24 | channel(color.r) << 16 | channel(color.g) << 8 | channel(color.b);
}

// Mixes two channels at a time.
std::uint32_t MixPixels(std::uint32_t a, std::uint32_t b, float share) {
    constexpr std::uint32_t kTwoChannels = 0xFF00FF;
    // From 0 to 256, so that a share of 1 gives exactly `b`. A product is at most 255 * 256, which
    // fits into the 16 bits that each of the two channels has. Halfway between 100 and 200: (100 *
    // 128 + 200 * 128) >> 8 = 150.
    const auto part = static_cast<std::uint32_t>(share * 256);
    const auto mix = [part](std::uint32_t a, std::uint32_t b) {
        return (((a & kTwoChannels) * (256 - part) + (b & kTwoChannels) * part) >> 8) & kTwoChannels;
    };
    return mix(a, b) | mix(a >> 8, b >> 8) << 8;
}

// Adds the bits that both have and half of those that differ. The mask drops the lowest bit of
// each channel, which the shift would push into the next one. For 7 and 4: 4 + (2 >> 1) = 5.
std::uint32_t AveragePixel(std::uint32_t a, std::uint32_t b) { return (a & b) + (((a ^ b) & 0xFEFEFEFE) >> 1); }

// Fills a part of a row. Pixels at its ends are covered only partly.
void FillRow(std::uint32_t* row, int width, float from, float to, std::uint32_t color, float opacity = 1) {
    from = std::max(from, 0.0f);
    to = std::min(to, static_cast<float>(width));
    if (to <= from) return;
    const auto blend = [row, color](int x, float share) { row[x] = MixPixels(row[x], color, share); };
    // From 2.25 to 5.5, pixel 2 gets a share of 0.75, pixels 3 and 4 are filled, and pixel 5 gets
    // 0.5. If both ends are in one pixel, the share is the distance between them.
    const int first = static_cast<int>(from), last = static_cast<int>(to);
    if (first == last) return blend(first, (to - from) * opacity);
    blend(first, (static_cast<float>(first + 1) - from) * opacity);
    if (opacity == 1) {
        std::fill(row + first + 1, row + last, color);
    } else {
        for (int x = first + 1; x < last; ++x) blend(x, opacity);
    }
    if (last < width) blend(last, (to - static_cast<float>(last)) * opacity);
}

// The view bends straight lines, and areas may have any shape, so polygons of the canvas would not fit. But each row of
// the picture shows the land at one distance from the ball. So all shapes are first cut into rows, which are then
// filled.
class LandPainter {
public:
    LandPainter(const HoleLand& land, const LandView& view, float pixelsPerUnit, int width,
                std::span<std::uint32_t> pixels)
        : land_(land),
          view_(view),
          scale_(pixelsPerUnit),
          width_(width),
          height_(static_cast<int>(pixels.size()) / width),
          pixels_(pixels),
          crossings_(static_cast<std::size_t>(height_) * kLinesPerRow) {
        for (auto& crossings : crossings_) crossings.reserve(kUsualCrossings);
        for (int i = firstLandLine_; i < static_cast<int>(crossings_.size()); ++i) {
            const float ahead = view.MetersAhead((static_cast<float>(i) + 0.5f) / kLinesPerRow / scale_),
                        unitsPerMeter = view.UnitsPerMeter(ahead);
            surface_.push_back({ahead, unitsPerMeter * scale_});
            const float bank = kBankMeters * view.TreeScale() * unitsPerMeter * scale_ * kLinesPerRow;
            below_.push_back(surface_[std::max(static_cast<int>(surface_.size()) - 1 - static_cast<int>(bank), 0)]);
        }
    }

    void Paint() {
        AddSunAndHills();
        for (std::size_t i = 0; i < land_.areas.size(); ++i) {
            // Blades cover the long grass and are covered by the areas that follow. They are added
            // just before the area with this index, so without such an area there are none.
            if (i == land_.longGrassAreas) AddBlades();
            AddArea(land_.areas[i]);
        }
        FillShapes();
        DrawRipples();
        DrawTreesAndPosts();
    }

private:
    static constexpr int kLinesPerRow = 4;              // for soft edges
    static constexpr std::size_t kUsualCrossings = 32;  // of a line
    // What a line of the picture shows.
    struct Line {
        float ahead;  // metres from the ball
        float pixelsPerMeter;
    };
    // Up to three outlines, each with its own bit, make a shape. It is visible where all of them overlap.
    enum Part : std::uint16_t { kOutline = 1, kClip = 2, kLines = 4 };
    struct Shape {
        Color color, farColor;  // near the ball and at the horizon
        int parts;
    };
    // Where a line enters or leaves a part of a shape.
    struct Crossing {
        float x;
        std::uint16_t shape;
        Part part;
    };

    // ── collecting shapes, the lowest first ──

    void AddShape(Color color, int parts) { shapes_.push_back({color, MixColors(color, land_.haze, kMaxHaze), parts}); }

    // `x` returns where a line crosses a side of the latest shape.
    template <class X>
    void AddCrossings(int line, int otherLine, Part part, const X& x) {
        const auto shape = static_cast<std::uint16_t>(shapes_.size() - 1);
        // The last line is left out, so a corner that two sides share counts once, and a closed
        // outline crosses a line an even number of times. A side that lies between two lines adds
        // nothing.
        for (int i = std::min(line, otherLine); i < std::max(line, otherLine); ++i)
            crossings_[i].push_back({x(i), shape, part});
    }

    // `lines`: those of the surface or, for what lies deeper, `below_`.
    void AddOutlines(const std::vector<HoleLand::Outline>& outlines, const std::vector<Line>& lines, Part part) {
        const auto lineOf = [&](float ahead) {
            // Finds the first line that shows this distance or a nearer one, so distances must
            // fall from line to line. If lines show 30, 20 and 10 m, a side from 25 to 12 m starts
            // at index 1 and ends before 2: it crosses just the line at 20 m.
            const auto line = std::ranges::lower_bound(lines, ahead, std::greater(), &Line::ahead);
            return firstLandLine_ + static_cast<int>(line - lines.begin());
        };
        for (const HoleLand::Outline& outline : outlines) {
            // Starting at the last corner closes the outline, which must not be empty.
            Vec2 from = view_.OffsetFromBall(outline.back());
            int fromLine = lineOf(from.y);
            for (const Vec2 corner : outline) {
                const Vec2 to = view_.OffsetFromBall(corner);
                const int toLine = lineOf(to.y);
                // If both corners are equally far away, this divides by zero, but then they have
                // the same line and the slope is not used.
                const float slope = (to.x - from.x) / (to.y - from.y);
                AddCrossings(fromLine, toLine, part, [&](int i) {
                    const Line& line = lines[i - firstLandLine_];
                    // Sides are straight on the land and get bent here, as each line has its own
                    // scale.
                    return middle_ + (from.x + slope * (line.ahead - from.y)) * line.pixelsPerMeter;
                });
                from = to;
                fromLine = toLine;
            }
        }
    }

    // Corners are in units from the middle of the picture's upper edge, y down.
    void AddPolygon(std::span<const Vec2> corners, Part part) {
        const float linesPerUnit = scale_ * kLinesPerRow;
        const auto lineOf = [&](float y) {
            // The first line whose middle is at or below y. With one pixel per unit, y = 10.2
            // gives ceil(40.3) = 41, whose middle is at 10.375. The limits cut off what lies above
            // or below the picture.
            return std::clamp(static_cast<int>(std::ceil(y * linesPerUnit - 0.5f)), 0,
                              static_cast<int>(crossings_.size()));
        };
        Vec2 from = corners.back();
        for (const Vec2 to : corners) {
            const float slope = (to.x - from.x) / (to.y - from.y);
            AddCrossings(lineOf(from.y), lineOf(to.y), part, [&](int i) {
                return middle_ + (from.x + slope * ((static_cast<float>(i) + 0.5f) / linesPerUnit - from.y)) * scale_;
            });
            from = to;
        }
    }

    void AddSunAndHills() {
        std::vector<Vec2> corners;
        const auto addShape = [&](Color color) {
            // With two equal colours, distance does not change the shape, unlike those of
            // AddShape, which fade into haze.
            shapes_.push_back({color, color, kOutline});
            AddPolygon(corners, kOutline);
            corners.clear();
        };
        for (float angle = 0; angle < 2 * std::numbers::pi_v<float>; angle += 0.15f)
            corners.push_back(Vec2{190, horizon_ - 20} + Vec2{std::cos(angle), std::sin(angle)} * 24);
        addShape(kSun);
        const float end = view_.Size().x / 2 + 20;
        for (const auto& [height, glow, shift] : {std::tuple(34.0f, 0.3f, 1.0f), std::tuple(17.0f, 0.08f, 4.0f)}) {
            for (float x = -end; x <= end; x += 12) {
                const float wave = std::sin(x / 150 + shift) + 0.6f * std::sin(x / 67 + 2.3f * shift);
                corners.push_back({x, horizon_ - height * (0.6f + wave / 4)});
            }
            // The lower edge is one unit below the horizon, so that no gap opens between hills and
            // land.
            corners.insert(corners.end(), {{end, horizon_ + 1}, {-end, horizon_ + 1}});
            addShape(MixColors(land_.haze, kGlow, glow));
        }
    }

    void AddArea(const HoleLand::Area& area) {
        using enum HoleLand::Kind;
        const bool isDeep = area.kind == Sand || area.kind == Water;
        const auto addShape = [&](Color color, int parts) {
            AddShape(color, parts);
            AddOutlines(area.outlines, area.kind == Foot ? below_ : surface_, kOutline);
            // Sand and water use their outline twice: at the height of the land and lower by a
            // bank. They are visible where both overlap, so a strip at the far edge still shows
            // what was painted before and looks like the bank. Their own `clip` is not used.
            AddOutlines(isDeep ? area.outlines : area.clip, isDeep ? below_ : surface_, kClip);
        };
        addShape(area.color, isDeep || !area.clip.empty() ? kOutline | kClip : kOutline);
        // Far water takes a colour of the sky instead of haze. This must come before another shape
        // is added, as it changes the latest one.
        if (area.kind == Water) shapes_.back().farColor = MixColors(area.color, kSkyInWater, kMaxReflection);
        if (area.kind == Sand) {
            // Three parts have to overlap here, which keeps the raked lines inside the sand.
            // Crossings go to the latest shape, so AddRakedLines must follow directly.
            addShape(area.color * kRakedLight, kOutline | kClip | kLines);
            AddRakedLines();
        }
    }

    // Waves across the whole picture around the ball.
    void AddRakedLines() {
        const float end = view_.Size().x / 2;
        for (float ahead = -3.5f; ahead < 12; ahead += 0.9f) {
            std::vector<Vec2> corners;
            const auto addCorner = [&](float x, float down) {
                const float wave = 0.35f * std::sin(x / 130 + ahead / 3);
                corners.push_back({x, view_.ToPicture({0, ahead + wave}).y + down});
            };
            for (float x = -end; x <= end; x += 20) addCorner(x, 0);
            // The lower edge runs back from right to left and closes the wave. A raked line is 10
            // cm wide, which is 3.4 units at the ball, but at most 7 units.
            for (float x = end; x >= -end; x -= 20) addCorner(x, std::min(0.1f * view_.UnitsPerMeter(ahead), 7.0f));
            AddPolygon(corners, kLines);
        }
    }

    // The nearer the blades of long grass are, the larger.
    void AddBlades() {
        // The seed is fixed, so the same view gets the same grass whenever it is painted.
        std::minstd_rand generator(1);
        const auto random = [&generator](float from, float to) {
            return from + (to - from) * static_cast<float>(generator()) / static_cast<float>(generator.max());
        };
        constexpr float kFarEnd = 0.36f, kUnitsPerTuft = 900;
        const Vec2 size{view_.Size().x, view_.Size().y * (1 - kFarEnd)};
        const int count = static_cast<int>(size.x * size.y / kUnitsPerTuft);
        for (int i = 0; i < count; ++i) {
            // Later tufts are nearer and so cover the earlier ones. A picture of 720 by 665 units
            // has 340 of them, from 5 to almost 39 units high.
            const float nearness = static_cast<float>(i) / static_cast<float>(count);
            const Vec2 foot{random(-size.x / 2, size.x / 2), view_.Size().y - size.y * (1 - nearness)};
            const float height = 5 + 34 * nearness, lean = random(-0.25f, 0.25f);
            shapes_.push_back({land_.bladeColors[i % 3 == 0], land_.bladeColors[i % 3 == 0], kOutline});
            // Both blades of a tuft share their lean and so stay apart. They are one part of one
            // shape: where they overlapped, their bits would cancel and leave a gap.
            for (const auto& [left, right, tip] : {std::tuple(0.0f, 0.22f, -1.0f), std::tuple(0.24f, 0.42f, -0.7f)}) {
                AddPolygon(std::array{foot + Vec2{left, 0} * height, foot + Vec2{left + lean, tip} * height,
                                      foot + Vec2{right, 0} * height},
                           kOutline);
            }
        }
    }

    // ── filling them ──

    void FillShapes() {
        const int width = width_;
        std::vector<std::uint32_t> samples(static_cast<std::size_t>(width) * kLinesPerRow);
        const std::uint32_t *const a = samples.data(), *const b = a + width, *const c = b + width, *const d = c + width;
        for (int y = 0; y < height_; ++y) {
            for (int i = 0; i < kLinesPerRow; ++i)
                FillLine(crossings_[y * kLinesPerRow + i], static_cast<float>(y), &samples[i * width]);
            std::uint32_t* const row = Row(y);
            // Averaging four lines softens edges from row to row. Along a row, FillRow has already
            // softened them.
            for (int x = 0; x < width; ++x) row[x] = AveragePixel(AveragePixel(a[x], b[x]), AveragePixel(c[x], d[x]));
        }
    }

    void FillLine(std::vector<Crossing>& crossings, float pixelY, std::uint32_t* line) {
        const float farness = Farness(pixelY), light = 1 - kMaxDusk * Nearness(pixelY);
        auto first = FindLowestVisible(crossings);
        // `line` still holds colours of the previous row, so the sky must come first unless a
        // shape is known to cover the whole line.
        if (first == crossings.begin()) std::fill_n(line, width_, ToPixel(SkyColor(pixelY)));
        while (first != crossings.end()) {
            const Shape& shape = shapes_[first->shape];
            // Shapes were added one after another, so the crossings of a shape are side by side.
            // Sorting within this range keeps the order of the shapes.
            const auto end = std::find_if(first, crossings.end(),
                                          [&](const Crossing& crossing) { return crossing.shape != first->shape; });
            std::sort(first, end, [](const Crossing& a, const Crossing& b) { return a.x < b.x; });
            const std::uint32_t color = ToPixel(MixColors(shape.color, shape.farColor, farness) * light);
            int parts = 0;  // those that the line is in
            for (; first != end; ++first) {
                // Fills up to this crossing before its bit is flipped. With an outline from 10 to
                // 50 and a clip from 30 to 70, `parts` is 1, 3, 2 and 0 after the four crossings,
                // so 30 to 50 is filled. An outline inside another one flips the bit back, which
                // makes a hole. At the first crossing `parts` is 0, which no shape asks for, so
                // std::prev is valid.
                if (parts == shape.parts) FillRow(line, width_, std::prev(first)->x, first->x, color);
                parts ^= first->part;
            }
        }
    }

    // What lies under a shape that fills the whole line need not be drawn.
    std::vector<Crossing>::iterator FindLowestVisible(std::vector<Crossing>& crossings) const {
        const auto width = static_cast<float>(width_);
        for (auto end = crossings.end(); end != crossings.begin();) {
            auto first = std::prev(end);
            while (first != crossings.begin() && std::prev(first)->shape == first->shape) --first;
            const auto [left, right] = std::minmax(first->x, std::prev(end)->x);
            // Shapes with more crossings or parts may have gaps, so they do not count as filling
            // the line. The crossings are not sorted yet, hence the minmax.
            if (end - first == 2 && shapes_[first->shape].parts == kOutline && left <= 0 && right >= width)
                return first;
            end = first;
        }
        return crossings.begin();
    }

    Color SkyColor(float pixelY) const {
        constexpr std::pair<float, Color> kStops[]{
            {0, Rgb(0x12382B)}, {0.3f, Rgb(0x235A62)}, {0.6f, Rgb(0x86A88F)}, {0.85f, kGlow}, {1, kGlow}};
        const float height = std::min(pixelY / scale_ / horizon_, 1.0f);
        const auto* to = std::begin(kStops) + 1;
        while (to->first < height) ++to;
        const auto& [from, fromColor] = *std::prev(to);
        return MixColors(fromColor, to->second, (height - from) / (to->first - from));
    }

    // 1 at the horizon, 0 around the ball.
    float Farness(float pixelY) const {
        const float end = LandView::kNearEnd * view_.Size().y;
        const float farness = std::clamp((end - pixelY / scale_) / (end - horizon_), 0.0f, 1.0f);
        // Squaring makes haze thin out quickly towards the ball: halfway down, 0.5 becomes 0.25.
        return farness * farness;
    }
    // 1 at the lower edge.
    float Nearness(float pixelY) const {
        return std::max(pixelY / scale_ / view_.Size().y - LandView::kNearEnd, 0.0f) / (1 - LandView::kNearEnd);
    }

    // ── drawing things that stand on the land ──

    std::uint32_t* Row(int y) { return &pixels_[static_cast<std::size_t>(y) * width_]; }
    Color AddHaze(Color color, float pixelY) const { return MixColors(color, land_.haze, kMaxHaze * Farness(pixelY)); }
    Vec2 ToPixels(Vec2 fromBall) const { return view_.ToPicture(fromBall) * scale_ + Vec2{middle_, 0}; }

    void DrawOval(Vec2 middle, Vec2 radius, Color color, float opacity = 1) {
        const std::uint32_t pixel = ToPixel(color);
        const int bottom = std::min(height_ - 1, static_cast<int>(middle.y + radius.y));
        for (int y = std::max(0, static_cast<int>(middle.y - radius.y)); y <= bottom; ++y) {
            const float fromMiddle = (static_cast<float>(y) + 0.5f - middle.y) / radius.y;
            if (std::abs(fromMiddle) >= 1) continue;
            const float halfWidth = radius.x * std::sqrt(1 - fromMiddle * fromMiddle);
            FillRow(Row(y), width_, middle.x - halfWidth, middle.x + halfWidth, pixel, opacity);
        }
    }

    void DrawRipples() {
        constexpr float kMaxRadius = 20;
        for (const auto& [middle, length] : land_.ripples) {
            const Vec2 fromBall = view_.OffsetFromBall(middle), pixel = ToPixels(fromBall);
            if (pixel.y < horizon_ * scale_) continue;
            const float radius = std::min(length / 2 * view_.UnitsPerMeter(fromBall.y), kMaxRadius) * scale_;
            // With one pixel per unit, the oval reaches at least 0.7 pixels up and down, so a flat
            // ripple cannot fall between the middles of two rows.
            DrawOval(pixel, {radius, std::max(radius * 0.05f, 0.7f * scale_)},
                     MixColors(kRipple, kSun, Farness(pixel.y)), 0.6f);
        }
    }

    void DrawTreesAndPosts() {
        struct Thing {
            Vec2 foot;                   // pixels
            float size;                  // pixels
            float ahead;                 // metres
            const HoleLand::Tree* tree;  // null for posts
        };
        constexpr float kMinAhead = 6, kPostMeters = 1.4f;
        std::vector<Thing> things;
        const auto add = [&](Vec2 place, float meters, const HoleLand::Tree* tree) {
            const Vec2 fromBall = view_.OffsetFromBall(place);
            if (fromBall.y < kMinAhead) return;
            const float size = meters * view_.TreeScale() * view_.UnitsPerMeter(fromBall.y) * scale_;
            const Vec2 foot = ToPixels(fromBall);
            // A crown reaches 0.8 times `size` to each side, so a tree may be visible although its
            // foot is outside of the picture.
            if (std::abs(foot.x - middle_) < middle_ + size) things.push_back({foot, size, fromBall.y, tree});
        };
        for (const HoleLand::Tree& tree : land_.trees) add(tree.foot, 0.62f * tree.radius, &tree);
        for (const Vec2 post : land_.posts) add(post, kPostMeters, nullptr);
        std::ranges::sort(things, std::greater(), &Thing::ahead);
        for (const auto& [foot, size, ahead, tree] : things) {
            // Shadows are drawn in a loop of their own before the first tree, so that none of them
            // darkens a tree.
            if (tree)
                DrawOval(foot + Vec2{-0.2f, 0.1f} * size, Vec2{0.9f, 0.25f} * size, AddHaze(kShadow, foot.y), 0.3f);
        }
        for (const auto& [foot, size, ahead, tree] : things) {
            tree ? DrawTree(foot, size, *tree) : DrawPost(foot, size);
        }
    }

    void DrawTree(Vec2 foot, float size, const HoleLand::Tree& tree) {
        const Color shade = AddHaze(land_.shade, foot.y), light = AddHaze(tree.light, foot.y);
        DrawOval(foot - Vec2{0, 0.4f * size}, Vec2{0.09f, 0.45f} * size, MixColors(land_.wood, shade, 0.5f));
        // Measured in `size` above the foot, the trunk ends at 0.85 and the crown reaches from 0.2
        // to 2.2. So the crown must be drawn after the trunk to hide its upper part, and the sunny
        // leaves after the crown.
        DrawOval(foot - Vec2{0, 1.2f * size}, Vec2{0.8f, 1} * size, shade);
        for (const Vec2 leaves : {Vec2{0.2f, -1.58f}, Vec2{-0.12f, -1.2f}, Vec2{0.3f, -1.02f}})
            DrawOval(foot + leaves * size, Vec2{0.44f, 0.47f} * size, light);
    }

    void DrawPost(Vec2 foot, float size) {
        const int bottom = std::min(static_cast<int>(foot.y), height_);
        for (int y = std::max(0, static_cast<int>(foot.y - size)); y < bottom; ++y)
            FillRow(Row(y), width_, foot.x - 0.12f * size, foot.x + 0.12f * size, ToPixel(kPost));
    }

    const HoleLand& land_;
    const LandView& view_;
    const float scale_;  // pixels per unit
    const int width_, height_;
    const std::span<std::uint32_t> pixels_;
    // This member and the next two are computed from members declared above them, so the order of
    // declaration matters.
    const float middle_ = static_cast<float>(width_) / 2;       // pixels from the left
    const float horizon_ = LandView::kFarEnd * view_.Size().y;  // units from the top
    const int firstLandLine_ = static_cast<int>(horizon_ * scale_ * kLinesPerRow);
    // From the horizon down, what each line shows of the land's surface, and of places that lie lower by a bank.
    std::vector<Line> surface_, below_;
    std::vector<Shape> shapes_;
    std::vector<std::vector<Crossing>> crossings_;  // for each line, in the order of the shapes
};
}  // namespace

void PaintLand(const HoleLand& land, const LandView& view, float pixelsPerUnit, int width,
               std::span<std::uint32_t> pixels) {
    LandPainter(land, view, pixelsPerUnit, width, pixels).Paint();
}
