/*
 * Runs the ball simulation to find the power or speed that reaches the hole, and scales the
 * results for the screen. The two searches halve an interval, which relies on a harder stroke
 * going farther. PuttAim does its search once, in the constructor; each Aim then simulates one
 * putt, and Line and BallWay read the points of that latest simulation.
 */
#include "league/play/Preview.h"

#include <algorithm>
#include <cmath>

#include "core/Angles.h"
#include "core/Numbers.h"
#include "league/play/Shot.h"

namespace {
constexpr double kFullPull = 3;  // m/s more than what just reaches the hole

// Ten points are enough for a curve. The first and the last are always among them.
std::vector<GolfBallistics::State> SamplePoints(const std::vector<GolfBallistics::State>& points) {
    constexpr std::size_t kCount = 10;
    if (points.size() <= kCount) return points;
    std::vector<GolfBallistics::State> sampled;
    const float step = static_cast<float>(points.size() - 1) / (kCount - 1);
    for (std::size_t i = 0; i < kCount; ++i) {
        // The step may be fractional, so indices are rounded. With 11 points it is 1.11, which
        // gives 0, 1, 2, 3, 4, 6, 7, 8, 9 and 10.
        sampled.push_back(points[static_cast<std::size_t>(RoundToInt(step * static_cast<float>(i)))]);
    }
    return sampled;
}
}  // namespace

double GetBestPower(ConfPvpClubEnum club, int star, double meters) {
    GolfBallistics ball;
    const int id = static_cast<int>(club);
    const double speed = ClubSpeed(club, star);
    // The value is above any real power, so HasFineGauge is false for it.
    if (ball.GetHitDistance(id, speed) < meters) return kOutOfReach;
    double low = 0.01f, high = 1, best = 0.505f;
    do {
        (ball.GetHitDistance(id, speed * best) > meters ? high : low) = best;
        // Seven rounds shrink the interval from 0.99 to below 0.01. `best` is its middle, so it
        // can be slightly too weak or too strong.
        best = (low + high) / 2;
    } while (high - low >= 0.01f);
    return best;
}

float BestPowerMarker(double bestPower, int scale) {
    // Runs from -142 to 82. A power of 0.3 at scale 2 gives 0.6 * 224 - 142 = -7.6; anything
    // beyond the gauge stays at its top.
    return static_cast<float>(std::clamp(bestPower * scale, 0.0, 1.0)) * 224 - 142;
}

MiniMapReach GetMiniMapReach(const GolfBallistics::MapInfo& map, ConfPvpClubEnum club, int star) {
    constexpr double kLength = 170;
    GolfBallistics ball;
    const auto meters = [&, speed = ClubSpeed(club, star)](double power) {
        return ball.GetHitDistance(static_cast<int>(club), speed * power);
    };
    // Units per metre. The picture's scale is per pixel, hence the division by `pixelPerMeter`
    // below.
    const double unit = kLength / meters(1);
    MiniMapReach reach{static_cast<float>(unit / map.pixelPerMeter)};
    for (std::size_t i = 0; i < 4; ++i) {
        // Each mark is simulated on its own, as distance need not be proportional to power.
        reach.marks[i] = static_cast<float>(meters(static_cast<double>(i + 1) / 4) * unit);
    }
    return reach;
}

double GetMiniMapTurn(const GolfBallistics::MapInfo& map, const Lie& lie) {
    // A bearing of 120 gives 210, which becomes -150.
    const double turn = BearingToHole(map, lie) + 90;  // on the picture forward is to the right
    return turn > 180 ? turn - 360 : turn;
}

GreenSlope GetGreenSlope(const GolfBallistics::MapInfo& map, const Lie& lie) {
    GolfBallistics ball;
    ball.InitGround(map);
    const Vector2Double place = PlaceOf(map, lie), way = map.holePos - place;
    const auto& ground = ball.GetGroundInfo(place.x, place.y);
    // A negative rate means that the ground falls against `slopeDir`. The direction is reversed
    // here, and the rate is returned without its sign.
    const Vector2Double down = ground.slopeRate < 0 ? Vector2Double::zero - ground.slopeDir : ground.slopeDir;
    const double angle = (Angles::ArcTan2(down.y, down.x) - Angles::ArcTan2(way.y, way.x)) * 180 / Angles::kPi;
    // The difference of two directions can exceed half a turn: 170 - (-170) = 340 becomes -20.
    return {std::abs(ground.slopeRate), angle < -180 ? angle + 360 : angle >= 180 ? angle - 360 : angle};
}

