// What the screen tells before a stroke: how much power the hole asks for, how far the club carries, and where a putt
// will roll. A putt is rolled with the very numbers that its request carries, so what is seen is what counts.
#pragma once

#include <array>
#include <vector>

#include "engine/base/Types.h"
#include "league/ball/Stroke.h"

constexpr double kOutOfReach = 2;
// The part of the club's power that carries a ball that far, 0.01 to 1, or kOutOfReach.
double GetBestPower(ConfPvpClubEnum club, int star, double meters);
constexpr bool HasFineGauge(double bestPower) { return bestPower < 0.5; }
// Where its marker stands beside the gauge.
float BestPowerMarker(double bestPower, int scale);

// The mini map is as large as makes a full stroke 170 units long.
struct MiniMapReach {
    float scale = 1;
    std::array<float, 4> marks{};  // how high a quarter, a half, three quarters of the power and all of it reach
};
MiniMapReach GetMiniMapReach(const GolfBallistics::MapInfo& map, ConfPvpClubEnum club, int star);

// Degrees counter-clockwise that bring the hole above the ball, -180 to 180.
double GetMiniMapTurn(const GolfBallistics::MapInfo& map, const Lie& lie);

// How much the green falls under the ball, and whereto: degrees counter-clockwise from the way to the hole.
struct GreenSlope {
    double rate = 0, angle = 0;
};
GreenSlope GetGreenSlope(const GolfBallistics::MapInfo& map, const Lie& lie);

// How a putt is looked at.
struct PuttSight {
    double slowest = 3, fastest = 0;  // m/s, between which a full pull is searched; 0: twice what the putter can
    double rollingStep = 0.05f;       // metres, of that search
    float length = 600;               // units from the ball to the hole ...
    double nearest = 5;               // ... unless it is nearer than so many metres, and nearer on the screen, too
};

// The putt of one turn, seen from above with the hole above the ball.
//     PuttAim putt(map, lie, star);
//     const StrokeEnd& end = putt.Aim(drag.Pull(), drag.Angle());       end.tooFast, end.lie.ground == HOLE
//     Draw(putt.Line());
//     ... on release: send putt.Sent()
class PuttAim {
public:
    PuttAim(const GolfBallistics::MapInfo& map, const Lie& lie, int star, const PuttSight& sight = {});

    const StrokeEnd& Aim(double pull, double offset);
    const SentSwing& Sent() const { return sent_; }
    const GolfBallistics& Ball() const { return stroke_.Ball(); }  // as it rolled for the latest aim
    double FullPullSpeed() const { return speedEnd_; }             // m/s

    // In units of the green, the ball at (0, 0).
    Vec2 OnScreen(Vector2Double place) const;
    std::vector<Vec2> Line() const;     // of the whole roll, also past a hole that was met
    std::vector<Vec2> BallWay() const;  // ends in the hole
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
    double speedEnd_;         // of a full pull
    double renderLineScale_;  // units a metre
    float holeY_, holeScale_;
    SentSwing sent_;
};
