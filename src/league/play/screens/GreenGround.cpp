/*
 * Draws the ground around a putt as one mesh, and the slope arrows on top. Show turns the map's
 * polygons into rounded, coloured areas ordered from bottom to top. BuildMesh skips those that are
 * completely covered, and AddArea cuts the rest into strips that carry the mown stripes and soft
 * edges. SlopeArrows asks the same areas, through IsGreenAt, where an arrow fits, so the ground
 * must be shown before the arrows are built.
 */
#include "league/play/screens/GreenGround.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "data/conf/ConfPvpEnums.h"
#include "engine/base/Polygon.h"
#include "engine/base/Rgb.h"
#include "league/screens/WidenToWindow.h"

using Ground = ConfPvpGroundTypeEnum;

namespace {
constexpr float kStripeWidth = 92, kStripeSlant = 0.27f;    // mown stripes: width in units, and slant
constexpr float kFringeMeters = 1.2f, kApronMeters = 3.4f;  // width of two rings around the green

// The part of a polygon that lies on one side of a line: where `signedDistance` is positive.
template <class SignedDistance>
std::vector<Vec2> ClipPolygon(const std::vector<Vec2>& corners, SignedDistance signedDistance) {
    std::vector<Vec2> clipped;
    for (std::size_t i = 0; i < corners.size(); ++i) {
        const Vec2 a = corners[i], b = corners[(i + 1) % corners.size()];
        const float from = signedDistance(a), to = signedDistance(b);
        if (from >= 0) clipped.push_back(a);
        // The side crosses the line, so the crossing point is added: distances 3 and -1 put it at
        // 3 / 4 of the way. The signs differ, so the divisor can't be zero.
        if ((from >= 0) != (to >= 0)) clipped.push_back(a + (b - a) * (from / (from - to)));
    }
    return clipped;
}

// Clips at the left, right, lower and upper edge in turn, each step working on the result of the
// one before.
std::vector<Vec2> ClipToBox(const Box& box, const std::vector<Vec2>& corners) {
    auto clipped = ClipPolygon(corners, [&](Vec2 p) { return p.x - box.x; });
    clipped = ClipPolygon(clipped, [&](Vec2 p) { return box.Right() - p.x; });
    clipped = ClipPolygon(clipped, [&](Vec2 p) { return p.y - box.y; });
    return ClipPolygon(clipped, [&](Vec2 p) { return box.Top() - p.y; });
}

bool Contains(const std::vector<Vec2>& corners, Vec2 point) {
    std::vector<double> x, y;
    for (const Vec2 corner : corners) {
        x.push_back(corner.x);
        y.push_back(corner.y);
    }
    return GolfBallistics::PointInPolygon(point.x, point.y, x, y);
}

// True if the polygon fills the whole box: no side crosses it, and its middle is inside. Comparing areas would not do:
// the outline of a lake with an island runs around the island, too.
bool CoversBox(const Box& box, const std::vector<Vec2>& corners) {
    for (std::size_t i = 0; i < corners.size(); ++i) {
        // Treats the side as a polygon with two corners. A side that only touches the box counts
        // as crossing, too; that merely costs some hidden drawing.
        if (!ClipToBox(box, {corners[i], corners[(i + 1) % corners.size()]}).empty()) return false;
    }
    return Contains(corners, {box.x + box.width / 2, box.y + box.height / 2});
}

// Bends each side between two gentle corners like a part of a circle, so that the outline looks round from nearby.
// Sharp corners stay: otherwise a gap would open where the outline of a lake leads to its island and back.
std::vector<Vec2> RoundOutline(const std::vector<Vec2>& corners) {
    const std::size_t count = corners.size();
    const auto directionOfSide = [&](std::size_t i) {
        const Vec2 side = corners[(i + 1) % count] - corners[i % count];
        // The minimum prevents a division by zero when two corners coincide. The direction is then
        // zero, which isGentle rejects.
        return side * (1 / std::max(std::hypot(side.x, side.y), 0.001f));
    };
    // The product is the cosine of the turn, so turns up to about 45 degrees are gentle.
    const auto isGentle = [](Vec2 from, Vec2 to) { return from.x * to.x + from.y * to.y > 0.7f; };
    std::vector<Vec2> rounded;
    for (std::size_t i = 0; i < count; ++i) {
        const Vec2 a = corners[i], b = corners[(i + 1) % count];
        const Vec2 before = directionOfSide(i + count - 1), along = directionOfSide(i), after = directionOfSide(i + 1);
        rounded.push_back(a);
        // The difference of the directions points to the outside of the bend. With turns of 30
        // degrees it has length 1, so a side of 16 units gets a new corner 1 unit out from its
        // middle. In an S-bend with equal turns it is zero, and the side stays straight.
        if (isGentle(before, along) && isGentle(along, after))
            rounded.push_back((a + b) * 0.5f + (before - after) * (std::hypot(b.x - a.x, b.y - a.y) / 16));
    }
    return rounded;
}
}  // namespace

