/*
 * Turns a hole's geometry into lists of coloured outlines, in which later areas cover earlier
 * ones. The functions for grass, bridges and tees each return their own list, so the caller
 * decides which list covers which. They keep no state between calls. Tees, shores, water and posts
 * are found by separate functions, so that all drawings of a hole agree on them. Coordinates are
 * pixels of the hole's picture, and distances in yards are multiplied by `pixelsPerYard` first.
 */
#include "HoleAreas.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "core/Angles.h"
#include "data/conf/ConfPvpEnums.h"
#include "engine/base/Polygon.h"

using Ground = ConfPvpGroundTypeEnum;

namespace {
// Stands for land without an end. Together with a second outline inside it, it paints all that
// lies outside of that outline.
const Outline kEverything{{-20'000, -20'000}, {20'000, -20'000}, {20'000, 20'000}, {-20'000, 20'000}};

// A rectangle between two points.
Outline MakeStrip(Point from, Point to, double width) {
    // `aside` is `along` turned by a quarter and scaled to half the width. From (0, 0) to (10, 0)
    // with width 4, it is (0, 2), which gives corners at y = -2 and y = 2. The points must differ,
    // since their distance is a divisor.
    const Point along = to - from, aside = Point{-along.y, along.x} * (width / 2 / along.Length());
    return {from - aside, from + aside, to + aside, to - aside};
}

// Replaces each corner by three.
Outline RoundCorners(const Outline& outline, double radius) {
    Outline rounded;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        // Adding the size before subtracting 1 keeps the unsigned index from wrapping around at
        // the first corner.
        const Point corner = outline[i], back = outline[(i + outline.size() - 1) % outline.size()] - corner,
                    ahead = outline[(i + 1) % outline.size()] - corner;
        // Both vectors are `radius` long. At a right angle with radius 10, the corner becomes (10,
        // 0), (2.9, 2.9) and (0, 10), which is close to a quarter of a circle. Sides must be at
        // least twice the radius long, or the new points of neighbouring corners would pass each
        // other.
        const Point toBack = back * (radius / back.Length()), toAhead = ahead * (radius / ahead.Length());
        rounded.insert(rounded.end(), {corner + toBack, corner + (toBack + toAhead) * 0.29, corner + toAhead});
    }
    return rounded;
}

Outline MakeDisc(Point middle, double radius) {
    constexpr int kCorners = 64;
    Outline disc;
    for (int i = 0; i < kCorners; ++i) {
        const double angle = 2 * Angles::kPi * i / kCorners;
        disc.push_back(middle + Point{Angles::Cos(angle), Angles::Sin(angle)} * radius);
    }
    return disc;
}

// The green is bright at its upper end and gets one shade darker for each percent of slope.
void AddGreen(PaintedAreas& areas, const Hole& hole, const Outline& green) {
    // The distance from the cup to the farthest point of the green. All discs below are measured
    // in it.
    double radius = 0;
    for (const Point& p : green) radius = std::max(radius, (p - hole.Cup()).Length());
    const int steps = static_cast<int>(hole.slope + 0.5) + 1;
    const double bearing = hole.slopeBearing * Angles::kPi / 180;
    // The discs' common centre lies uphill, outside of the green; `slopeBearing` points downhill.
    // No point of the green is farther from it than 3.2 + 1 = 4.2 radii, which is the size of the
    // first disc.
    const Point top = hole.Cup() - Point{Angles::Cos(bearing), Angles::Sin(bearing)} * (3.2 * radius);
    // Each disc is smaller and brighter than the one before and covers part of it. A slope of 2
    // gives three steps with radii of 4.2, 3.53 and 2.87 and shares of 0, 1/3 and 2/3. A slope of
    // 0 gives one plain disc. The clip cuts all of them to the green.
    for (int i = 0; i < steps; ++i) {
        areas.push_back({MixColours(kGreen, kGreenLit, 1.0 * i / steps),
                         {MakeDisc(top, radius * (2.2 + 2.0 * (steps - i) / steps))},
                         {green}});
    }
}

