#include "HoleLand.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <utility>

#include "data/conf/ConfPvpEnums.h"
#include "league/ball/CourseMaps.h"
#include "league/ball/Yards.h"

using Ground = ConfPvpGroundTypeEnum;

namespace {
// Moves an outline by this many pixels to its outside.
Outline Widen(const Outline& outline, double pixels) {
    double doubleArea = 0;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        const Point a = outline[i], b = outline[(i + 1) % outline.size()];
        doubleArea += a.x * b.y - b.x * a.y;
    }
    Outline widened;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        const Point along = outline[(i + 1) % outline.size()] - outline[(i + outline.size() - 1) % outline.size()];
        const double length = along.Length() * (doubleArea > 0 ? 1 : -1);
        widened.push_back(outline[i] + (length == 0 ? Point{} : Point{along.y, -along.x} * (pixels / length)));
    }
    return widened;
}

// Cuts off each corner. Seen from the ground, corners are more visible than on the map.
Outline RoundOff(const Outline& outline) {
    Outline rounded;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        const Point corner = outline[i], side = outline[(i + 1) % outline.size()] - corner;
        rounded.push_back(corner + side * 0.25);
        rounded.push_back(corner + side * 0.75);
    }
    return rounded;
}

class LandWriter {
public:
    LandWriter(const Hole& hole, Tint tint) : hole_(hole), colours_(ColoursOf(tint)), yard_(hole.pixelsPerYard) {}

    std::string Write() {
        WriteLongGrass();
        WriteShortGrass();
        WriteSandAndWater();
        WriteBridgesAndTees();
        WritePosts();
        WriteTrees();
        return std::move(text_);
    }

private:
    std::string ToMeters(double pixels) const { return fmt::format("{:.1f}", YardsToMeters(pixels / yard_)); }
    std::string Format(Point p) const { return ToMeters(p.x) + " " + ToMeters(p.y); }

    // Where one of the outlines lies in another, as an island in a lake, the area has a hole.
    void WriteArea(const std::string& colour, const std::vector<Outline>& outlines) {
        text_ += "area " + colour + "\n";
        for (const Outline& outline : outlines) {
            text_ += "outline";
            for (const Point& p : outline) text_ += " " + Format(p);
            text_ += "\n";
        }
    }

    // Long grass with the diagonal stripes of the hole's picture. Out of bounds, it gets darker in two steps.
    void WriteLongGrass() {
        constexpr double kFar = 20'000;
        const Outline everything{{-kFar, -kFar}, {kFar, -kFar}, {kFar, kFar}, {-kFar, kFar}};
        WriteArea(MixColours(colours_.grass, colours_.firstCut, 0.25), {everything});
        const Point along{-756, 1620};
        for (int x = 0; x < 1900; x += 180) {
            const Point left{x + 378.0, -810}, right{x + 468.0, -810};
            WriteArea(MixColours(colours_.stripe, colours_.firstCut, 0.2),
                      {{left, right, right + along * 1.5, left + along * 1.5}});
        }
        WriteArea(MixColours(colours_.outOfBounds, colours_.grass, 0.6), {everything, hole_.bounds});
        WriteArea(MixColours(colours_.outOfBounds, colours_.grass, 0.3), {everything, Widen(hole_.bounds, 9 * yard_)});
    }

    void WriteShortGrass() {
        std::vector<const HoleGround*> fairways;
        for (const HoleGround& ground : hole_.grounds) {
            if (ground.type == Ground::FAIRWAY) fairways.push_back(&ground);
        }
        for (const HoleGround* fairway : fairways)
            WriteArea(colours_.firstCut, {RoundOff(Widen(fairway->outline, 4 * yard_))});
        WriteArea(colours_.firstCut, {RoundOff(Widen(hole_.fringe, 4 * yard_))});
        if (!fairways.empty()) {
            WriteArea(colours_.firstCut,
                      {MakeStrip(hole_.tees.front(), fairways.front()->centerLine.front().position, 3.5 * yard_)});
        }
        for (const HoleGround* fairway : fairways) {
            WriteArea(kFairway, {RoundOff(fairway->outline)});
            const auto& line = fairway->centerLine;
            for (std::size_t i = 0; i + 2 < line.size(); i += 4) {
                WriteArea(kFairwayDark,
                          {{line[i].PointAcross(-1), line[i + 1].PointAcross(-1), line[i + 2].PointAcross(-1),
                            line[i + 2].PointAcross(1), line[i + 1].PointAcross(1), line[i].PointAcross(1)}});
            }
        }
        WriteArea(kFringe, {RoundOff(hole_.fringe)});
        for (const HoleGround& ground : hole_.grounds) {
            if (ground.type != Ground::GREEN) continue;
            const Outline edge = RoundOff(ground.outline);
            WriteArea(kGreen, {edge});
            WriteArea(MixColours(kGreen, kGreenLit, 0.7), {Widen(edge, -3 * yard_)});
        }
    }

