// What the screen shows before a stroke: how much power is needed to reach the hole, how far the club can reach, how
// the green slopes, and where a putt will roll. A putt is simulated with exactly the numbers that its request will
// carry, so it ends where the preview says.
#pragma once

#include <array>
#include <vector>

#include "data/conf/ConfEnumTypes.h"
#include "engine/base/Types.h"
#include "league/ball/Stroke.h"

constexpr double kOutOfReach = 2;
// The power, 0.01 to 1, with which the club sends a ball this far, or kOutOfReach.
double GetBestPower(ConfPvpClubEnum club, int star, double meters);
constexpr bool CanZoomGauge(double bestPower) { return bestPower < 0.5; }  // half the range, twice as exact
// Height of the marker for this power beside the gauge, in units.
float BestPowerMarkerY(double bestPower, int gaugeZoom);

// How far a club reaches on the mini map. The map's scale depends on the club: a full stroke is always 170 units long.
struct MiniMapReach {
    float scale = 1;
    std::array<float, 4> marks{};  // reach at 25, 50, 75 and 100 % power, in units
};
MiniMapReach GetMiniMapReach(const MapInfo& map, ConfPvpClubEnum club, int star);

// The counter-clockwise rotation that brings the hole above the ball, -180 to 180 degrees.
double GetMiniMapRotation(const MapInfo& map, const Lie& lie);

// The slope of the green under the ball, and the direction in which it falls: degrees counter-clockwise from the
// direction to the hole.
struct GreenSlope {
    double rate = 0, angle = 0;
};
GreenSlope GetGreenSlope(const MapInfo& map, const Lie& lie);

// Settings for the preview of a putt.
struct PuttPreviewSettings {
    // Limits (m/s) for the search for the speed that reaches the hole; maxSpeed 0: twice the putter's maximum.
    double minSpeed = 3, maxSpeed = 0;
    double rollingStep = 0.05f;  // metres per simulation step during this search
    float length = 600;  // units from the ball to the hole, unless the hole is nearer than `minFullLengthMeters`
    double minFullLengthMeters = 5;  // a hole that is closer than this is also closer on the screen
};

// The preview of one putt, seen from above with the hole above the ball.
//     PuttSimulation putt(map, lie, star);
//     const StrokeResult& end = putt.Aim(drag.Pull(), drag.AimDegrees());
//     Draw(putt.PreviewLine());  // the ball will drop if end.lie.ground is HOLE
//     ... on release: send putt.SwingToSend()
class PuttSimulation {
public:
    PuttSimulation(const MapInfo& map, const Lie& lie, int star, const PuttPreviewSettings& settings = {});

    const StrokeResult& Aim(double pull, double degreesRightOfHole);
    const SentSwing& SwingToSend() const { return sent_; }
    const GolfBallistics& Ball() const { return stroke_.Ball(); }  // has the states of the latest putt that was aimed
    double FullPullSpeed() const { return speedEnd_; }             // m/s

    // Converts a position on the map to units on the screen, relative to the ball.
    Vec2 ToScreen(Vector2Double position) const;
    std::vector<Vec2> PreviewLine() const;  // the whole roll, even when it goes on past the hole
    std::vector<Vec2> BallPath() const;     // the roll up to the hole, if it gets there
    float UnitsPerMeter() const { return static_cast<float>(unitsPerMeter_); }
    float HoleY() const { return holeY_; }
    float HoleScale() const { return holeScale_; }  // scale of the hole's picture

private:
    double GetBestSpeedEnd(const PuttPreviewSettings& settings) const;
    std::vector<Vec2> ToScreen(const std::vector<GolfBallistics::State>& states) const;

    const MapInfo& map_;
    Lie lie_;
    int star_;
    Stroke stroke_;
    double maxTotalSpeed_;  // the putter's maximum speed, m/s
    double speedEnd_;       // speed of a full pull, m/s
    double unitsPerMeter_;
    float holeY_, holeScale_;
    SentSwing sent_;
};
