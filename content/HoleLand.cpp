/*
 * Writes a hole's land as lines of text, each with a word for its kind followed by colours or
 * measures. `LandWriter` appends them to one string in drawing order: long grass, short grass,
 * sand, water, bridges, tees, posts and trees. Grass, bridges and tees come as painted areas from
 * HoleAreas.h, while hazards are built here from their shores. All positions and lengths pass
 * through `ToMeters`, so pixels never reach the text.
 */
#include "HoleLand.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>

#include "HoleAreas.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/ball/Yards.h"

using Ground = ConfPvpGroundTypeEnum;

namespace {
constexpr const char* kHaze = "#4F9088";  // colours everything that is far away
constexpr double kMaxCutYards = 3;        // from each side of a corner

// Cuts off each corner, except those of rectangles. Seen from the ground, corners are more visible than on the map.
// `maxCut`: the most that a side loses at each end. Without it, long sides would lose land that is in play.
Outline RoundOff(const Outline& outline, double maxCut) {
    // Anything with four corners counts as a rectangle. This keeps strips, planks and the outline
    // around all land exact.
    if (outline.size() == 4) return outline;
    Outline rounded;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        const Point corner = outline[i], side = outline[(i + 1) % outline.size()] - corner;
        // A side of 40 pixels with a `maxCut` of 9 loses 9 at each end. One of 20 pixels loses
        // only a quarter, 5 pixels, so at least half of every side remains.
        const double cut = std::min(0.25, maxCut / side.Length());
        rounded.push_back(corner + side * cut);
        rounded.push_back(corner + side * (1 - cut));
    }
    return rounded;
}

// Keeps references to the hole and its colours, so the hole must outlive the writer.
class LandWriter {
public:
    LandWriter(const Hole& hole, Tint tint) : hole_(hole), colours_(ColoursOf(tint)), yard_(hole.pixelsPerYard) {}

    std::string Write() {
        text_ = "haze " + MixColours(colours_.outOfBounds, kHaze, 0.6) + "\n";
        WriteAreas(FindLongGrass(hole_, colours_));
        text_ += "blades " + MixColours(colours_.grass, colours_.outOfBounds, 0.6) + " " +
                 MixColours(colours_.grass, colours_.firstCut, 0.8) + "\n";
        WriteAreas(FindShortGrass(hole_, colours_));
        // Sand and water lie above the grass, and the bridges must follow the water or it would
        // cover them.
        WriteHazards(Ground::SAND, "sand", kSand, kSandShade);
        WriteHazards(Ground::WATER, "water", kWater, kWaterShade);
        WriteAreas(FindBridgeAreas(hole_));
        WriteAreas(FindTeeAreas(hole_, colours_));
        for (const Point& post : FindPosts(hole_)) text_ += "post " + Format(post) + "\n";
        WriteTrees();
        // Returning a member would copy it. Moving leaves `text_` without a defined content, which
        // is harmless because `Write` starts with an assignment.
        return std::move(text_);
    }

private:
    // Pixels become yards, then metres with one decimal. At 3 pixels per yard, 30 pixels are 10
    // yards.
    std::string ToMeters(double pixels) const { return fmt::format("{:.1f}", YardsToMeters(pixels / yard_)); }
    std::string Format(Point p) const { return ToMeters(p.x) + " " + ToMeters(p.y); }
    void WriteOutlines(const char* word, const std::vector<Outline>& outlines) {
        for (const Outline& outline : outlines) {
            text_ += word;
            for (const Point& p : RoundOff(outline, kMaxCutYards * yard_)) text_ += " " + Format(p);
            text_ += "\n";
        }
    }
    // The side of what lies higher or lower than the land around it.
    std::string BankColour(const std::string& colour) const { return MixColours(colour, colours_.outOfBounds, 0.5); }

