/*
 * Draws the card of a level as an SVG picture: the hole's end as seen by somebody who looks along
 * the last leg of its route. The constructor of `Scene` fixes the eye and its direction, and the
 * drawing methods share them. Points of the hole's picture become eye coordinates in yards and
 * then places on the card. The parts are joined from back to front, so each covers those before
 * it. The time of day sets the sky and tints the land.
 */
#include "LevelScene.h"

#include <fmt/format.h>

#include <algorithm>

#include "HoleAreas.h"
#include "HolePaint.h"
#include "data/conf/ConfPvpEnums.h"

using Ground = ConfPvpGroundTypeEnum;

namespace {
// On the card, the hole is between the title and the golfer at the right.
constexpr double kWidth = 592, kHeight = 312, kHorizonY = 92, kCenterX = 424;
// The viewer's eye: yards before the hole, and above the ground. With this lens, a large green fills a fifth of the
// card's width. Everything nearer than kNearClipYards yards is cut off.
constexpr double kEyeDistanceYards = 148, kEyeHeightYards = 15, kFocalLength = 430, kNearClipYards = 12;

// The sun's place, in pixels of the card, also seeds the clouds and decides which side of each
// tree is lit.
struct TimeOfDay {
    const char *skyTop, *skyHorizon;  // the sky at the top and at the horizon
    const char* shade;                // tints the land
    double shadeStrength;             // strength of that tint, 0 to 1
    Point sun;                        // place of the sun or moon
    const char* sunColour;
    bool stars = false;
};
// One for each level, from dawn to midnight.
constexpr TimeOfDay kTimesOfDay[] = {
    {"#5B6FA6", "#F6BFA2", "#3A3A6A", 0.24, {452, 70}, "#FFE3B0"},
    {"#7FB2D6", "#FBE3BE", "#FFD79A", 0.10, {120, 46}, "#FFF3D0"},
    {"#5FA8D8", "#D6ECF2", "#FFFFFF", 0.04, {196, 30}, "#FFF8E0"},
    {"#3F93CF", "#C4E6F2", "#FFFFFF", 0.00, {338, 24}, "#FFFDF0"},
    {"#5B9FCB", "#F0E6CF", "#E5B343", 0.07, {420, 36}, "#FFF3D0"},
    {"#6C8FBF", "#F9CF8B", "#E08A30", 0.16, {476, 56}, "#FFE9A8"},
    {"#4A4F8C", "#F08A5B", "#6A2A58", 0.30, {130, 76}, "#FFD08A"},
    {"#1E2C5C", "#B06F8C", "#191E4C", 0.48, {452, 34}, "#F6F1E4", true},
    {"#0B1230", "#2B4380", "#0A1236", 0.60, {150, 36}, "#FBE7B0", true},
};

// A tree as seen by somebody who stands before it. `lightSide`: 1 when the light comes from the right, -1 from the
// left.
std::string DrawTreeFromSide(Point foot, double size, double lightSide, const std::string& trunk,
                             const std::string& shaded, const std::string& lit) {
    // The trunk comes first, so that the crown covers its upper end, and the lit part lies on top.
    // `size` is the length of the trunk; the whole tree is 1.87 times as high.
    return DrawPath(fmt::format("M{:.1f} {:.1f}v{:.1f}", foot.x, foot.y, -size), "none", trunk, size * 0.16) +
           DrawDot({foot.x, foot.y - size * 1.15}, size * 0.72, shaded) +
           DrawDot({foot.x - size * 0.42, foot.y - size * 0.8}, size * 0.5, shaded) +
           DrawDot({foot.x + size * 0.42, foot.y - size * 0.8}, size * 0.5, shaded) +
           DrawDot({foot.x + lightSide * size * 0.2, foot.y - size * 1.27}, size * 0.5, lit);
}

class Scene {
public:
    Scene(const Hole& hole, Tint tint, const TimeOfDay& timeOfDay)
        : hole_(hole), colours_(ColoursOf(tint)), timeOfDay_(timeOfDay) {
        // The last leg of the route, from its second-last point to the cup. The route needs at
        // least two points, and that point must not be the cup itself, as the length is a divisor.
        const Point approach = hole.Cup() - hole.route[hole.route.size() - 2];
        ahead_ = approach * (1 / approach.Length());
        eye_ = hole.Cup() - ahead_ * (kEyeDistanceYards * hole.pixelsPerYard);
    }

