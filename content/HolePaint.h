// What the drawings of the league's holes share: colours, trees and SVG functions.
#pragma once

#include <string>
#include <vector>

#include "Holes.h"

// Fairways, greens, sand and water have the same colours on every course. A tint changes the longer grass, the trees
// and the land out of bounds.
inline constexpr const char *kFairway = "#4CB06C", *kFairwayDark = "#43A361", *kFringe = "#58BC7A", *kGreen = "#74D391",
                            *kGreenLit = "#B5F2C1", *kSand = "#EBD9A8", *kSandShade = "#C4A970", *kWater = "#3D7EA6",
                            *kWaterShade = "#28597C", *kShallow = "#4C90B6", *kRipple = "#9CCFE6", *kWood = "#B8976B",
                            *kWoodDark = "#6E5236", *kPaper = "#F6F1E4", *kGold = "#E5B343", *kShadow = "#06140E";

struct Colours {
    Tint tint;
    const char *grass, *stripe, *firstCut, *outOfBounds;  // long grass and its stripes, first cut, out of bounds
    const char* tree;                                     // the shaded side of trees
    std::vector<const char*> litColours;                  // colours for the lit side; each tree has one of them
    double treeSize, treeDensity;                         // density: 0 to 1
    double treeScatter = 0.7;  // how irregularly trees stand; 0: in rows with lanes between them
    double shore = 1e9;        // width of the land between a conquest course and the sea; 1e9: no sea
};
const Colours& ColoursOf(Tint tint);

struct Tree {
    Point position;
    double radius;       // pixels
    double depth;        // how deep in the woods it stands: pixels from the bounds
    std::size_t colour;  // index in litColours
};
// Plants the woods in this part of a picture. Trees only grow outside of the bounds and clear of the posts, at most
// `maxDepth` pixels away.
std::vector<Tree> PlantWoods(const Colours& colours, const std::vector<Outline>& bounds, Point topLeft,
                             Point bottomRight, double pixelsPerYard, int seed, double maxDepth = 1e9);
// The `pixelsPerYard` of the trees around a hole, which are never very small or large on its picture.
double TreeScaleOf(const Hole& hole);

// Converts outlines to the data of an SVG path, moved by `shadowOffset` pixels in the direction in which shadows fall.
std::string ToSvgPath(const std::vector<Outline>& outlines, double shadowOffset = 0);
// An SVG element that draws such data. `attributes` is added as it is, such as opacity="0.3".
std::string DrawPath(const std::string& data, const std::string& fill, const std::string& stroke = "none",
                     double width = 0, const char* attributes = "");
std::string DrawDot(Point p, double radius, const std::string& fill);
// A colour between two others in the form "#RRGGBB". `share` is the second one's, 0 to 1.
std::string MixColours(const std::string& a, const std::string& b, double share);