// The ends of bridges where the line of play crosses a stream, and from each island to the nearest place on the shore.
std::vector<std::pair<Point, Point>> FindBridges(const Hole& hole) {
    std::vector<std::pair<Point, Point>> bridges;
    for (const HoleGround& ground : hole.grounds) {
        if (ground.type != Ground::WATER) continue;
        // Only water with a centre line gets bridges along the route. Other water gets them only
        // for its islands.
        for (std::size_t i = 1; i < hole.route.size() && !ground.centerLine.empty(); ++i) {
            Outline waterPoints;
            for (int step = 0; step <= 300; ++step) {
                const Point p = hole.route[i - 1] + (hole.route[i] - hole.route[i - 1]) * (step / 300.0);
                // Each leg of the route is sampled at 301 points. Consecutive points in the water
                // form a run, and the first dry point after it turns the run into a bridge from
                // its first to its last wet point. A stream that is crossed twice thus gets two
                // bridges.
                if (IsInside(p, ground.outline)) {
                    waterPoints.push_back(p);
                } else if (!waterPoints.empty()) {
                    bridges.emplace_back(waterPoints.front(), waterPoints.back());
                    waterPoints.clear();
                }
            }
        }
        for (const Outline& island : ground.islands) {
            Point from, to;
            double shortest = 1e9;
            // Compares corners with corners, not with the sides between them, so a bridge always
            // ends at corners of the two outlines.
            for (const Point& a : island) {
                for (const Point& b : ground.outline) {
                    if (const double length = (b - a).Length(); length < shortest) {
                        shortest = length;
                        from = a;
                        to = b;
                    }
                }
            }
            bridges.emplace_back(from, to);
        }
    }
    return bridges;
}
}  // namespace

PaintedAreas FindLongGrass(const Hole& hole, const Colours& colours) {
    PaintedArea stripes{colours.stripe, {}};
    // Each stripe is 90 pixels wide and the next starts 180 pixels further, so half of the land is
    // striped. The lower ends lie 1134 pixels further left, which makes the stripes slant.
    for (int x = -1800; x < 3600; x += 180)
        stripes.outlines.push_back({{x + 378.0, -810}, {x + 468.0, -810}, {x - 666.0, 1620}, {x - 756.0, 1620}});
    PaintedAreas areas{{colours.grass, {kEverything}}, stripes};
    // Out of bounds, the land gets darker in two steps.
    for (const auto& [share, pixels] : {std::pair(0.3, 0), std::pair(0.15, 55), std::pair(0.0, 130)}) {
        areas.push_back(
            {MixColours(colours.outOfBounds, colours.grass, share), {kEverything, ExpandPolygon(hole.bounds, pixels)}});
    }
    return areas;
}

// The first cut is a band of four yards around the fairways and the fringe, and a path from the tee to the first
// fairway.
PaintedAreas FindShortGrass(const Hole& hole, const Colours& colours) {
    const double yard = hole.pixelsPerYard, cut = 4 * yard;
    // Fairways are collected apart and appended after the loop. Otherwise the first cut of one
    // fairway could cover the edge of another.
    PaintedAreas areas{{colours.firstCut, {ExpandPolygon(hole.fringe, cut)}}}, fairways;
    for (const HoleGround& ground : hole.grounds) {
        if (ground.type != Ground::FAIRWAY) continue;
        const auto& line = ground.centerLine;
        // An empty list means that this is the first fairway, the only one with a path from the
        // tee. It needs at least one tee and a centre line that is not empty.
        if (fairways.empty())
            areas.push_back({colours.firstCut, {MakeStrip(hole.tees.front(), line.front().position, 3.5 * yard)}});
        areas.push_back({colours.firstCut, {ExpandPolygon(ground.outline, cut)}});
        fairways.push_back({kFairway, {ground.outline}});
        // Light and dark strips across the fairway, twelve yards each.
        PaintedArea strips{kFairwayDark, {}, {ground.outline}};
        // Paints two steps of the centre line and leaves the next two light. With nine points, the
        // dark strips run from 0 to 2 and from 4 to 6. The clip trims what reaches beyond the
        // fairway.
        for (std::size_t i = 0; i + 2 < line.size(); i += 4) {
            strips.outlines.push_back({line[i].PointAcross(-2), line[i].PointAcross(2), line[i + 2].PointAcross(2),
                                       line[i + 2].PointAcross(-2)});
        }
        fairways.push_back(strips);
    }
    areas.insert(areas.end(), fairways.begin(), fairways.end());
    areas.push_back({kFringe, {hole.fringe}, {}, true});
    for (const HoleGround& ground : hole.grounds) {
        if (ground.type == Ground::GREEN) AddGreen(areas, hole, ground.outline);
    }
    return areas;
}

