/*
 * Supplies the colours of each tint, plants woods and builds pieces of SVG text. Nothing here
 * keeps state: the same arguments to `PlantWoods` give the same trees, which lets separate
 * drawings of a hole match. Outlines pass through `ToSvgPath` to become path data, and `DrawPath`
 * wraps such data in an element. Colours are text in the form "#RRGGBB" throughout, also when they
 * are mixed.
 */
#include "HolePaint.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

namespace {
// The rows must stand in the order of the values of `Tint`, since `ColoursOf` uses the value as
// index and does not compare the `tint` field. Rows that end early take the defaults for scatter
// and shore.
const Colours kTints[] = {
    {Tint::parkland, "#1C5138", "#174530", "#2F7A4F", "#113527", "#123A28", {"#1F5F41", "#27704A"}, 1, 1},
    {Tint::links, "#80854F", "#767B48", "#689A58", "#5F653C", "#47512F", {"#66783F", "#75854A", "#D0AC3C"}, 0.7, 0.4},
    {Tint::desert, "#9C6F48", "#916642", "#7C8E4E", "#744B32", "#52402A", {"#6F7F45", "#7E8C4C"}, 0.7, 0.35},
    {Tint::autumn, "#41562F", "#394C2A", "#4A8246", "#2C3620", "#4E2A1B", {"#B4532A", "#D99A35", "#8C3F24"}, 1, 1},
    {Tint::orchard, "#4C6B35", "#44622F", "#4E8A48", "#35502A", "#3B4A2B", {"#EFD3CE", "#8FA45A"}, 0.8, 1, 0},
    {Tint::polder, "#3F6A4A", "#386143", "#3F8A58", "#2D5040", "#24452F", {"#4E7F4A", "#628F50"}, 0.7, 0.3},
    {Tint::quarry, "#6C7068", "#63675F", "#5C8A62", "#4C514D", "#3D4242", {"#8B8F88", "#A3A59B", "#5E7A55"}, 0.8, 0.75},
    {Tint::funfair, "#1E3048", "#1A2A40", "#2A6A5A", "#141D33", "#0C1529", {kGold, "#C9483B", kWater}, 0.55, 0.6},
    {Tint::meadow, "#55733A", "#4D6A35", "#51904A", "#3B5630", "#2C4526", {"#4F7434", "#66873B", "#7C9447"}, 1, 0.55},
    {Tint::cape, "#6F8460", "#667A58", "#5C9A62", "#4C6350", "#3A4F42", {"#5F7A58", "#7A8F62"}, 0.55, 0.35, 0.7, 34},
    {Tint::basin, "#B58A55", "#AA804E", "#8E9A55", "#8A6238", "#5C4A2A", {"#7F8A45", "#99994F"}, 0.6, 0.3},
};
}  // namespace

const Colours& ColoursOf(Tint tint) { return kTints[static_cast<int>(tint)]; }

std::vector<Tree> PlantWoods(const Colours& colours, const std::vector<Outline>& bounds, Point topLeft,
                             Point bottomRight, double pixelsPerYard, int seed, double maxDepth) {
    std::vector<Tree> trees;
    // Trees stand on a grid whose cells grow with the trees, so small trees also stand closer
    // together.
    const double scale = pixelsPerYard * colours.treeSize, step = 15 * scale, scatter = colours.treeScatter;
    const int rowStep = scatter == 0 ? 2 : 1;
    // Rows count from the picture's origin, not from `topLeft`, so that different parts of a
    // picture show the same woods. With a row step of 2, a start at 7.4 becomes 6, and only even
    // rows are planted.
    for (int row = static_cast<int>(topLeft.y / step / rowStep) * rowStep; row < bottomRight.y / step + 1;
         row += rowStep) {
        for (int column = static_cast<int>(topLeft.x / step); column < bottomRight.x / step + 1; ++column) {
            const auto random = [&](int salt) { return RandomAt(column + 3 * seed, row, salt); };
            // Odd rows are shifted by half a cell. A scatter of 0 leaves each tree exactly on its
            // place in the grid.
            const Point p{(column + scatter * (random(0) - 0.5) + row % 2 / 2.0) * step,
                          (row + scatter * (random(1) - 0.5)) * step};
            const double radius = (7 + 6 * random(2)) * scale;
            // The first draw is shared by neighbouring cells through the integer division, which
            // makes groups and clearings. The second thins out single trees. With a density of 0.4
            // its limit is 0.6, with a density of 1 it is 0.9.
            if (RandomAt(column / 3 + seed, row / 3) >= colours.treeDensity ||
                random(3) >= std::max(0.9 * colours.treeDensity, 0.6))
                continue;
            double depth = 1e9;
            for (const Outline& outline : bounds)
                depth = std::min(depth, IsInside(p, outline) ? 0 : DistanceToEdge(p, outline));
            // The whole crown must lie outside of the bounds and within `maxDepth`. Points inside
            // an outline have depth 0 and always fail. Without any bounds, the depth stays at 1e9
            // and the default limit lets no tree grow.
            if (depth < radius || depth + radius > maxDepth) continue;
            trees.push_back({p, radius, depth, static_cast<std::size_t>(random(4) * colours.litColours.size())});
        }
    }
    return trees;
}

double TreeScaleOf(const Hole& hole) { return std::clamp(hole.pixelsPerYard, 3.0, 4.5); }

std::string ToSvgPath(const std::vector<Outline>& outlines, double shadowOffset) {
    std::string data;
    for (const Outline& outline : outlines) {
        // The first point moves the pen and the others draw lines. An empty outline adds nothing,
        // so callers can test the result for being empty.
        char pen = 'M';
        for (const Point& p : outline) {
            data += fmt::format("{}{:.1f} {:.1f}", std::exchange(pen, 'L'), p.x + 0.55 * shadowOffset,
                                p.y + 0.83 * shadowOffset);
        }
        if (!outline.empty()) data += "Z";
    }
    return data;
}

std::string DrawPath(const std::string& data, const std::string& fill, const std::string& stroke, double width,
                     const char* attributes) {
    // The even-odd rule turns an outline inside another into a hole, such as an island in a lake.
    return fmt::format(
        R"(<path d="{}" fill="{}" fill-rule="evenodd" stroke="{}" stroke-width="{:.1f}" stroke-linejoin="round" {}/>)",
        data, fill, stroke, width, attributes);
}

std::string DrawDot(Point p, double radius, const std::string& fill) {
    return fmt::format(R"(<circle cx="{:.1f}" cy="{:.1f}" r="{:.1f}" fill="{}"/>)", p.x, p.y, radius, fill);
}

std::string MixColours(const std::string& a, const std::string& b, double share) {
    std::string colour = "#";
    for (int i = 1; i < 7; i += 2) {
        const int from = std::stoi(a.substr(i, 2), nullptr, 16), to = std::stoi(b.substr(i, 2), nullptr, 16);
        // Adding 0.5 rounds to the nearest value. From 10 to 20 (hexadecimal) with a share of 0.3,
        // the sum is 16 + 4.8 + 0.5 = 21.3, which is written as 15.
        colour += fmt::format("{:02X}", static_cast<int>(from + (to - from) * share + 0.5));
    }
    return colour;
}
