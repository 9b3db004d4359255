/*
 * Turns a swing into a stroke on a map and describes how it ended. Play derives speed, aim error
 * and spin from the tables of clubs and balls and runs the simulation; FillResult then decides
 * whether the ball dropped, where it rests and which points show its path. Both work on one result
 * object, so the next call of Play overwrites what the last one returned. Between strokes a
 * position is kept as a lie in whole numbers, and is turned back into metres for the simulation.
 */
#include "league/ball/Stroke.h"

#include <algorithm>
#include <set>

#include "core/Angles.h"
#include "core/Numbers.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfigManger.h"
#include "league/ball/Yards.h"

using Ground = ConfPvpGroundTypeEnum;

namespace {
constexpr double kRollingStepMeters = 0.05f;
constexpr double kTeeRadiusYards = 10;  // as far as the grass around a tee is mown
constexpr int kPathPoints = 10;         // without the last point, where the ball rests
constexpr double Square(double x) { return x * x; }

const ConfPvpClubAttribute& AttributesOf(ConfPvpClubEnum club, int star) {
    // These keys are unique only while stars stay below 100: club 3 with star 2 has key 302.
    return ConfTable<ConfPvpClubAttribute>().GetOrThrow(static_cast<int>(club) * 100 + star);
}

double CombineClubAndBall(double club, double ball) {
    return club * ConfPvpConst::ATTR_CLUB_RATE + ball * ConfPvpConst::ATTR_BALL_RATE;
}

double MaxAimErrorDegrees(const ConfPvpClub& club, double power, double accuracy) {
    const auto& extraDegreesByPower = ConfPvpConst::OVER_STRENGTH_OFF_CENTER_DEG;
    // Power of exactly 1.05 still gets the smaller extra, and exactly 1 gets none. Below, an
    // accuracy of 0.75 leaves a quarter of the error.
    const double extraDegrees = power > 1.05 ? extraDegreesByPower[1] : power > 1 ? extraDegreesByPower[0] : 0;
    return (club.OffCenterDeg + extraDegrees) * (1 - std::clamp(accuracy, 0.0, 1.0));
}
}  // namespace

Lie LieAt(const MapInfo& map, Vector2Double position, Ground ground) {
    // A lie holds thousandths of a pixel. At 4 pixels per metre, 12.5 m becomes 50000. Because of
    // the rounding, PositionOf returns almost the same place, not exactly the same.
    const double scale = 1000 * map.pixelPerMeter;
    return {RoundToInt(position.x * scale), RoundToInt(position.y * scale), ground};
}

Lie TeeOf(const MapInfo& map) { return LieAt(map, map.teePos, Ground::TEE_BOX); }
Lie PlayoffTeeOf(const MapInfo& map) { return LieAt(map, map.extraTeePos.value_or(map.teePos), Ground::TEE_BOX); }

Vector2Double PositionOf(const MapInfo& map, const Lie& lie) {
    return {lie.x / 1000.0 / map.pixelPerMeter, lie.y / 1000.0 / map.pixelPerMeter};
}

double MetersToHole(const MapInfo& map, const Lie& lie) {
    return Vector2Double::Distance(PositionOf(map, lie), map.holePos);
}

double BearingToHole(const MapInfo& map, const Lie& lie) {
    const Vector2Double toHole = map.holePos - PositionOf(map, lie);
    // With x as the first argument the angle runs clockwise from forward: a hole 3 m to the right
    // and 3 m ahead is at 45 degrees.
    return Angles::ArcTan2(toHole.x, toHole.y) * 180 / Angles::kPi;
}

Lie LieForNextStroke(const Lie& start, const Lie& end) {
    return end.ground == Ground::WATER || end.ground == Ground::OUT_OF_BOUNDS ? start : end;
}

const std::vector<ClubRule>& ClubRules() {
    static const std::vector<ClubRule> rules{
        {Ground::TEE_BOX, ConfPvpClubEnum::I5, 200, ConfPvpClubEnum::W1},
        {Ground::FAIRWAY, ConfPvpClubEnum::I9, 100, ConfPvpClubEnum::I5},
        {Ground::LONG_GRASS, ConfPvpClubEnum::PW},
        {Ground::SAND, ConfPvpClubEnum::SW},
        {Ground::GREEN, ConfPvpClubEnum::PUTTER},
    };
    return rules;
}

