// The map of one hole, and its grounds. The functions are defined in GolfBallistics.cpp, because each step of a roll
// looks for the ground under the ball.
#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "data/conf/ConfPvpEnums.h"
#include "league/ball/Vector2Double.h"

// One ground of a hole, such as the green or a bunker.
struct GroundInfo {
    ConfPvpGroundTypeEnum type = ConfPvpGroundTypeEnum::LONG_GRASS;
    std::vector<double> polyX, polyY;
    double mu = 0;  // friction of a rolling ball
    double slopeRate = 0;
    Vector2Double slopeDir;  // downhill
    // Despite its name, the part of its speed that a ball keeps when it lands. 0 also stops rolling balls.
    double baseLoss = 0.6f;

    bool Contains(double x, double y) const;
    // Prepares calls of Contains. Call it when the polygon is complete.
    void IndexPolygonSides();

private:
    static constexpr int kStripCount = 24;
    int StripIndexAt(double y) const;
    Vector2Double low_, high_;  // corners of the box around the polygon
    // The box is divided into strips from back to front. Each strip lists the sides of the polygon that cross it,
    // by the index of their second corner.
    std::array<std::vector<std::size_t>, kStripCount> sides_;
};

// One hole, seen from above. In its picture of 1440 x 810 pixels, x points down and y to the right. Map files use
// pixels: call convertPixelToMeter once after reading one.
struct MapInfo {
    static constexpr double kPixelsX = 810, kPixelsY = 1440;
    std::string name;
    double pixelPerMeter = 0;
    Vector2Double holePos, teePos;
    std::optional<Vector2Double> extraTeePos;  // the tee for play-offs
    double holeRadius = 0.1f;
    std::vector<GroundInfo> grounds;  // where grounds overlap, the first one counts

    void convertPixelToMeter();
};