    std::string Draw() const {
        // The group with the clip path stays open until the end of the last string. Whatever the
        // parts draw beyond the card's rounded edge is cut off.
        return fmt::format(R"svg(<svg xmlns="http://www.w3.org/2000/svg" width="{0}" height="{1}">)svg"
                           R"svg(<linearGradient id="sky" x2="0" y2="1"><stop stop-color="{2}"/>)svg"
                           R"svg(<stop offset="1" stop-color="{3}"/></linearGradient><clipPath id="card">)svg"
                           R"svg(<rect width="{0}" height="{1}" rx="18"/></clipPath><g clip-path="url(#card)">)svg",
                           kWidth, kHeight, timeOfDay_.skyTop, timeOfDay_.skyHorizon) +
               DrawSky() + DrawLand() + DrawGrounds() + DrawTrees() + DrawFlag() + "</g></svg>\n";
    }

private:
    // The position seen from the eye, in yards: x to the right, y ahead.
    Point ToEyeCoordinates(Point p) const {
        const Point d = (p - eye_) * (1 / hole_.pixelsPerYard);
        // The cross product with `ahead_` gives the distance to the right, the dot product the
        // distance ahead. If `ahead_` is (0, -1), up on the picture, a point 3 yards right of the
        // eye and 100 yards up becomes (3, 100).
        return {d.y * ahead_.x - d.x * ahead_.y, d.x * ahead_.x + d.y * ahead_.y};
    }
    // Converts eye coordinates to a place on the card.
    static Point Project(Point p) {
        // Dividing by the distance makes far things small and lets the flat land rise towards the
        // horizon. At 148 yards, one yard is 2.9 pixels wide and the ground lies 43.6 pixels below
        // the horizon. `p.y` must be positive; at 0 there is no result, and behind the eye the
        // picture would be upside down.
        return {kCenterX + kFocalLength * p.x / p.y, kHorizonY + kFocalLength * kEyeHeightYards / p.y};
    }

    // Converts an outline on the hole's picture to one on the card. Leaves out what is too near.
    Outline Project(const Outline& outline) const {
        Outline projected;
        for (std::size_t i = 0; i < outline.size(); ++i) {
            const Point a = ToEyeCoordinates(outline[i]), b = ToEyeCoordinates(outline[(i + 1) % outline.size()]);
            if (a.y >= kNearClipYards) projected.push_back(Project(a));
            // Where a side crosses the near line, the crossing point replaces the part that is cut
            // off. From 2 to 22 yards, the line at 12 lies halfway. An outline that is wholly too
            // near becomes empty.
            if ((a.y >= kNearClipYards) != (b.y >= kNearClipYards))
                projected.push_back(Project(a + (b - a) * ((kNearClipYards - a.y) / (b.y - a.y))));
        }
        return projected;
    }

    std::string TintedByTimeOfDay(const std::string& colour) const {
        return MixColours(colour, timeOfDay_.shade, timeOfDay_.shadeStrength);
    }

    std::string DrawSky() const {
        // The sky reaches 20 pixels below the horizon, so no gap shows behind the hills; the land
        // covers the rest.
        std::string sky =
            fmt::format(R"svg(<rect width="{}" height="{}" fill="url(#sky)"/>)svg", kWidth, kHorizonY + 20);
        // The test for stars is part of the loop's condition, so by day the loop ends at once.
        for (int i = 0; timeOfDay_.stars && i < 34; ++i) {
            sky += DrawDot({kWidth * RandomAt(i, 1), kHorizonY * 0.8 * RandomAt(i, 2)}, 0.7 + 0.8 * RandomAt(i, 3),
                           kPaper);
        }
        sky += fmt::format(R"(<g opacity="0.22">{}</g>)", DrawDot(timeOfDay_.sun, 34, timeOfDay_.sunColour)) +
               DrawDot(timeOfDay_.sun, 19, timeOfDay_.sunColour);
        // By day clouds are mixed with white, but under stars with the dark upper sky, so that
        // they do not glow.
        const std::string cloud =
            MixColours(timeOfDay_.skyHorizon, timeOfDay_.stars ? timeOfDay_.skyTop : "#FFFFFF", 0.55);
        for (int i = 0; i < 3; ++i) {
            // The sun's place is the seed, so a level shows the same clouds each time it is drawn.
            const double x = 60 + 190 * i + 80 * RandomAt(i, timeOfDay_.sun.x),
                         y = 26 + 34 * RandomAt(i, timeOfDay_.sun.x, 1);
            sky += DrawPath(fmt::format("M{:.0f} {:.0f}h{:.0f}M{:.0f} {:.0f}h44", x, y, 90.0, x + 34, y + 9), "none",
                            cloud, 9, R"(stroke-linecap="round" opacity="0.6")");
        }
        return sky;
    }

    // Distant hills, and long grass with stripes that run to the horizon.
    std::string DrawLand() const {
        std::string land;
        for (int hill = 0; hill < 2; ++hill) {
            std::string line = fmt::format("M0 {}", kHorizonY + 12);
            for (int x = 0; x <= 16; ++x) {
                // Heights come in pairs, as `x / 2` is the same for 0 and 1. Odd points are the
                // control points of curves and even ones their ends, so every curve leaves its
                // start level. Sixteen steps of 37 pixels are exactly the card's width.
                const double height = (hill == 0 ? 30 : 15) * (0.35 + 0.65 * RandomAt(x / 2 + 5 * hill, hole_.yards));
                line += fmt::format("{}{} {:.1f}", x % 2 ? "Q" : x ? " " : "L", x * 37, kHorizonY - height);
            }
            land += DrawPath(
                line + fmt::format("V{}H0Z", kHorizonY + 12),
                MixColours(TintedByTimeOfDay(colours_.outOfBounds), timeOfDay_.skyHorizon, hill == 0 ? 0.55 : 0.25));
        }
        land += DrawPath(fmt::format("M0 {}H{}V{}H0Z", kHorizonY, kWidth, kHeight), TintedByTimeOfDay(colours_.grass));
        std::string stripes;
        for (int i = -60; i < 40; i += 2) {
            // Parallel lines that run straight ahead meet at one point on the horizon, so each
            // stripe is a triangle from there to the near line. That line lies at y = 629.5, far
            // below the card. Every second strip of nine yards is painted.
            const Point a = Project(Point{i * 9.0, kNearClipYards}), b = Project(Point{i * 9.0 + 9, kNearClipYards});
            stripes += fmt::format("M{} {}L{:.1f} {:.1f}H{:.1f}Z", kCenterX, kHorizonY, a.x, a.y, b.x);
        }
        return land + DrawPath(stripes, TintedByTimeOfDay(colours_.stripe));
    }

    std::string DrawGrounds() const {
        // Three layers, so that the result does not depend on the order of the grounds: every
        // first cut lies below all grass, and all grass below sand and water.
        std::string cuts, grass, traps;
        for (const HoleGround& ground : hole_.grounds) {
            const std::string shape = ToSvgPath({Project(ground.outline)});
            // Nothing is left of grounds that are wholly too near to the eye.
            if (shape.empty()) continue;
            if (ground.type == Ground::FAIRWAY) {
                // The outline's stroke forms the first cut. Half of its width lies outside of the
                // shape, and unlike the shape it does not get narrower with distance.
                cuts += DrawPath(shape, TintedByTimeOfDay(colours_.firstCut), TintedByTimeOfDay(colours_.firstCut), 14);
                grass += DrawPath(shape, TintedByTimeOfDay(kFairway));
                // The same steps as in `FindShortGrass`. Nothing clips the strips here, so they
                // reach only from -1 to 1 across instead of from -2 to 2.
                for (std::size_t i = 0; i + 2 < ground.centerLine.size(); i += 4) {
                    const CenterLinePoint &a = ground.centerLine[i], &b = ground.centerLine[i + 2];
                    grass += DrawPath(ToSvgPath({Project(
                                          {a.PointAcross(-1), a.PointAcross(1), b.PointAcross(1), b.PointAcross(-1)})}),
                                      TintedByTimeOfDay(kFairwayDark));
                }
            } else if (ground.type == Ground::GREEN) {
                const std::string fringe = ToSvgPath({Project(hole_.fringe)});
                cuts += DrawPath(fringe, TintedByTimeOfDay(colours_.firstCut), TintedByTimeOfDay(colours_.firstCut), 9);
                grass += DrawPath(fringe, TintedByTimeOfDay(kFringe)) + DrawPath(shape, TintedByTimeOfDay(kGreenLit));
            } else if (ground.type == Ground::SAND) {
                // The sand is drawn again 2 pixels towards the lower right. The darker shape below
                // stays visible at the upper left, as the shaded edge of a hollow.
                traps += DrawPath(shape, TintedByTimeOfDay(kSandShade), TintedByTimeOfDay(kSandShade), 3) +
                         DrawPath(ToSvgPath({Project(ground.outline)}, 2), TintedByTimeOfDay(kSand));
            } else if (ground.type == Ground::WATER) {
                std::vector<Outline> shores;
                // Each shore is projected on its own, but all go into one path, so that islands
                // remain holes in the water.
                for (const Outline& shore : Shores(ground)) shores.push_back(Project(shore));
                traps += DrawPath(ToSvgPath(shores), MixColours(TintedByTimeOfDay(kWater), timeOfDay_.skyTop, 0.3),
                                  TintedByTimeOfDay(kShallow), 4);
            }
        }
        return cuts + grass + traps;
    }

    // Trees grow out of bounds. The farthest are drawn first.
    std::string DrawTrees() const {
        std::vector<Point> treePositions;
        for (int row = 0; row < 24; ++row) {
            for (int column = -16; column <= 16; ++column) {
                // Candidates stand in cells of 13 by 9 yards in front of the eye, from 250 yards
                // inwards. The random shift is less than a cell, so that they do not look like
                // rows.
                const Point p{(column + RandomAt(column, row)) * 13, 250 - (row + RandomAt(column, row, 1)) * 9};
                // The reverse of `ToEyeCoordinates`, needed because bounds and water are known
                // only on the hole's picture.
                const Point position = eye_ + (ahead_ * p.y + Point{-ahead_.y, ahead_.x} * p.x) * hole_.pixelsPerYard;
                if (p.y < 46 || IsInside(position, hole_.bounds) || IsInWater(hole_, position) ||
                    DistanceToEdge(position, hole_.bounds) < 6 * hole_.pixelsPerYard)
                    continue;
                if (RandomAt(column, row, 2) < 0.25 + 0.6 * colours_.treeDensity) treePositions.push_back(p);
            }
        }
        // Sorts by distance in falling order, so that near trees cover far ones.
        std::ranges::sort(treePositions, std::greater(), &Point::y);
        std::string trees;
        for (const Point& p : treePositions) {
            const Point foot = Project(p);
            // Between 5 and 9 yards before the tint's factor, converted to pixels at this
            // distance: 5 yards are 21.5 pixels at 100 yards.
            const double size = (5 + 4 * RandomAt(p.x, p.y)) * colours_.treeSize * kFocalLength / p.y;
            // A crown is less than `size` wide on each side, so a tree that is skipped lies wholly
            // beside the card.
            if (foot.x < -size || foot.x > kWidth + size) continue;
            const auto addHaze = [&](const std::string& colour) {
                // Haze starts at 120 yards and reaches its limit of 0.3 at 246 yards. It is added
                // after the tint, or the shade would darken it too.
                return MixColours(TintedByTimeOfDay(colour), timeOfDay_.skyHorizon,
                                  std::clamp((p.y - 120) / 420, 0.0, 0.3));
            };
            const char* const lit = colours_.litColours[static_cast<std::size_t>(
                RandomAt(p.y, p.x) * static_cast<double>(colours_.litColours.size()))];
            const double lightSide = timeOfDay_.sun.x < foot.x ? -1 : 1;  // where the light comes from
            trees += DrawTreeFromSide(foot, size, lightSide, addHaze(kWoodDark), addHaze(colours_.tree), addHaze(lit));
        }
        return trees;
    }

    // The flag is larger than in reality; otherwise players would not see where the hole is.
    std::string DrawFlag() const {
        // The eye is placed relative to the cup, so the cup is always 148 yards straight ahead.
        // The flag therefore stands at the same place on every card, at about (424, 135.6). Its
        // pole of 46 pixels would be almost 16 yards high there.
        const Point cup = Project(ToEyeCoordinates(hole_.Cup()));
        return fmt::format(R"svg(<g transform="translate({:.1f} {:.1f})">)svg", cup.x, cup.y) +
               R"(<ellipse rx="5" ry="2" fill="#06140E"/>)" + DrawPath("M0 0V-46", "none", kPaper, 2.6) +
               DrawPath("M1 -46L27 -38L1 -29Z", "#E32D1C") + "</g>";
    }

    const Hole& hole_;
    const Colours& colours_;
    const TimeOfDay& timeOfDay_;
    Point ahead_, eye_;
};
}  // namespace

std::string DrawLevelScene(const Hole& hole, Tint tint, int level) {
    // Levels count from 1. After the nine times of day they start again, so level 10 is at dawn
    // like level 1. The scene is used only within this expression, so its references stay valid.
    return Scene(hole, tint, kTimesOfDay[static_cast<std::size_t>(level - 1) % std::size(kTimesOfDay)]).Draw();
}
