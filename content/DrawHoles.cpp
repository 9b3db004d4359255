// draw_holes ROOT OUT draws the league's holes from above. There are two drawings of each hole: OUT/30004.svg and, with
// the land far around it, OUT/land/30004.svg. OUT/list names them all for pack_sprites. It also draws three views of
// each conquest course and a card for each head-to-head level, with lists of their own, and describes each hole's land
// for the shot screen (OUT/ahead/30004.txt).
//
// Light comes from the top left: high things cast a shadow to the bottom right, sunken ones have a shadow inside.
#include <fmt/format.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <map>
#include <utility>

#include "HoleAreas.h"
#include "HoleLand.h"
#include "LevelScene.h"
#include "core/Angles.h"
#include "core/Text.h"
#include "data/conf/ConfPvpEnums.h"
#include "engine/base/Files.h"
#include "league/ball/CourseMaps.h"

using Ground = ConfPvpGroundTypeEnum;

namespace {
constexpr int kWidth = 1440, kHeight = 810;
constexpr int kLandPicturePixels = 720;  // width of the drawings that show the land around a hole
constexpr const char* kWholePlane = "M-9000 -9000h20000v20000h-20000z";  // an area larger than any picture
constexpr double kQuarterTurn = Angles::kPi / 2;

double BearingDegrees(Point direction) { return Angles::ArcTan2(direction.y, direction.x) * 180 / Angles::kPi; }

// A tree from above: eight round lobes.
std::string DrawTreeCrown(Point p, double radius, const std::string& colour) {
    std::string data = "M";
    for (int i = 0; i < 9; ++i) {
        const double angle = (i + RandomAt(p.x, p.y)) * kQuarterTurn / 2;
        if (i > 0) data += fmt::format("A{0:.1f} {0:.1f} 0 0 1 ", radius * 0.44);
        data += fmt::format("{:.1f} {:.1f}", p.x + Angles::Cos(angle) * radius * 0.92,
                            p.y + Angles::Sin(angle) * radius * 0.92);
    }
    return fmt::format(R"(<path fill="{}" d="{}"/>)", colour, data);
}

// The deeper in the woods trees stand, the darker they are.
std::string DrawWoods(const Colours& colours, const std::vector<Tree>& trees, double pixelsPerYard) {
    std::string shadows, crowns;
    for (const auto& [p, radius, depth, colour] : trees) {
        const std::string dark = colours.tree;
        crowns +=
            DrawTreeCrown(p, radius, dark) +
            DrawTreeCrown(p - Point{0.1 * radius, 0.17 * radius}, 0.66 * radius,
                          MixColours(colours.litColours[colour], dark, std::min(depth / (45 * pixelsPerYard), 0.85)));
        shadows += DrawPath(fmt::format("M{:.1f} {:.1f}l{:.1f} {:.1f}", p.x, p.y, 0.4 * radius, 0.6 * radius), "none",
                            kShadow, 2 * radius);
    }
    return R"(<g opacity="0.3" stroke-linecap="round">)" + shadows + "</g>" + crowns;
}

class Picture {
public:
    Picture(const Hole& hole, Tint tint) : hole_(hole), pixelsPerYard_(hole.pixelsPerYard), colours_(ColoursOf(tint)) {}

    std::string Draw() { return Draw({0, 0}, {kWidth, kHeight}, {kWidth, kHeight}); }

    // The same hole, smaller, in the middle of the land around it.
    std::string DrawWithSurroundingLand() {
        const Point middle{kWidth / 2.0, kHeight / 2.0};
        const Point reach = Point{1, 1} * (kLandPictureYards * pixelsPerYard_ / 2);
        return Draw(middle - reach, middle + reach, {kLandPicturePixels, kLandPicturePixels});
    }

