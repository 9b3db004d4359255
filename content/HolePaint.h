// Colours and pens of the league's drawings, from above and from the tee alike.
#pragma once

#include <string>
#include <vector>

#include "Holes.h"

// What a ball may lie on keeps its colours on every course; a tint changes only the land around it.
inline constexpr const char *kFairway = "#4CB06C", *kFairwayDark = "#43A361", *kFringe = "#58BC7A", *kGreen = "#74D391",
                            *kGreenLit = "#B5F2C1", *kSand = "#EBD9A8", *kSandShade = "#C4A970", *kWater = "#3D7EA6",
                            *kWaterShade = "#28597C", *kShallow = "#4C90B6", *kRipple = "#9CCFE6", *kWood = "#B8976B",
                            *kWoodDark = "#6E5236", *kPaper = "#F6F1E4", *kGold = "#E5B343", *kShadow = "#06140E";

struct Colours {
    Tint tint;
    const char *grass, *stripe, *cut, *beyond;  // long grass and its stripes, first cut, out of bounds
    const char* tree;                           // its dark side
    std::vector<const char*> lit;               // its lit sides
    double size, share;                         // of the trees; of the land that they take
    double scatter = 0.7;                       // of the trees; 0 plants them in rows with lanes between
    double shore = 1e9;                         // how far the land around a whole course reaches into the sea
};
const Colours& ColoursOf(Tint tint);

// Outlines as path data, moved the way shadows fall.
std::string Trace(const std::vector<Outline>& outlines, double move = 0, const char* end = "Z");
std::string Paint(const std::string& data, const std::string& fill, const std::string& stroke = "none",
                  double width = 0, const char* more = "");
std::string Dot(Point p, double radius, const std::string& fill);
std::string Mix(const std::string& a, const std::string& b, double share);
