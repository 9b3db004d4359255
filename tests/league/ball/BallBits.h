// 2,000 strokes and putts over every kind of ground, each reduced to one number that depends on every bit of its path.
// Every machine must get the same numbers as the one that wrote ball_bits.txt. This file needs only the ball model,
// because tests/arm/BallBits.cpp also runs it on other processors. Only .ci/run compiles that program.
#pragma once

#include <bit>
#include <cstdio>
#include <fstream>
#include <string>
#include <vector>

#include "core/Angles.h"
#include "core/RandUtil.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/ball/GolfBallistics.h"

namespace BallBits {
constexpr int kStrokes = 2000;

// A ground in the shape of an ellipse. Its outline is a polygon with this many corners.
inline GroundInfo MakeEllipse(ConfPvpGroundTypeEnum type, double x, double y, double width, double length,
                              int corners) {
    GroundInfo ground;
    ground.type = type;
    for (int i = 0; i < corners; ++i) {
        const double angle = 2 * Angles::kPi * i / corners;
        ground.polyX.push_back(x + width / 2 * Angles::Sin(angle));
        ground.polyY.push_back(y + length / 2 * Angles::Cos(angle));
    }
    return ground;
}

// A hole of 250 metres: water and sand beside a fairway that leads to a sloping green.
inline MapInfo MakeHole() {
    using Ground = ConfPvpGroundTypeEnum;
    MapInfo map;
    map.pixelPerMeter = 1;
    map.holePos = {3, 232};
    map.holeRadius = 0.26;
    const auto add = [&](GroundInfo ground, double mu, double baseLoss) {
        ground.mu = mu;
        ground.baseLoss = baseLoss;
        map.grounds.push_back(std::move(ground));
    };
    add(MakeEllipse(Ground::WATER, 45, 170, 50, 70, 40), 1, 0);
    add(MakeEllipse(Ground::SAND, -22, 225, 16, 22, 30), 0.8, 0.3);
    auto green = MakeEllipse(Ground::GREEN, 0, 230, 30, 34, 60);
    green.slopeRate = 0.04;
    green.slopeDir = {0.6, -0.8};
    add(std::move(green), 0.15, 0.55);
    add(MakeEllipse(Ground::FAIRWAY, 0, 130, 40, 170, 80), 0.2, 0.6);
    add(MakeEllipse(Ground::LONG_GRASS, 0, 130, 190, 330, 40), 0.35, 0.45);
    map.convertPixelToMeter();
    return map;
}

inline std::vector<std::string> Play() {
    const MapInfo hole = MakeHole();
    GolfBallistics ball;
    ball.InitGround(hole);
    ball.rollingStep = 0.05f;
    RandomSource random(2);
    const auto between = [&](double low, double high) { return low + (high - low) * random.NextFraction(); };
    std::vector<std::string> strokes;
    for (int i = 0; i < kStrokes; ++i) {
        const bool isPutt = i % 4 == 3;
        const double speed = isPutt ? between(0.5, 12) : between(10, 90), bearing = between(-40, 40);
        const double x = between(-12, 12), y = isPutt ? between(216, 244) : between(0, 120);
        GolfBallistics::State end;
        if (isPutt) {
            end = ball.SimulatePutter(x, y, speed, bearing * 4.5);
        } else {
            const double launchAngle = between(8, 60), spin = between(0, 5000), tilt = between(-30, 30);
            const double wind = between(0, 13), towards = between(0, 360);
            end = ball.SimulateHit(x, y, speed, launchAngle, bearing, spin, tilt, wind, towards);
        }
        std::uint64_t bits = static_cast<std::uint64_t>(ball.resultState);
        const auto add = [&](const GolfBallistics::State& state) {
            for (const double value : {state.x, state.y, state.z, state.vx, state.vy, state.vz, state.t})
                bits = (std::rotl(bits, 7) ^ std::bit_cast<std::uint64_t>(value)) * 0x9E3779B97F4A7C15;
        };
        for (const auto* states : {&ball.flyingResults, &ball.rollingResults, &ball.rollingResults2}) {
            for (const auto& state : *states) add(state);
        }
        add(end);
        char text[17];
        std::snprintf(text, sizeof text, "%016llx", static_cast<unsigned long long>(bits));
        strokes.emplace_back(text);
    }
    return strokes;
}

// Returns the numbers, from 1, of the strokes whose results differ from those in the file.
inline std::vector<int> DifferingStrokes(const std::string& path) {
    std::ifstream file(path);
    std::vector<int> differing;
    int number = 0;
    for (const std::string& stroke : Play()) {
        ++number;
        std::string expected;
        if (!std::getline(file, expected) || expected != stroke) differing.push_back(number);
    }
    return differing;
}
}  // namespace BallBits