ConfPvpClubEnum GetBestClub(const MapInfo& map, const Lie& lie, bool isPlayoff) {
    if (isPlayoff) return ConfPvpClubEnum::W1;
    const auto rule = std::ranges::find(ClubRules(), lie.ground, &ClubRule::ground);
    if (rule == ClubRules().end()) return ConfPvpClubEnum::I5;  // never played: balls don't stay on other grounds
    // At exactly `maxYards` the club for short distances still applies: 100 yards on the fairway
    // take I9, 101 take I5.
    return rule->farClub && MetersToYards(MetersToHole(map, lie)) > rule->maxYards ? *rule->farClub : rule->club;
}

const std::vector<ConfPvpClubEnum>& PlayableClubs() {
    static const auto clubs = [] {
        std::set<ConfPvpClubEnum> found;
        for (const ClubRule& rule : ClubRules()) found.insert({rule.club, rule.farClub.value_or(rule.club)});
        return std::vector(found.begin(), found.end());
    }();
    return clubs;
}

double FullPowerBallSpeed(ConfPvpClubEnum club, int star, int ball) {
    return CombineClubAndBall(AttributesOf(club, star).Strength, ConfTable<ConfPvpBall>().GetOrThrow(ball).Strength) *
           ConfPvpConst::ATTR_STRENGTH_TO_SPEED;
}

float PowerGaugeSeconds(int moveTime, ConfPvpClubEnum club, int star) {
    return std::min(1.0f, static_cast<float>(moveTime + AttributesOf(club, star).ClubControlMoveTimeDelta) / 1000);
}

Swing SentSwing::ToSwing(ConfPvpClubEnum club, int star, int ball) const {
    // Strength comes in millionths of a percent, so 105,000,000 is a power of 1.05. The angle
    // comes in millionths of a degree.
    constexpr double kMillion = 1'000'000;
    return {.club = club,
            .star = star,
            .ball = club == ConfPvpClubEnum::PUTTER ? ConfPvpConst::NORMAL_BALL_ID : ball,
            .power = strength / (100 * kMillion),
            .bearing = angle / kMillion};
}

Stroke::Stroke(const MapInfo& map) : map_(map) {
    // The simulation keeps a pointer to this argument, so the caller's map must outlive the
    // stroke.
    ball_.InitGround(map);
    ball_.rollingStep = kRollingStepMeters;
    result_.path.reserve(kPathPoints + 1);
}

const StrokeResult& Stroke::Play(const Lie& lie, const Swing& swing, const Wind& wind, double deviation) {
    const auto& club = ConfTable<ConfPvpClub>().GetOrThrow(swing.club);
    const auto& attributes = AttributesOf(swing.club, swing.star);
    const auto& ball = ConfTable<ConfPvpBall>().GetOrThrow(swing.ball);
    start_ = PositionOf(map_, lie);

    result_.speed = FullPowerBallSpeed(swing.club, swing.star, swing.ball) * swing.power;
    result_.bearing = swing.bearing;
    result_.spinRpm = 0;
    // Errors and wind don't affect putts, so the ball rolls as in the preview.
    if (swing.club == ConfPvpClubEnum::PUTTER) {
        return FillResult(ball_.SimulatePutter(start_.x, start_.y, result_.speed, swing.bearing), ball_.rollingResults);
    }
    // A deviation of 1 adds the whole error, and -1 the same amount to the left. The ball's
    // accuracy is divided by 100 to bring it to the club's scale.
    result_.bearing += deviation * MaxAimErrorDegrees(club, swing.power,
                                                      CombineClubAndBall(attributes.Accuracy, ball.Accuracy / 100.0));
    result_.spinRpm =
        club.BackSpin + CombineClubAndBall(attributes.Spin, ball.Spin) * ConfPvpConst::ATTR_SPIN_TO_BACK_SPIN;
    // The spin axis is not tilted, so the spin is pure backspin. A wind resistance of 30 leaves
    // 70% of the wind.
    return FillResult(ball_.SimulateHit(start_.x, start_.y, result_.speed, club.HeadDeg, result_.bearing,
                                        result_.spinRpm, 0, wind.speed * (1 - ball.WindResist / 100.0), wind.bearing),
                      ball_.flyingResults);
}

