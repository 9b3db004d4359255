// What the screen shows before a stroke: how much power is needed to reach the hole, how far the club can reach, how
// the green slopes, and where a putt will roll. A putt is simulated with exactly the numbers that its request will
// carry, so it ends where the preview says.
#pragma once

#include <array>
#include <vector>

#include "engine/base/Types.h"
#include "league/ball/Stroke.h"

constexpr double kOutOfReach = 2;
// The power, 0.01 to 1, with which the club sends a ball this far, or kOutOfReach.
double GetBestPower(ConfPvpClubEnum club, int star, double meters);
constexpr bool HasFineGauge(double bestPower) { return bestPower < 0.5; }
// The height of that power's marker beside the gauge, in units.
float BestPowerMarker(double bestPower, int scale);

// The mini map's scale depends on the club: a full stroke is always 170 units long.
struct MiniMapReach {
    float scale = 1;
    std::array<float, 4> marks{};  // units that a quarter, a half, three quarters and all of the power reach
};
MiniMapReach GetMiniMapReach(const GolfBallistics::MapInfo& map, ConfPvpClubEnum club, int star);

// The counter-clockwise rotation that brings the hole above the ball, -180 to 180 degrees.
double GetMiniMapTurn(const GolfBallistics::MapInfo& map, const Lie& lie);

// The slope of the green under the ball, and the direction in which it falls: degrees counter-clockwise from the
// direction to the hole.
struct GreenSlope {
    double rate = 0, angle = 0;
};
GreenSlope GetGreenSlope(const GolfBallistics::MapInfo& map, const Lie& lie);

// Settings for the preview of a putt.
struct PuttSight {
    double slowest = 3, fastest = 0;  // m/s: search limits for the speed that reaches the hole; 0: twice the putter's
    double rollingStep = 0.05f;       // metres, of that search
    float length = 600;               // units from the ball to a hole that is at least `nearest` away
    double nearest = 5;               // metres; a hole that is closer than this is also closer on the screen
};

// The preview of one putt, seen from above with the hole above the ball.
//     PuttAim putt(map, lie, star);
//     const StrokeEnd& end = putt.Aim(drag.Pull(), drag.Angle());       end.tooFast, end.lie.ground == HOLE
//     Draw(putt.Line());
//     ... on release: send putt.Sent()
class PuttAim {
public:
    PuttAim(const GolfBallistics::MapInfo& map, const Lie& lie, int star, const PuttSight& sight = {});

    const StrokeEnd& Aim(double pull, double offset);
    const SentSwing& Sent() const { return sent_; }
    const GolfBallistics& Ball() const { return stroke_.Ball(); }  // after the latest call of Aim
    double FullPullSpeed() const { return speedEnd_; }             // m/s

    // In units on the screen, from the ball.
    Vec2 OnScreen(Vector2Double place) const;
    std::vector<Vec2> Line() const;     // the whole roll, even when it goes on past the hole
    std::vector<Vec2> BallWay() const;  // the roll up to the hole, if it gets there
    float UnitsPerMeter() const { return static_cast<float>(renderLineScale_); }
    float HoleY() const { return holeY_; }
    float HoleScale() const { return holeScale_; }  // of its picture

private:
    double GetBestSpeedEnd(const PuttSight& sight) const;
    std::vector<Vec2> OnScreen(const std::vector<GolfBallistics::State>& states) const;

    const GolfBallistics::MapInfo& map_;
    Lie lie_;
    int star_;
    Stroke stroke_;
    double maxTotalSpeed_;    // of the putter, m/s
    double speedEnd_;         // of a full pull, m/s
    double renderLineScale_;  // units per metre
    float holeY_, holeScale_;
    SentSwing sent_;
};
