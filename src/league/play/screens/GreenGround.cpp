#include "league/play/screens/GreenGround.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "league/screens/WidenToWindow.h"

using Ground = ConfPvpGroundTypeEnum;

namespace {
constexpr float kStripeWidth = 92, kStripeSlant = 0.27f;    // mown stripes: width in units, and slant
constexpr float kFringeMeters = 1.2f, kApronMeters = 3.4f;  // width of two rings around the green

Color Rgb(int rgb) {
    const auto part = [rgb](int shift) { return static_cast<float>(rgb >> shift & 255) / 255; };
    return {part(16), part(8), part(0), 1};
}

// The part of a polygon that lies on one side of a line: where `inside` is positive.
template <class Inside>
std::vector<Vec2> ClipPolygon(const std::vector<Vec2>& corners, Inside inside) {
    std::vector<Vec2> cut;
    for (std::size_t i = 0; i < corners.size(); ++i) {
        const Vec2 a = corners[i], b = corners[(i + 1) % corners.size()];
        const float from = inside(a), to = inside(b);
        if (from >= 0) cut.push_back(a);
        if ((from >= 0) != (to >= 0)) cut.push_back(a + (b - a) * (from / (from - to)));
    }
    return cut;
}

std::vector<Vec2> Inside(const Box& box, const std::vector<Vec2>& corners) {
    auto cut = ClipPolygon(corners, [&](Vec2 p) { return p.x - box.x; });
    cut = ClipPolygon(cut, [&](Vec2 p) { return box.Right() - p.x; });
    cut = ClipPolygon(cut, [&](Vec2 p) { return p.y - box.y; });
    return ClipPolygon(cut, [&](Vec2 p) { return box.Top() - p.y; });
}

bool Fills(const Box& box, const std::vector<Vec2>& corners) {
    const std::vector<Vec2> inside = Inside(box, corners);
    float twice = 0;
    for (std::size_t i = 0; i < inside.size(); ++i) {
        const Vec2 a = inside[i], b = inside[(i + 1) % inside.size()];
        twice += a.x * b.y - b.x * a.y;
    }
    return std::abs(twice) / 2 > box.width * box.height * 0.9999f;
}

std::vector<Vec2> ExpandPolygon(const std::vector<Vec2>& corners, float units) {
    Vec2 middle;
    for (const Vec2 corner : corners) middle = middle + corner * (1 / static_cast<float>(corners.size()));
    std::vector<Vec2> wider;
    for (const Vec2 corner : corners) {
        const Vec2 way = corner - middle;
        wider.push_back(corner + way * (units / std::max(std::hypot(way.x, way.y), 1.0f)));
    }
    return wider;
}
}  // namespace

void GreenGround::Show(const GolfBallistics::MapInfo& map, const PuttSimulation& aim) {
    const Box box = WidenToWindow(Rect()->LocalBox());
    const Vec2 ball{box.x + box.width / 2, box.y + ballHeight};
    areas_.clear();
    // Where grounds overlap, the first one counts, so it is drawn last.
    for (auto ground = map.grounds.rbegin(); ground != map.grounds.rend(); ++ground) {
        std::vector<Vec2> corners;
        for (std::size_t i = 0; i < ground->polyX.size(); ++i) {
            corners.push_back(ball + aim.ToScreen({ground->polyX[i], ground->polyY[i]}));
        }
        switch (ground->type) {
            case Ground::GREEN:
                areas_.push_back(
                    {ExpandPolygon(corners, kApronMeters * aim.UnitsPerMeter()), Rgb(0x235445), Rgb(0x1f4b3f)});
                areas_.push_back(
                    {ExpandPolygon(corners, kFringeMeters * aim.UnitsPerMeter()), Rgb(0x43a467), Rgb(0x3a955c)});
                areas_.push_back({corners, Rgb(0x97dfac), Rgb(0x56b173)});
                green_ = corners;
                break;
            case Ground::FAIRWAY: areas_.push_back({corners, Rgb(0x2b6a4a), Rgb(0x245c41)}); break;
            case Ground::SAND: areas_.push_back({corners, Rgb(0xeedcae), Rgb(0xe0c98f)}); break;
            case Ground::WATER: areas_.push_back({corners, Rgb(0x4a8fb8), Rgb(0x3d7ea6)}); break;
            default: areas_.push_back({corners, Rgb(0x1b3f38), Rgb(0x173833)}); break;
        }
    }
    Mark();
}

void GreenGround::Build(MeshData& mesh) {
    const Box box = WidenToWindow(Rect()->LocalBox());
    // Areas below one that fills the whole box can't be seen, so they are not built.
    const auto lowest =
        std::find_if(areas_.rbegin(), areas_.rend(), [&](const Area& area) { return Fills(box, area.corners); });
    if (lowest == areas_.rend()) mesh.AddBox(box, Rgb(0x152f30));
    for (auto area = lowest == areas_.rend() ? areas_.begin() : std::prev(lowest.base()); area != areas_.end();
         ++area) {
        Add(mesh, *area);
    }
}

