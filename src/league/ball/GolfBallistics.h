// Where a golf ball goes: through the air with drag, lift and wind, then over the grounds of a course map until it
// stops or drops into the hole. In metres, seconds and degrees; x to the right, y forward, z up, bearings clockwise
// from forward.
//     GolfBallistics ball;
//     ball.InitGround(map);
//     const double carry = ball.SimulateHit(0, 0, 67.2, 13, 0, 2600, 0, 0, 0).y;
// The same stroke ends in the same place on every machine: no library function takes part but the exact ones. An
// instance keeps the states of its last simulation, and their memory for the next one.
#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "data/conf/ConfEnums.h"
#include "league/ball/Vector2Double.h"

class GolfBallistics {
public:
    using MapType = ConfPvpGroundTypeEnum;

    struct GroundInfo {
        MapType type = MapType::LONG_GRASS;
        std::vector<double> polyX, polyY;
        double mu = 0;  // friction of a rolling ball
        double slopeRate = 0;
        Vector2Double slopeDir;  // downhill
        double baseLoss = 0.6f;  // the part of its speed that a ball keeps when it lands

        bool Contains(double x, double y) const;
        // To be called when the polygon stands.
        void Measure();

    private:
        static constexpr int kStrips = 24;
        int StripOf(double y) const;
        Vector2Double low_, high_;  // the box around the polygon
        // The sides that cross each strip of it, by their later corner.
        std::array<std::vector<std::size_t>, kStrips> sides_;
    };

    // One hole, seen from above, as on a picture of 1440 x 810 pixels: x is what runs down there, y what runs to the
    // right. Whoever reads a map converts it once; from then on it is only read.
    struct MapInfo {
        static constexpr double kPixelsX = 810, kPixelsY = 1440;
        std::string name;
        double pixelPerMeter = 0;
        Vector2Double holePos, teePos;
        std::optional<Vector2Double> extraTeePos;  // of a playoff
        double holeRadius = 0.1f;
        std::vector<GroundInfo> grounds;  // what counts first where they overlap stands first

        void convertPixelToMeter();
    };

    struct State {
        double x = 0, y = 0, z = 0, vx = 0, vy = 0, vz = 0;
        double t = 0;  // since the stroke
        bool operator==(const State&) const = default;
    };

    static constexpr double mass = 0.04593f, radius = 0.02135f, rho = 1.225f, g = 9.81f, maxSpinRpm = 4000;
    static constexpr double endTime = 10;   // longest flight
    static constexpr int timeSteps = 1000;  // of the flight, its start included

    GolfBallistics();

    // Keeps the map and copies nothing: it must live as long, and a slope that its owner changes counts at once.
    void InitGround(const MapInfo& map) { map_ = &map; }

    // A full shot; the wind blows towards `windHeadingDeg`. Gives where it ends, in the hole if it meets that.
    State SimulateHit(double x0, double y0, double velocityMag, double launchAngleDeg, double offCenterAngleDeg,
                      double spinRpm, double spinAngleDeg, double windSpeed, double windHeadingDeg);
    State SimulatePutter(double x0, double y0, double velocityMag, double offCenterAngleDeg);
    // How far a club of the league sends a ball over flat ground; 0 for an unknown one.
    double GetHitDistance(int clubId, double velocityMag);

    const GroundInfo* FindGround(double x, double y) const;     // null beyond all grounds
    const GroundInfo& GetGroundInfo(double x, double y) const;  // ... where a ball rolls as on plain grass
    bool IsInHole(double x, double y) const;
    static bool PointInPolygon(double x, double y, const std::vector<double>& polyX, const std::vector<double>& polyY);
    static bool PointInCircle(double x, double y, double centerX, double centerY, double radius);

    double rollingStep = 0.5;  // length of one; stays as it was set

    // ── the last simulation ──
    std::vector<State> flyingResults;    // from the start to the landing
    std::vector<State> rollingResults;   // goes on behind a hole that was met
    std::vector<State> rollingResults2;  // only then: up to the hole
    int resultState = 0;                 // 1: met the hole

private:
    struct Vector3 {
        double x, y, z;
    };
    void Start(double spinRpm, double spinAngleDeg, Vector3 wind);
    double LiftTimesSpeed(double speed) const;
    Vector3 Acceleration(const Vector3& velocity) const;
    void Fly(double x, double y, const Vector3& velocity);
    State Roll(const State& start);

    const MapInfo* map_;
    double spin_ = 0;                   // turns a second
    double turning_ = 0;                // m/s of the ball's surface
    double spinSin_ = 0, spinCos_ = 1;  // of the tilt of its axis; 0, 1: pure back spin
    Vector3 wind_{};
    bool isCalcLength_ = false;  // flat plain ground everywhere and no hole
};