// GetBestSpeedEnd already reads the map, the lie and `maxTotalSpeed_`, so these members must stay
// declared before `speedEnd_`. The map is kept by reference and must outlive this object.
PuttAim::PuttAim(const GolfBallistics::MapInfo& map, const Lie& lie, int star, const PuttSight& sight)
    : map_(map),
      lie_(lie),
      star_(star),
      stroke_(map),
      maxTotalSpeed_(ClubSpeed(ConfPvpClubEnum::PUTTER, star)),
      speedEnd_(GetBestSpeedEnd(sight)) {
    constexpr double kHoleSize = 125;  // units
    const double meters = MetersToHole(map, lie), hole = 2 * map.holeRadius / kHoleSize;
    // A hole 10 metres away gets 600 / 10 = 60 units per metre. For a near hole the scale is fixed
    // instead, so that its picture has exactly half its size.
    renderLineScale_ = meters > sight.nearest ? sight.length / meters : 0.5 / hole;
    holeY_ = static_cast<float>(meters * renderLineScale_);
    holeScale_ = static_cast<float>(std::clamp(renderLineScale_ * hole, 0.5, 1.0));
}

double PuttAim::GetBestSpeedEnd(const PuttSight& sight) const {
    const Vector2Double from = PlaceOf(map_, lie_);
    const double meters = MetersToHole(map_, lie_), bearing = BearingToHole(map_, lie_);
    GolfBallistics ball;
    ball.InitGround(map_);
    ball.rollingStep = sight.rollingStep;
    // If even the upper limit falls short, the search ends just below that limit; there is no
    // special value for failure.
    double low = sight.slowest, high = sight.fastest > 0 ? sight.fastest : 2 * maxTotalSpeed_;
    while (high - low >= 0.1) {
        const double speed = (low + high) / 2;
        ball.SimulatePutter(from.x, from.y, speed, bearing);
        const auto& way = ball.rollingResults;
        const bool far = ball.resultState == 1 ||
                         (!way.empty() && Vector2Double::Distance(from, {way.back().x, way.back().y}) > meters);
        (far ? high : low) = speed;
    }
    // If 6 m/s reaches the hole, a full pull means 9 m/s, and two thirds of a pull are enough.
    return (low + high) / 2 + kFullPull;
}

const StrokeEnd& PuttAim::Aim(double pull, double offset) {
    // `speedEnd_` can exceed what the putter can do. With 12 m/s against 10, any pull beyond 0.83
    // gives full power.
    const double power = std::clamp(speedEnd_ * pull / maxTotalSpeed_, 0.0, 1.0);
    sent_ = {RoundToInt(power * 100 * 1'000'000), SentAngle(map_, lie_, offset)};
    return stroke_.Play(lie_, sent_.With(ConfPvpClubEnum::PUTTER, star_), {}, 0);
}

Vec2 PuttAim::OnScreen(Vector2Double place) const {
    const Vector2Double from = PlaceOf(map_, lie_), way = place - from;
    // `right` is `up` turned clockwise by 90 degrees; the dot products measure the way along both.
    const Vector2Double up = Vector2Double::Normalize(map_.holePos - from), right{up.y, -up.x};
    return {static_cast<float>(Vector2Double::Dot(way, right) * renderLineScale_),
            static_cast<float>(Vector2Double::Dot(way, up) * renderLineScale_)};
}

std::vector<Vec2> PuttAim::Line() const { return OnScreen(stroke_.Ball().rollingResults); }

std::vector<Vec2> PuttAim::BallWay() const {
    const GolfBallistics& ball = stroke_.Ball();
    return OnScreen(ball.rollingResults2.empty() ? ball.rollingResults : ball.rollingResults2);
}

std::vector<Vec2> PuttAim::OnScreen(const std::vector<GolfBallistics::State>& states) const {
    std::vector<Vec2> line;
    for (const auto& state : SamplePoints(states)) line.push_back(OnScreen({state.x, state.y}));
    return line;
}