PaintedAreas FindBridgeAreas(const Hole& hole) {
    const double yard = hole.pixelsPerYard;
    PaintedAreas areas;
    for (const auto& [from, to] : FindBridges(hole)) {
        // `along` is one yard long. The deck reaches four yards beyond both ends of the bridge, so
        // that it rests on land.
        const Point along = (to - from) * (yard / (to - from).Length()), start = from - along * 4, end = to + along * 4;
        areas.push_back({kWoodDark, {MakeStrip(start, end, 7 * yard)}, {}, true});
        PaintedArea planks{kWood, {}};
        const double length = (end - start).Length() / yard;
        // Planks are 1.6 yards long with gaps of half a yard, through which the dark deck shows. A
        // crossing of 12 yards has a deck of 20 yards and nine planks. They are two yards narrower
        // than the deck, which leaves a dark edge of one yard on each side.
        for (double plank = 0.4; plank + 1.6 < length; plank += 2.1)
            planks.outlines.push_back(MakeStrip(start + along * plank, start + along * (plank + 1.6), 5 * yard));
        areas.push_back(planks);
    }
    return areas;
}

// Each tee has two mown pads. Those of short holes are not larger on the picture than others.
PaintedAreas FindTeeAreas(const Hole& hole, const Colours& colours) {
    PaintedAreas areas;
    for (const auto& [position, yard] : FindTees(hole)) {
        const double size = yard.Length();
        // Distances are in yards along the line of play, negative ones behind the tee. `yard`
        // holds both the direction and the scale, so the pads turn with the tee.
        const auto makePad = [&](double from, double to, double width) {
            return MakeStrip(position + yard * from, position + yard * to, width * size);
        };
        areas.push_back({colours.firstCut, {RoundCorners(makePad(-14, 10, 18), 5 * size)}});
        areas.push_back({kFringe, {RoundCorners(makePad(-11, 7, 12), 2 * size)}, {}, true});
        areas.push_back({kGreen, {makePad(-7, -3, 12), makePad(1, 5, 12)}});
    }
    return areas;
}

std::vector<Tee> FindTees(const Hole& hole) {
    std::vector<Tee> tees;
    const auto add = [&](Point position, Point target) {
        const Point way = target - position;
        // One yard is at most 5 pixels long here. At 8 pixels per yard the pads are drawn as if it
        // were 5; at 3 they keep their true size.
        tees.push_back({position, way * (std::min(hole.pixelsPerYard, 5.0) / way.Length())});
    };
    // Normal tees face the second point of the route, which must therefore exist. The playoff tee
    // faces the cup directly.
    for (const Point& tee : hole.tees) add(tee, hole.route[1]);
    if (hole.playoff) add(*hole.playoff, hole.Cup());
    return tees;
}

std::vector<Outline> Shores(const HoleGround& lake) {
    std::vector<Outline> shores = lake.islands;
    // The lake must come first, because callers take the front outline for the lake's extent.
    shores.insert(shores.begin(), lake.outline);
    return shores;
}

bool IsInWater(const Hole& hole, Point p) {
    const auto isAround = [p](const Outline& outline) { return IsInside(p, outline); };
    // An island only counts as dry for its own lake. A point on it is still in water if another
    // water covers it.
    return std::ranges::any_of(hole.grounds, [&](const HoleGround& ground) {
        return ground.type == Ground::WATER && isAround(ground.outline) &&
               std::ranges::none_of(ground.islands, isAround);
    });
}

std::vector<Point> FindPosts(const Hole& hole) {
    double perimeter = 0;
    const auto sideFrom = [&](std::size_t i) { return hole.bounds[(i + 1) % hole.bounds.size()] - hole.bounds[i]; };
    for (std::size_t i = 0; i < hole.bounds.size(); ++i) perimeter += sideFrom(i).Length();
    // Rounds the number of posts to a whole one, so that the last gap is as wide as the others.
    // With a perimeter of 1000 and a target of 75 pixels, 13.3 becomes 13 and the posts stand 76.9
    // pixels apart.
    const double distance = perimeter / std::round(perimeter / std::max(25 * hole.pixelsPerYard, 60.0));
    std::vector<Point> posts;
    double untilNext = 0;
    for (std::size_t i = 0; i < hole.bounds.size(); ++i) {
        const Point side = sideFrom(i);
        for (; untilNext < side.Length(); untilNext += distance) {
            const Point post = hole.bounds[i] + side * (untilNext / side.Length());
            if (!IsInWater(hole, post)) posts.push_back(post);
        }
        // Carries the rest over the corner. After a side of 100 pixels with posts at 0 and 76.9,
        // the next one stands 53.8 pixels along the next side. Posts left out in water do not move
        // the others.
        untilNext -= side.Length();
    }
    return posts;
}