    void WriteAreas(const PaintedAreas& areas) {
        for (const auto& [colour, outlines, clip, isRaised] : areas) {
            // A raised area is written twice with the same outlines, first as its foot in the
            // colour of the bank. Clip lines follow the outlines of the area that they belong to.
            if (isRaised) WriteArea("foot", BankColour(colour), outlines);
            WriteArea("area", colour, outlines);
            WriteOutlines("clip", clip);
        }
    }
    void WriteArea(const char* kind, const std::string& colour, const std::vector<Outline>& outlines) {
        text_ += fmt::format("{} {}\n", kind, colour);
        WriteOutlines("outline", outlines);
    }

    // All banks come first, so that none is visible where a stream flows into a lake.
    void WriteHazards(Ground type, const char* kind, const char* colour, const char* bankColour) {
        // Holds the shores of all hazards of this type, because they are needed in two passes:
        // banks first, then surfaces.
        std::vector<std::vector<Outline>> hazards;
        for (const HoleGround& ground : hole_.grounds) {
            if (ground.type == type) hazards.push_back(Shores(ground));
        }
        for (const auto& shores : hazards) WriteArea("area", BankColour(bankColour), shores);
        for (const auto& shores : hazards) {
            WriteArea(kind, colour, shores);
            if (type == Ground::WATER) WriteRipples(shores);
        }
    }

    void WriteRipples(const std::vector<Outline>& shores) {
        // The box around the lake. This relies on `Shores` returning the lake before its islands.
        const auto [left, right] = std::ranges::minmax(shores.front(), {}, &Point::x);
        const auto [top, bottom] = std::ranges::minmax(shores.front(), {}, &Point::y);
        // Islands and both the decks and planks of bridges count as edges too.
        std::vector<Outline> edges = shores;  // no ripple touches these
        for (const PaintedArea& bridge : FindBridgeAreas(hole_))
            edges.insert(edges.end(), bridge.outlines.begin(), bridge.outlines.end());
        const double step = 9 * yard_;
        // Divides the box into cells of nine yards with at most one ripple each, at a random place
        // in its cell. The cell and a salt are the only inputs of the draws.
        for (int row = 0; row < (bottom.y - top.y) / step; ++row) {
            for (int column = 0; column < (right.x - left.x) / step; ++column) {
                const auto random = [&](int salt) { return RandomAt(column, row, salt); };
                if (random(3) > 0.4) continue;
                const Point p{left.x + (column + random(0)) * step, top.y + (row + random(1)) * step};
                const double length = (3 + 6 * random(2)) * yard_;
                // Half the length is kept clear on all sides, so a line centred on `p` reaches no
                // edge, whichever way it lies. A ripple of 6 yards needs 3 yards.
                const auto isClear = [&](const Outline& edge) { return DistanceToEdge(p, edge) > length / 2; };
                // The distance alone does not tell water from land: a point in the box may be far
                // from every edge and still be dry.
                if (IsInWater(hole_, p) && std::ranges::all_of(edges, isClear))
                    text_ += "ripple " + Format(p) + " " + ToMeters(length) + "\n";
            }
        }
    }

    // The same trees as on the picture from above. Deeper in the woods, nobody sees them.
    void WriteTrees() {
        constexpr double kMaxDepthYards = 300;
        // Trees refer to the lit colours by their index, so this line must list them in the order
        // of `litColours`.
        text_ += fmt::format("trees {} {} {}\n", kWoodDark, colours_.tree, fmt::join(colours_.litColours, " "));
        const Point reach = Point{1000, 1000} * yard_;
        // The scale and the seed decide where trees stand. Other values than those of the picture
        // would plant other woods.
        const double scale = TreeScaleOf(hole_);
        for (const auto& [position, radius, depth, colour] :
             PlantWoods(colours_, {hole_.bounds}, hole_.Cup() - reach, hole_.Cup() + reach, scale, hole_.yards,
                        kMaxDepthYards * yard_)) {
            if (IsInWater(hole_, position)) continue;
            // The last number grows with the depth and stops at 0.6. With a scale of 3, a tree 81
            // pixels deep gets 0.30, and from 162 pixels on all get 0.60.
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