void GreenGround::Show(const MapInfo& map, const PuttSimulation& putt) {
    const Box box = OpaqueBox();
    // The origin for all corners: halfway across the box and `ballHeight` above its lower edge.
    const Vec2 ball{box.x + box.width / 2, box.y + ballHeight};
    areas_.clear();
    // Where grounds overlap, the first one counts, so it is drawn last.
    for (auto ground = map.grounds.rbegin(); ground != map.grounds.rend(); ++ground) {
        std::vector<Vec2> corners;
        for (std::size_t i = 0; i < ground->polyX.size(); ++i) {
            corners.push_back(ball + putt.ToScreen({ground->polyX[i], ground->polyY[i]}));
        }
        corners = RoundOutline(corners);
        switch (ground->type) {
            case Ground::GREEN:
                // The widest shape comes first, so that the next two leave only a ring of it
                // visible. Only the last one is marked as green: arrows must not stand on the
                // rings.
                areas_.push_back(
                    {ExpandPolygon(corners, kApronMeters * putt.UnitsPerMeter()), Rgb(0x235445), Rgb(0x1f4b3f)});
                areas_.push_back(
                    {ExpandPolygon(corners, kFringeMeters * putt.UnitsPerMeter()), Rgb(0x43a467), Rgb(0x3a955c)});
                areas_.push_back({corners, Rgb(0x97dfac), Rgb(0x56b173), true});
                break;
            case Ground::FAIRWAY: areas_.push_back({corners, Rgb(0x2b6a4a), Rgb(0x245c41)}); break;
            case Ground::SAND: areas_.push_back({corners, Rgb(0xeedcae), Rgb(0xe0c98f)}); break;
            case Ground::WATER: areas_.push_back({corners, Rgb(0x4a8fb8), Rgb(0x3d7ea6)}); break;
            default: areas_.push_back({corners, Rgb(0x1b3f38), Rgb(0x173833)}); break;
        }
    }
    Invalidate();
}

bool GreenGround::IsGreenAt(Vec2 point) const {
    // Searches backwards, because the area drawn last is the one that players see at this point.
    const auto topmost =
        std::find_if(areas_.rbegin(), areas_.rend(), [&](const Area& area) { return Contains(area.corners, point); });
    return topmost != areas_.rend() && topmost->isGreen;
}

Box GreenGround::OpaqueBox() const { return WidenToWindow(Rect()->LocalBox()); }

void GreenGround::BuildMesh(MeshData& mesh) {
    const Box box = OpaqueBox();
    // Areas below one that fills the whole box can't be seen, so they are not built.
    const auto lowestVisible =
        std::find_if(areas_.rbegin(), areas_.rend(), [&](const Area& area) { return CoversBox(box, area.corners); });
    // No single area fills the box, so a background closes the gaps. OpaqueBox promises that
    // nothing behind the box shows through.
    if (lowestVisible == areas_.rend()) mesh.AddBox(box, Rgb(0x152f30));
    // base() points one past the element that was found, hence std::prev. If the third of five
    // areas fills the box, the third to the fifth are built.
    for (auto area = lowestVisible == areas_.rend() ? areas_.begin() : std::prev(lowestVisible.base());
         area != areas_.end(); ++area) {
        AddArea(mesh, *area);
    }
}