    // For the picture of a whole course, DrawPlayingArea draws everything within the hole's bounds, and DrawWater draws
    // its water, which may reach beyond them.
    std::string DrawPlayingArea() {
        return Clip({hole_.bounds}, DrawPath(kWholePlane, colours_.grass) + DrawAreas(FindShortGrass(hole_, colours_)) +
                                        DrawSandAndWater() + DrawBridges()) +
               DrawTees();
    }
    std::string DrawWater() const {
        std::string water;
        for (const HoleGround& ground : hole_.grounds) {
            if (ground.type == Ground::WATER)
                water += DrawPath(ToSvgPath(Shores(ground)), kWater, kShallow, 3 * pixelsPerYard_);
        }
        return water;
    }

private:
    std::string Draw(Point topLeft, Point bottomRight, Point size) {
        const double treeScale = TreeScaleOf(hole_);
        return fmt::format(R"(<svg xmlns="http://www.w3.org/2000/svg" width="{}" height="{}" viewBox="{} {} {} {}">)",
                           size.x, size.y, topLeft.x, topLeft.y, bottomRight.x - topLeft.x, bottomRight.y - topLeft.y) +
               DrawAreas(FindLongGrass(hole_, colours_)) + DrawAreas(FindShortGrass(hole_, colours_)) +
               DrawWoods(colours_, PlantWoods(colours_, {hole_.bounds}, topLeft, bottomRight, treeScale, hole_.yards),
                         treeScale) +
               DrawBoundaryPosts() + DrawSandAndWater() + DrawBridges() + DrawTees() + DrawDot(hole_.Cup(), 5, kPaper) +
               DrawDot(hole_.Cup(), 3.5, kShadow) + "</svg>\n";
    }

