/*
 * Works out the numbers shown before a stroke by running GolfBallistics and searching its results.
 * The free functions build a fresh ball per call and keep no state. PuttSimulation does keep
 * state: its constructor finds the speed of a full pull and the screen scale, then Aim simulates a
 * swing. PreviewLine and BallPath read the ball that Aim left behind, so Aim comes first.
 */
#include "league/play/ShotPreview.h"

#include <algorithm>
#include <cmath>

#include "core/Angles.h"
#include "core/Numbers.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/play/Shot.h"

namespace {
constexpr double kFullPullExtraSpeed = 3;  // m/s by which a full pull is faster than a putt that just reaches the hole

// Ten points are enough for a curve. The first and the last are always among them.
std::vector<GolfBallistics::State> SamplePoints(const std::vector<GolfBallistics::State>& points) {
    constexpr std::size_t kCount = 10;
    if (points.size() <= kCount) return points;
    std::vector<GolfBallistics::State> sampled;
    // Spreads the indices evenly: 28 points give a step of 3 and the indices 0, 3, 6 up to 27.
    const float step = static_cast<float>(points.size() - 1) / (kCount - 1);
    for (std::size_t i = 0; i < kCount; ++i) {
        sampled.push_back(points[static_cast<std::size_t>(RoundToInt(step * static_cast<float>(i)))]);
    }
    return sampled;
}
}  // namespace

// Halves the range of powers until it is narrower than 0.01, relying on distance growing with
// power. From 0.99 that takes seven rounds, so the returned middle is at most about 0.004 off.
// Distances beyond full power are ruled out first, as the search would otherwise settle just under
// 1.
double GetBestPower(ConfPvpClubEnum club, int star, double meters) {
    GolfBallistics ball;
    const int id = static_cast<int>(club);
    const double speed = FullPowerBallSpeed(club, star);
    if (ball.GetHitDistance(id, speed) < meters) return kOutOfReach;
    double low = 0.01f, high = 1, best = 0.505f;
    do {
        (ball.GetHitDistance(id, speed * best) > meters ? high : low) = best;
        best = (low + high) / 2;
    } while (high - low >= 0.01f);
    return best;
}

// Maps 0 to 1 onto -142 to 82: power 0.25 at zoom 2 gives 0.5 * 224 - 142 = -30. The clamp puts
// kOutOfReach at the top end.
float BestPowerMarkerY(double bestPower, int gaugeZoom) {
    return static_cast<float>(std::clamp(bestPower * gaugeZoom, 0.0, 1.0)) * 224 - 142;
}

MiniMapReach GetMiniMapReach(const MapInfo& map, ConfPvpClubEnum club, int star) {
    constexpr double kFullStrokeUnits = 170;
    GolfBallistics ball;
    const auto meters = [&, speed = FullPowerBallSpeed(club, star)](double power) {
        return ball.GetHitDistance(static_cast<int>(club), speed * power);
    };
    // A full stroke of 200 m gives 0.85 units per metre; at 2 map pixels per metre the scale is
    // then 0.425.
    const double unitsPerMeter = kFullStrokeUnits / meters(1);
    MiniMapReach reach{static_cast<float>(unitsPerMeter / map.pixelPerMeter)};
    for (std::size_t i = 0; i < 4; ++i) {
        reach.marks[i] = static_cast<float>(meters(static_cast<double>(i + 1) / 4) * unitsPerMeter);
    }
    return reach;
}

double GetMiniMapRotation(const MapInfo& map, const Lie& lie) {
    const double rotation = BearingToHole(map, lie) + 90;  // in the hole's picture, a bearing of 0 points to the right
    // A bearing of 120 gives 210, which is returned as -150.
    return rotation > 180 ? rotation - 360 : rotation;
}

GreenSlope GetGreenSlope(const MapInfo& map, const Lie& lie) {
    GolfBallistics ball;
    ball.InitGround(map);
    const Vector2Double position = PositionOf(map, lie), toHole = map.holePos - position;
    const auto& ground = ball.GetGroundInfo(position.x, position.y);
    // With a negative rate, slopeDir points uphill, so it is reversed here and the rate loses its
    // sign below.
    const Vector2Double downhill = ground.slopeRate < 0 ? Vector2Double::zero - ground.slopeDir : ground.slopeDir;
    const double angle =
        (Angles::ArcTan2(downhill.y, downhill.x) - Angles::ArcTan2(toHole.y, toHole.x)) * 180 / Angles::kPi;
    // The difference can leave the half circle: 170 minus -170 is 340, returned as -20.
    return {std::abs(ground.slopeRate), angle < -180 ? angle + 360 : angle >= 180 ? angle - 360 : angle};
}

