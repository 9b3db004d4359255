// Simulates a golf ball: its flight with drag, lift and wind, then its roll over the grounds of a course map until it
// stops or reaches the hole. Units are metres, seconds and degrees; x points right, y forward, z up; bearings are
// clockwise from forward.
//     GolfBallistics ball;
//     ball.InitGround(map);
//     const double distance = ball.SimulateHit(0, 0, 67.2, 13, 0, 2600, 0, 0, 0).y;  // flight and roll
// The same stroke ends in the same place on every machine, because only exact library functions are used, such as the
// square root. An instance keeps the states of its last simulation and reuses their memory for the next one.
#pragma once

#include <vector>

#include "league/ball/MapInfo.h"

class GolfBallistics {
public:
    // Older names of these types.
    using MapType = ConfPvpGroundTypeEnum;
    using GroundInfo = ::GroundInfo;
    using MapInfo = ::MapInfo;

    struct State {
        double x = 0, y = 0, z = 0, vx = 0, vy = 0, vz = 0;
        double t = 0;  // seconds since the stroke
        bool operator==(const State&) const = default;
    };

    static constexpr double mass = 0.04593f, radius = 0.02135f, rho = 1.225f, g = 9.81f, maxSpinRpm = 4000;
    static constexpr double endTime = 10;   // maximum duration of a flight, in seconds
    static constexpr int timeSteps = 1000;  // maximum number of states in a flight, including its start

    GolfBallistics();

    // Keeps a pointer to the map, which must outlive this object. Changes to the map's slopes take effect immediately.
    void InitGround(const MapInfo& map) { map_ = &map; }

    // A full shot; the wind blows towards `windHeadingDeg`. Returns the state in which the ball stops or reaches the
    // hole.
    State SimulateHit(double x0, double y0, double velocityMag, double launchAngleDeg, double offCenterAngleDeg,
                      double spinRpm, double spinAngleDeg, double windSpeed, double windHeadingDeg);
    State SimulatePutter(double x0, double y0, double velocityMag, double offCenterAngleDeg);
    // How far a league club sends a ball over flat ground, roll included; 0 for an unknown club.
    double GetHitDistance(int clubId, double velocityMag);

    const GroundInfo* FindGround(double x, double y) const;     // null outside of all grounds
    const GroundInfo& GetGroundInfo(double x, double y) const;  // flat grass outside of all grounds
    bool IsInHole(double x, double y) const;
    static bool PointInPolygon(double x, double y, const std::vector<double>& polyX, const std::vector<double>& polyY);
    static bool PointInCircle(double x, double y, double centerX, double centerY, double radius);

    double rollingStep = 0.5;  // metres that a ball rolls in one step

    // ── results of the last simulation ──
    std::vector<State> flyingResults;    // from the start to the landing
    std::vector<State> rollingResults;   // goes on past the hole when the ball has reached it
    std::vector<State> rollingResults2;  // the roll up to the hole; empty if the ball has not reached it
    int resultState = 0;                 // 1: the ball has reached the hole, at any speed

private:
    struct Vector3 {
        double x, y, z;
    };
    void ResetSimulation(double spinRpm, double spinAngleDeg, Vector3 wind);
    double LiftSpeedProduct(double speed) const;
    Vector3 Acceleration(const Vector3& velocity) const;
    void SimulateFlight(double x, double y, const Vector3& velocity);
    State SimulateRoll(const State& start);

    const MapInfo* map_;
    double spin_ = 0;                   // revolutions per second
    double surfaceSpeed_ = 0;           // speed of the ball's surface, m/s
    double spinSin_ = 0, spinCos_ = 1;  // sine and cosine of the spin axis's tilt; 0 and 1: pure backspin
    Vector3 wind_{};
    bool isCalcLength_ = false;  // true: flat grass everywhere and no hole
};