// Fills the area in slanted strips. A new strip begins at each corner, so that no side of the area ends inside of one:
// this works for any shape.
void GreenGround::AddArea(MeshData& mesh, const Area& area) const {
    const Box box = OpaqueBox();
    std::vector<Vec2> corners = ClipToBox(box, area.corners);
    if (corners.size() < 3) return;
    // Shears the shape so that the slanted stripes become level: a corner at x = 100 rises by 27.
    // addVertex takes the same amount off again.
    for (Vec2& corner : corners) corner.y += corner.x * kStripeSlant;

    std::vector<float> heights;
    for (const Vec2 corner : corners) heights.push_back(corner.y);
    const auto [low, high] = std::minmax_element(heights.begin(), heights.end());
    // Adds each stripe border within the shape: heights from 100 to 300 give 184 and 276. Both
    // limits are read before the loop body runs, because push_back may invalidate `low` and
    // `high`.
    for (float stripe = std::ceil(*low / kStripeWidth), last = *high / kStripeWidth; stripe < last; ++stripe) {
        heights.push_back(stripe * kStripeWidth);
    }
    std::sort(heights.begin(), heights.end());

    struct Side {
        float lowerX, upperX;  // x at the strip's lower and upper edge
    };
    std::vector<Side> sides;
    for (std::size_t i = 0; i + 1 < heights.size(); ++i) {
        const float from = heights[i], to = heights[i + 1], middle = (from + to) / 2;
        // Corners at equal height, or clipped twice at the same point, leave strips without
        // height. Skipping them also avoids dividing by zero in `stretch`.
        if (to - from < 0.01f) continue;
        sides.clear();
        for (std::size_t k = 0; k < corners.size(); ++k) {
            const Vec2 a = corners[k], b = corners[(k + 1) % corners.size()];
            // Every corner's height is a strip border, so a side that passes the middle spans the
            // whole strip. Level sides are dropped here, which keeps the next division valid.
            if ((a.y < middle) == (b.y < middle)) continue;
            const float xPerY = (b.x - a.x) / (b.y - a.y);
            sides.push_back({a.x + (from - a.y) * xPerY, a.x + (to - a.y) * xPerY});
        }
        // Orders the sides from left to right by their x at half height; the sum is twice that
        // value.
        std::sort(sides.begin(), sides.end(), [](Side a, Side b) { return a.lowerX + a.upperX < b.lowerX + b.upperX; });
        // Every second stripe is slightly darker. Rounding down before the cast matters below
        // zero, where the cast alone would give the stripes on both sides of zero the same number.
        const float brightness = static_cast<int>(std::floor(middle / kStripeWidth)) % 2 == 0 ? 1 : 0.965f;
        const auto addVertex = [&](float x, float y, float alpha) {
            // The colour depends on the place in the box, not in the area, so separate areas of
            // one kind match. Soft edges may reach past the box, hence the limits.
            const float across = std::clamp((x - box.x) / box.width, 0.0f, 1.0f);
            const Color color = MixColors(area.leftColor, area.rightColor, across);
            return mesh.AddVertex({x, y - x * kStripeSlant},
                                  {color.r * brightness, color.g * brightness, color.b * brightness, alpha});
        };
        // A closed outline is crossed an even number of times, so the sides form pairs. Of four
        // sides, the space between the second and third stays empty, as for a bay or an island.
        for (std::size_t k = 0; k + 1 < sides.size(); k += 2) {
            const Side &left = sides[k], &right = sides[k + 1];
            const int a = addVertex(left.lowerX, from, 1), b = addVertex(left.upperX, to, 1);
            const int c = addVertex(right.upperX, to, 1), d = addVertex(right.lowerX, from, 1);
            mesh.AddTriangle(a, b, c);
            mesh.AddTriangle(c, d, a);
            const auto addSoftSide = [&](const Side& side, int lower, int upper, float outward) {
                // Offsets are horizontal, so a slanted side needs a larger one for the same
                // softness: 3 across and 4 up gives 5 / 4. The limit of 8 stops nearly level sides
                // from growing long spikes.
                const float stretch = std::hypot(side.upperX - side.lowerX, to - from) / (to - from);
                const float softWidth = outward * SoftEdgeWidth() * std::min(stretch, 8.0f);
                const int e = addVertex(side.lowerX + softWidth, from, 0),
                          f = addVertex(side.upperX + softWidth, to, 0);
                mesh.AddTriangle(lower, e, f);
                mesh.AddTriangle(f, upper, lower);
            };
            addSoftSide(left, a, b, -1);
            addSoftSide(right, d, c, 1);
        }
    }
}