// speedEnd_ is computed from map_, lie_ and maxTotalSpeed_, so these must stay declared before it.
// The map is kept by reference and must outlive this object.
PuttSimulation::PuttSimulation(const MapInfo& map, const Lie& lie, int star, const PuttPreviewSettings& settings)
    : map_(map),
      lie_(lie),
      star_(star),
      stroke_(map),
      maxTotalSpeed_(FullPowerBallSpeed(ConfPvpClubEnum::PUTTER, star)),
      speedEnd_(GetBestSpeedEnd(settings)) {
    constexpr double kHoleSize = 125;  // units
    const double meters = MetersToHole(map, lie), holeMetersPerUnit = 2 * map.holeRadius / kHoleSize;
    // A hole 20 m away gets 600 / 20 = 30 units per metre. Near holes share the scale at which the
    // hole's picture has half its size: a radius of 0.25 m gives 0.5 / 0.004 = 125, so a hole at 4
    // m lies 500 units up.
    unitsPerMeter_ = meters > settings.minFullLengthMeters ? settings.length / meters : 0.5 / holeMetersPerUnit;
    holeY_ = static_cast<float>(meters * unitsPerMeter_);
    holeScale_ = static_cast<float>(std::clamp(unitsPerMeter_ * holeMetersPerUnit, 0.5, 1.0));
}

// Halves the range of speeds until it is narrower than 0.1 m/s, rolling a putt towards the hole at
// each middle speed. If none gets there, the result ends near the upper limit.
double PuttSimulation::GetBestSpeedEnd(const PuttPreviewSettings& settings) const {
    const Vector2Double from = PositionOf(map_, lie_);
    const double meters = MetersToHole(map_, lie_), bearing = BearingToHole(map_, lie_);
    GolfBallistics ball;
    ball.InitGround(map_);
    ball.rollingStep = settings.rollingStep;
    double low = settings.minSpeed, high = settings.maxSpeed > 0 ? settings.maxSpeed : 2 * maxTotalSpeed_;
    while (high - low >= 0.1) {
        const double speed = (low + high) / 2;
        ball.SimulatePutter(from.x, from.y, speed, bearing);
        const auto& states = ball.rollingResults;
        const bool isHoleReached =
            ball.resultState == 1 ||
            (!states.empty() && Vector2Double::Distance(from, {states.back().x, states.back().y}) > meters);
        (isHoleReached ? high : low) = speed;
    }
    return (low + high) / 2 + kFullPullExtraSpeed;
}

const StrokeResult& PuttSimulation::Aim(double pull, double degreesRightOfHole) {
    const double power = std::clamp(speedEnd_ * pull / maxTotalSpeed_, 0.0, 1.0);
    // A power of 0.25 becomes 25,000,000. The simulation below starts from this rounded value, not
    // from `power`.
    sent_ = {RoundToInt(power * 100 * 1'000'000), ComputeStrikeAngle(map_, lie_, degreesRightOfHole)};
    return stroke_.Play(lie_, sent_.ToSwing(ConfPvpClubEnum::PUTTER, star_), {}, 0);
}

Vec2 PuttSimulation::ToScreen(Vector2Double position) const {
    const Vector2Double from = PositionOf(map_, lie_), offset = position - from;
    // `right` is `up` turned clockwise by 90 degrees: (0, 1) gives (1, 0). The hole itself lands
    // at (0, holeY_).
    const Vector2Double up = Vector2Double::Normalize(map_.holePos - from), right{up.y, -up.x};
    return {static_cast<float>(Vector2Double::Dot(offset, right) * unitsPerMeter_),
            static_cast<float>(Vector2Double::Dot(offset, up) * unitsPerMeter_)};
}

std::vector<Vec2> PuttSimulation::PreviewLine() const { return ToScreen(stroke_.Ball().rollingResults); }

std::vector<Vec2> PuttSimulation::BallPath() const {
    const GolfBallistics& ball = stroke_.Ball();
    return ToScreen(ball.rollingResults2.empty() ? ball.rollingResults : ball.rollingResults2);
}

std::vector<Vec2> PuttSimulation::ToScreen(const std::vector<GolfBallistics::State>& states) const {
    std::vector<Vec2> line;
    for (const auto& state : SamplePoints(states)) line.push_back(ToScreen({state.x, state.y}));
    return line;
}