    // Clips `content` to these outlines.
    std::string Clip(const std::vector<Outline>& edges, const std::string& content) {
        const std::string name = fmt::format("c{}-{}", hole_.map, clips_++);
        return fmt::format(
            R"svg(<clipPath id="{0}"><path clip-rule="evenodd" d="{1}"/></clipPath><g clip-path="url(#{0})">{2}</g>)svg",
            name, ToSvgPath(edges), content);
    }

    std::string DrawAreas(const PaintedAreas& areas) {
        std::string drawing;
        for (const auto& [colour, outlines, clip, isRaised] : areas) {
            const std::string area = DrawPath(ToSvgPath(outlines), colour);
            drawing += clip.empty() ? area : Clip(clip, area);
        }
        return drawing;
    }

    // Sand and water are sunken, with the shadow of their bank inside. Lakes are lighter along the shore, where they
    // are shallow.
    std::string DrawSandAndWater() {
        std::string hazards, mouths;
        const auto shade = [&](const HoleGround& ground, const char* colour) {
            return DrawPath(kWholePlane + ToSvgPath(Shores(ground), 2.2 * pixelsPerYard_), colour);
        };
        for (const HoleGround& ground : hole_.grounds) {
            if (ground.type == Ground::SAND)
                hazards += Clip(Shores(ground), DrawPath(kWholePlane, kSand) + shade(ground, kSandShade));
        }
        for (const HoleGround& ground : hole_.grounds) {
            if (ground.type != Ground::WATER || ground.centerLine.empty()) continue;
            hazards += Clip({ground.outline}, DrawPath(kWholePlane, kWater) + shade(ground, kWaterShade));
            mouths += DrawPath(ToSvgPath({ground.outline}), kWater);
        }
        for (const HoleGround& ground : hole_.grounds) {
            if (ground.type != Ground::WATER || !ground.centerLine.empty()) continue;
            hazards += Clip(Shores(ground), DrawPath(ToSvgPath(Shores(ground)), kWater, kShallow, 8 * pixelsPerYard_) +
                                                shade(ground, kWaterShade) + mouths + DrawRipples(ground));
        }
        return hazards;
    }

    // Short bright lines along the shore of a lake, 10 and 17 yards out, where the water is wide enough.
    std::string DrawRipples(const HoleGround& lake) {
        std::string data;
        const auto shores = Shores(lake);
        for (const int yards : {10, 17}) {
            for (const Outline& shore : shores) {
                const double side = &shore == &shores.front() ? 1 : -1;
                char pen = 'M';
                for (std::size_t i = 0; i < shore.size(); ++i) {
                    const Point a = shore[i], edge = shore[(i + 1) % shore.size()] - a;
                    if (edge.Length() == 0) continue;
                    const Point p = a + Point{-edge.y, edge.x} * (side * yards * pixelsPerYard_ / edge.Length());
                    const int dash = static_cast<int>(i) + yards;
                    const bool isVisible = dash % 5 && RandomAt(dash / 5, yards) < 6.0 / yards &&
                                           std::all_of(
                                               shores.begin(), shores.end(),
                                               [&](const Outline& other) {
                                                   return DistanceToEdge(p, other) > 0.97 * yards * pixelsPerYard_;
                                               });
                    if (isVisible) data += fmt::format("{}{:.1f} {:.1f}", pen, p.x, p.y);
                    pen = isVisible ? 'L' : 'M';
                }
            }
        }
        return DrawPath(data, "none", kRipple, 0.7 * pixelsPerYard_);
    }

    std::string DrawBridges() {
        const PaintedAreas bridges = FindBridgeAreas(hole_);
        std::string shadows;
        for (const PaintedArea& area : bridges) {
            if (area.isRaised)
                shadows +=
                    DrawPath(ToSvgPath(area.outlines, 2 * pixelsPerYard_), kShadow, "none", 0, R"(opacity="0.3")");
        }
        return shadows + DrawAreas(bridges);
    }

    // Tees with two golden markers.
    std::string DrawTees() {
        std::string markers;
        for (const auto& [position, yard] : FindTees(hole_)) {
            for (const int side : {-4, 4})
                markers += DrawDot(position + yard * 3 + Point{-yard.y, yard.x} * side, 1.2 * yard.Length(), kGold);
        }
        return DrawAreas(FindTeeAreas(hole_, colours_)) + markers;
    }

    std::string DrawBoundaryPosts() {
        std::string shadows, posts;
        for (const Point& post : FindPosts(hole_)) {
            shadows += DrawDot(post + Point{3.3, 5}, 2.5, kShadow);
            posts += DrawDot(post, 3.4, kPaper);
        }
        return R"(<g opacity="0.4">)" + shadows + "</g>" + posts;
    }

    const Hole& hole_;
    const double pixelsPerYard_;
    const Colours& colours_;
    int clips_ = 0;
};

// ── whole courses ──

// A picture of a conquest course or of a part of it. `width` and `height` are in pixels. `x` and `y`, the top-left
// corner, are in the units of the course's markers, and each pixel covers `unitsPerPixel` of them.
struct View {
    const char* name;
    int width, height;
    double x, y, unitsPerPixel;
};
constexpr View kViews[] = {{"LGConquestCourseHoleMap", kCourseWidth, kCourseHeight, 0, 0, 1},
                           {"LGConquestCourseListMap", 640, 200, 16, 56, 1},
                           {"LGConquestCourseMainMap", 320, 160, 236, 70, 1.25}};
constexpr double kCourseUnitsPerYard = 0.3;
constexpr int kDuelCourseIdBase = 2000;  // head-to-head level N has 2000 + N as the id of its first course

// Draws each hole with its cup at its marker and its tee towards the previous hole; for the first, that is the last.
std::string DrawCourse(const Course& course, const View& view) {
    const Colours& colours = ColoursOf(course.tint);
    std::string waters, play;
    std::vector<Outline> bounds;
    Point previousMarker = course.holes.back().marker;
    for (const Hole& hole : course.holes) {
        const Point markerLine = hole.marker - std::exchange(previousMarker, hole.marker),
                    holeLine = hole.Cup() - hole.tees.front();
        const double degrees = BearingDegrees(markerLine) - BearingDegrees(holeLine),
                     scale = kCourseUnitsPerYard / hole.pixelsPerYard;
        const Point along =
            Point{Angles::Cos(degrees * kQuarterTurn / 90), Angles::Sin(degrees * kQuarterTurn / 90)} * scale;
        Outline& outline = bounds.emplace_back(hole.bounds);
        for (Point& p : outline) {
            const Point d = p - hole.Cup();
            p = hole.marker + Point{d.x * along.x - d.y * along.y, d.x * along.y + d.y * along.x};
        }
        const std::string transform = fmt::format(
            R"svg(<g transform="translate({:.1f} {:.1f}) rotate({:.2f}) scale({:.4f}) translate({:.1f} {:.1f})">)svg",
            hole.marker.x, hole.marker.y, degrees, scale, -hole.Cup().x, -hole.Cup().y);
        Picture picture(hole, course.tint);
        waters += transform + picture.DrawWater() + "</g>";
        play += transform + picture.DrawPlayingArea() + "</g>";
    }
    constexpr double kTreeScale = 0.75;
    const std::string grass = MixColours(colours.outOfBounds, colours.grass, 0.4);
    std::string land = DrawPath(kWholePlane, grass);
    if (colours.shore < kCourseWidth) {
        const std::string coast = ToSvgPath(bounds);
        const double coastWidth = 2 * colours.shore;
        land = DrawPath(kWholePlane, kWater) + DrawPath(coast, "none", kShallow, coastWidth + 18) +
               DrawPath(coast, "none", kSand, coastWidth + 5) + DrawPath(coast, grass, grass, coastWidth);
    }
    return fmt::format(R"(<svg xmlns="http://www.w3.org/2000/svg" width="{}" height="{}" viewBox="{} {} {} {}">)",
                       view.width, view.height, view.x, view.y, view.width * view.unitsPerPixel,
                       view.height * view.unitsPerPixel) +
           land +
           DrawWoods(
               colours,
               PlantWoods(colours, bounds, {0, 0}, {kCourseWidth, kCourseHeight}, kTreeScale, course.id, colours.shore),
               kTreeScale) +
           waters + play + "</svg>\n";
}
}  // namespace

int main(int argc, char** argv) {
    if (argc != 3) {
        std::fputs("Usage: draw_holes ROOT OUT\n", stderr);
        return 2;
    }
    const std::string out = argv[2];
    std::filesystem::create_directories(out + "/land");
    std::filesystem::create_directories(out + "/ahead");
    std::vector<std::string> errors;
    std::map<std::string, std::string> lists;  // by file name
    bool allWritten = true;
    // A drawing that has not changed keeps its date, so that pack_sprites does not render it again.
    const auto writeDrawing = [&](const std::string& list, const std::string& name, const std::string& drawing) {
        const std::string file = name + ".svg";
        const std::filesystem::path folder = std::filesystem::path(out + "/" + list).parent_path();
        lists.try_emplace(list, folder.string() + "\n").first->second +=
            std::filesystem::relative(out + "/" + file, folder).string() + "\n";
        allWritten &= Files::Read(out + "/" + file) == drawing || Files::Replace(out + "/" + file, drawing);
    };
    for (const Course& course : ReadCourses(argv[1], errors)) {
        for (const Hole& hole : course.holes) {
            writeDrawing("list", hole.map, Picture(hole, course.tint).Draw());
            writeDrawing("list", "land/" + hole.map, Picture(hole, course.tint).DrawWithSurroundingLand());
            allWritten &= Files::Replace(out + "/ahead/" + hole.map + ".txt", DescribeLand(hole, course.tint));
        }
        if (const int level = course.id - kDuelCourseIdBase; level >= 1 && level <= 9) {
            writeDrawing("LGMainUI", fmt::format("MainMatchFg{}", level),
                         DrawLevelScene(course.holes.front(), course.tint, level));
        }
        if (!course.IsConquest()) continue;
        for (const View& view : kViews)
            writeDrawing(view.name, view.name + std::to_string(course.id), DrawCourse(course, view));
    }
    // The cards of the levels share an atlas with drawings made by hand.
    const std::filesystem::path handmadeFolder = std::string(argv[1]) + "/content/sprites/LGMainUI";
    for (const auto& entry : std::filesystem::directory_iterator(handmadeFolder)) {
        lists["LGMainUI"] += std::filesystem::relative(entry.path(), out).string() + "\n";
    }
    for (const auto& [name, list] : lists) allWritten &= Files::Replace(out + "/" + name, list);
    for (const std::string& error : errors) std::fprintf(stderr, "%s\n", error.c_str());
    return errors.empty() && allWritten ? 0 : 1;
}