// `last`: the simulation's last state, or the state at the hole when the ball has reached it. `pathStates`: the states
// from which the points of the path are taken.
const StrokeResult& Stroke::FillResult(GolfBallistics::State last,
                                       const std::vector<GolfBallistics::State>& pathStates) {
    // A flight always records its start, so an empty one means a putt.
    const bool isPutt = ball_.flyingResults.empty(), reachedHole = ball_.resultState == 1;
    const bool isHoledOut =
        reachedHole && Square(last.vx) + Square(last.vy) <= Square(ConfPvpConst::PUTTER_IN_HOLE_MAX_SPEED);
    // The simulation returned the state at the hole, but this ball is too fast to drop, so the end
    // of the continued roll replaces it. If no step was recorded, the state at the hole stands.
    if (reachedHole && !isHoledOut && !ball_.rollingResults.empty()) last = ball_.rollingResults.back();
    result_.isPuttTooFast = isPutt && reachedHole && !isHoledOut;
    result_.restPosition = isHoledOut ? map_.holePos : Vector2Double{last.x, last.y};
    result_.lie = LieAt(map_, result_.restPosition, isHoledOut ? Ground::HOLE : GroundAt(result_.restPosition));
    result_.duration = last.t;

    result_.apex = {start_.x, start_.y, 0};
    for (const auto& state : ball_.flyingResults) {
        if (state.z > result_.apex.z) result_.apex = {state.x, state.y, state.z};
    }
    result_.touchdown = isPutt ? start_ : Vector2Double{ball_.flyingResults.back().x, ball_.flyingResults.back().y};

    result_.path.clear();
    // A putt that drops has states beyond the hole. Those later than `last` are left out, or the
    // path would overshoot.
    const auto stateCount =
        std::find_if(pathStates.begin(), pathStates.end(), [&](const auto& state) { return state.t > last.t; }) -
        pathStates.begin();
    const auto pointCount = std::min<std::ptrdiff_t>(kPathPoints, stateCount);
    // Spreads the points evenly and includes the first and last state: 100 states give the indexes
    // 0, 11, 22 and so on up to 99. With a single state the divisor is 1 instead of 0.
    for (std::ptrdiff_t i = 0; i < pointCount; ++i) {
        const auto& state =
            pathStates[static_cast<std::size_t>(i * (stateCount - 1) / std::max<std::ptrdiff_t>(pointCount - 1, 1))];
        result_.path.push_back({state.x, state.y, state.z});
    }
    result_.path.push_back({result_.restPosition.x, result_.restPosition.y, 0});
    return result_;
}

Ground Stroke::GroundAt(const Vector2Double& position) const {
    const Vector2Double pixels{position.x * map_.pixelPerMeter, position.y * map_.pixelPerMeter};
    const bool isOnPicture =
        pixels.x >= 0 && pixels.x <= MapInfo::kPixelsX && pixels.y >= 0 && pixels.y <= MapInfo::kPixelsY;
    // The simulation lets a ball roll on over flat grass where it finds no ground, but a ball that
    // rests there, or off the picture, is out of bounds.
    const GroundInfo* const ground = isOnPicture ? ball_.FindGround(position.x, position.y) : nullptr;
    if (!ground) return Ground::OUT_OF_BOUNDS;
    // A ball that was hardly touched is still on the tee, so the driver may have another go at it.
    const bool isOnTee = Vector2Double::Distance(position, map_.teePos) < YardsToMeters(kTeeRadiusYards);
    // Only long grass turns into the tee; sand within this distance stays sand.
    return isOnTee && ground->type == Ground::LONG_GRASS ? Ground::TEE_BOX : ground->type;
}