void SlopeArrows::Show(const GreenGround& ground, const GreenSlope& slope) {
    // Refers to the ground rather than copying its areas. Call this again when the ground changes,
    // or the arrows keep their old places.
    ground_ = &ground;
    slope_ = slope;
    Invalidate();
}

void SlopeArrows::BuildMesh(MeshData& mesh) {
    constexpr float kHorizontalSpacing = 144, kVerticalSpacing = 116, kArrowSize = 34;
    const Sprite* const picture = sprite.Get().get();
    if (!picture || !picture->texture || slope_.rate <= 0) return;
    texture.SetSilently(picture->texture);
    const Box box = WidenToWindow(Rect()->LocalBox()), uv = picture->texture->PixelsToUv(picture->source);
    const auto radians = static_cast<float>(slope_.angle * std::numbers::pi / 180);
    // Half the arrow's height and width, turned anticlockwise from straight up. At 90 degrees `up`
    // is (-17, 0), so the arrow points left.
    const Vec2 up{-std::sin(radians) * kArrowSize / 2, std::cos(radians) * kArrowSize / 2}, right{up.y, -up.x};
    // A rate of 0.03 gives an opacity of 0.36; from 0.0625 on it stays at 0.75.
    const Color tint{1, 1, 1, std::clamp(static_cast<float>(slope_.rate) * 12, 0.2f, 0.75f)};
    int row = 0;
    for (float arrowY = box.y + kVerticalSpacing; arrowY < box.Top() - kArrowSize;
         arrowY += kVerticalSpacing / 2, ++row) {
        // Alternate rows start 72 units further right, which staggers the arrows.
        for (float arrowX = box.x + (row % 2 ? kHorizontalSpacing : kHorizontalSpacing / 2); arrowX < box.Right();
             arrowX += kHorizontalSpacing) {
            const Vec2 middle{arrowX, arrowY};
            // Tests corners 1.6 times as far out as the real ones, to keep a margin to the green's
            // edge. The points are passed on unchanged, so both graphics must share pivot and
            // scale.
            const bool isOnGreen =
                std::ranges::all_of(std::array{up + right, up - right, right - up, Vec2{} - up - right},
                                    [&](Vec2 corner) { return ground_->IsGreenAt(middle + corner * 1.6f); });
            if (!isOnGreen) continue;
            // The picture's v coordinate runs downwards, so the lower corners take uv.Top().
            const int firstVertex = mesh.AddVertex(middle - right - up, tint, {uv.x, uv.Top()});
            mesh.AddVertex(middle - right + up, tint, {uv.x, uv.y});
            mesh.AddVertex(middle + right + up, tint, {uv.Right(), uv.y});
            mesh.AddVertex(middle + right - up, tint, {uv.Right(), uv.Top()});
            mesh.AddTriangle(firstVertex, firstVertex + 1, firstVertex + 2);
            mesh.AddTriangle(firstVertex + 2, firstVertex + 3, firstVertex);
        }
    }
}