// Fills the area in slanted strips. A new strip begins at each corner, so that no side of the area ends inside of one:
// this works for any shape.
void GreenGround::Add(MeshData& mesh, const Area& area) const {
    const Box box = WidenToWindow(Rect()->LocalBox());
    std::vector<Vec2> corners = Inside(box, area.corners);
    if (corners.size() < 3) return;
    for (Vec2& corner : corners) corner.y += corner.x * kStripeSlant;

    std::vector<float> heights;
    for (const Vec2 corner : corners) heights.push_back(corner.y);
    const auto [low, high] = std::minmax_element(heights.begin(), heights.end());
    for (float stripe = std::ceil(*low / kStripeWidth), last = *high / kStripeWidth; stripe < last; ++stripe) {
        heights.push_back(stripe * kStripeWidth);
    }
    std::sort(heights.begin(), heights.end());

    struct Side {
        float from, to;  // x at the strip's lower and upper edge
    };
    std::vector<Side> sides;
    for (std::size_t i = 0; i + 1 < heights.size(); ++i) {
        const float from = heights[i], to = heights[i + 1], middle = (from + to) / 2;
        if (to - from < 0.01f) continue;
        sides.clear();
        for (std::size_t k = 0; k < corners.size(); ++k) {
            const Vec2 a = corners[k], b = corners[(k + 1) % corners.size()];
            if ((a.y < middle) == (b.y < middle)) continue;
            const float lean = (b.x - a.x) / (b.y - a.y);
            sides.push_back({a.x + (from - a.y) * lean, a.x + (to - a.y) * lean});
        }
        std::sort(sides.begin(), sides.end(), [](Side a, Side b) { return a.from + a.to < b.from + b.to; });
        const float light = static_cast<int>(std::floor(middle / kStripeWidth)) % 2 == 0 ? 1 : 0.965f;
        const auto add = [&](float x, float y, float alpha) {
            const float across = std::clamp((x - box.x) / box.width, 0.0f, 1.0f);
            Color color = area.left + (area.right - area.left) * across;
            return mesh.Add({x, y - x * kStripeSlant}, {color.r * light, color.g * light, color.b * light, alpha});
        };
        for (std::size_t k = 0; k + 1 < sides.size(); k += 2) {
            const Side &left = sides[k], &right = sides[k + 1];
            const int a = add(left.from, from, 1), b = add(left.to, to, 1);
            const int c = add(right.to, to, 1), d = add(right.from, from, 1);
            mesh.AddTriangle(a, b, c);
            mesh.AddTriangle(c, d, a);
            const auto soften = [&](const Side& side, int lower, int upper, float way) {
                const float flat = std::hypot(side.to - side.from, to - from) / (to - from);
                const float rim = way * SoftEdgeWidth() * std::min(flat, 8.0f);
                const int e = add(side.from + rim, from, 0), f = add(side.to + rim, to, 0);
                mesh.AddTriangle(lower, e, f);
                mesh.AddTriangle(f, upper, lower);
            };
            soften(left, a, b, -1);
            soften(right, d, c, 1);
        }
    }
}

void SlopeArrows::Show(const std::vector<Vec2>& green, const GreenSlope& slope) {
    green_ = green;
    slope_ = slope;
    Mark();
}

void SlopeArrows::Build(MeshData& mesh) {
    constexpr float kHorizontalSpacing = 144, kVerticalSpacing = 116, kArrowSize = 34;
    const Sprite* const picture = sprite.Get().get();
    if (!picture || !picture->texture || slope_.rate <= 0) return;
    texture.SetSilently(picture->texture);
    const Box box = WidenToWindow(Rect()->LocalBox()), uv = picture->texture->Uv(picture->source);
    std::vector<double> x, y;
    for (const Vec2 corner : green_) {
        x.push_back(corner.x);
        y.push_back(corner.y);
    }
    const auto turn = static_cast<float>(slope_.angle * std::numbers::pi / 180);
    const Vec2 up{-std::sin(turn) * kArrowSize / 2, std::cos(turn) * kArrowSize / 2}, right{up.y, -up.x};
    const Color tint{1, 1, 1, std::clamp(static_cast<float>(slope_.rate) * 12, 0.2f, 0.75f)};
    int row = 0;
    for (float height = box.y + kVerticalSpacing; height < box.Top() - kArrowSize;
         height += kVerticalSpacing / 2, ++row) {
        for (float across = box.x + (row % 2 ? kHorizontalSpacing : kHorizontalSpacing / 2); across < box.Right();
             across += kHorizontalSpacing) {
            const Vec2 middle{across, height};
            const bool on = std::ranges::all_of(std::array{up + right, up - right, right - up, Vec2{} - up - right},
                                                [&](Vec2 corner) {
                                                    const Vec2 place = middle + corner * 1.6f;
                                                    return GolfBallistics::PointInPolygon(place.x, place.y, x, y);
                                                });
            if (!on) continue;
            const int first = mesh.Add(middle - right - up, tint, {uv.x, uv.Top()});
            mesh.Add(middle - right + up, tint, {uv.x, uv.y});
            mesh.Add(middle + right + up, tint, {uv.Right(), uv.y});
            mesh.Add(middle + right - up, tint, {uv.Right(), uv.Top()});
            mesh.AddTriangle(first, first + 1, first + 2);
            mesh.AddTriangle(first + 2, first + 3, first);
        }
    }
}