    // Sand and water have an edge of another colour, like a bank or shallow water.
    void WriteSandAndWater() {
        for (const Ground type : {Ground::SAND, Ground::WATER}) {
            const bool isWater = type == Ground::WATER;
            const double edgeWidth = (isWater ? 3 : 1.2) * yard_;
            for (const HoleGround& ground : hole_.grounds) {
                if (ground.type != type) continue;
                std::vector<Outline> edges{RoundOff(ground.outline)}, inside{Widen(edges.front(), -edgeWidth)};
                for (const Outline& island : ground.islands) {
                    edges.push_back(RoundOff(island));
                    inside.push_back(Widen(edges.back(), edgeWidth));
                }
                WriteArea(isWater ? kShallow : kSandShade, edges);
                WriteArea(isWater ? kWater : kSand, inside);
                if (isWater) WriteRipples(inside);
            }
        }
    }

    void WriteRipples(const std::vector<Outline>& shores) {
        const auto [left, right] = std::ranges::minmax(shores.front(), {}, &Point::x);
        const auto [top, bottom] = std::ranges::minmax(shores.front(), {}, &Point::y);
        const double step = 9 * yard_;
        for (int row = 0; row < (bottom.y - top.y) / step; ++row) {
            for (int column = 0; column < (right.x - left.x) / step; ++column) {
                const auto random = [&](int salt) { return RandomAt(column, row, salt); };
                if (random(3) > 0.2) continue;
                const Point p{left.x + (column + random(0)) * step, top.y + (row + random(1)) * step};
                const double length = (3 + 6 * random(2)) * yard_;
                const auto isClear = [&](const Outline& shore) { return DistanceToEdge(p, shore) > length / 2; };
                if (IsInWater(p) && std::ranges::all_of(shores, isClear))
                    text_ += "ripple " + Format(p) + " " + ToMeters(length) + "\n";
            }
        }
    }

    bool IsInWater(Point p) const {
        const auto isAround = [p](const Outline& outline) { return IsInside(p, outline); };
        return std::ranges::any_of(hole_.grounds, [&](const HoleGround& ground) {
            return ground.type == Ground::WATER && isAround(ground.outline) &&
                   std::ranges::none_of(ground.islands, isAround);
        });
    }

    // A rectangle between two points.
    static Outline MakeStrip(Point from, Point to, double width) {
        const Point along = to - from, aside = Point{-along.y, along.x} * (width / 2 / along.Length());
        return {from - aside, from + aside, to + aside, to - aside};
    }

    void WriteBridgesAndTees() {
        for (const auto& [from, to] : FindBridges(hole_)) {
            const Point end = (to - from) * (4 * yard_ / (to - from).Length());
            WriteArea(kWoodDark, {MakeStrip(from - end, to + end, 7 * yard_)});
            WriteArea(kWood, {MakeStrip(from - end, to + end, 5 * yard_)});
        }
        const auto writeTee = [this](Point tee, Point ahead) {
            const Point along = (ahead - tee) * (yard_ / (ahead - tee).Length());
            WriteArea(colours_.firstCut, {MakeStrip(tee - along * 14, tee + along * 10, 18 * yard_)});
            WriteArea(kFringe, {MakeStrip(tee - along * 11, tee + along * 7, 12 * yard_)});
            WriteArea(kGreen, {MakeStrip(tee - along * 7, tee + along * 4, 12 * yard_)});
        };
        for (const Point& tee : hole_.tees) writeTee(tee, hole_.route[1]);
        if (hole_.playoff) writeTee(*hole_.playoff, hole_.Cup());
    }

    // White posts along the bounds, every 25 yards.
    void WritePosts() {
        double untilNext = 0;
        for (std::size_t i = 0; i < hole_.bounds.size(); ++i) {
            const Point corner = hole_.bounds[i], side = hole_.bounds[(i + 1) % hole_.bounds.size()] - corner;
            for (; untilNext < side.Length(); untilNext += 25 * yard_) {
                const Point post = corner + side * (untilNext / side.Length());
                if (!IsInWater(post)) text_ += "post " + Format(post) + "\n";
            }
            untilNext -= side.Length();
        }
    }

    // The trees of the picture that shows the land around the hole, and more at both sides for wide windows.
    void WriteTrees() {
        text_ += fmt::format("trees {} {} {}\n", kWoodDark, colours_.tree, fmt::join(colours_.litColours, " "));
        const Point middle{720, 405}, reach = Point{1, 1.8} * (kLandPictureYards * yard_ / 2);
        const double scale = TreeScaleOf(hole_);
        for (const auto& [position, radius, depth, colour] :
             PlantWoods(colours_, {hole_.bounds}, middle - reach, middle + reach, scale, hole_.yards)) {
            if (IsInWater(position)) continue;
            text_ += fmt::format("tree {} {} {} {:.2f}\n", Format(position), ToMeters(radius), colour,
                                 std::min(depth / (90 * scale), 0.6));
        }
    }

    const Hole& hole_;
    const Colours& colours_;
    const double yard_;  // pixels
    std::string text_;
};
}  // namespace

std::string DescribeLand(const Hole& hole, Tint tint) { return LandWriter(hole, tint).Write(); }
