#include "league/ball/Stroke.h"

#include <algorithm>
#include <set>

#include "core/Angles.h"
#include "core/Numbers.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfigManger.h"
#include "league/ball/Yards.h"

using Ground = ConfPvpGroundTypeEnum;

namespace {
constexpr double kRollingStep = 0.05f;
constexpr int kPathPoints = 10;  // without the last point, where the ball rests
constexpr int kMaxHoleYards = 1000;
constexpr double Square(double x) { return x * x; }

const ConfPvpClubAttribute& AttributesOf(ConfPvpClubEnum club, int star) {
    return ConfTable<ConfPvpClubAttribute>().Need(static_cast<int>(club) * 100 + star);
}

double CombineAttributes(double club, double ball) {
    return club * ConfPvpConst::ATTR_CLUB_RATE + ball * ConfPvpConst::ATTR_BALL_RATE;
}

ConfPvpClubEnum ClubFor(Ground ground, double yards) {
    switch (ground) {
        case Ground::TEE_BOX: return yards > 200 ? ConfPvpClubEnum::W1 : ConfPvpClubEnum::I5;
        case Ground::LONG_GRASS: return ConfPvpClubEnum::PW;
        case Ground::FAIRWAY: return yards > 100 ? ConfPvpClubEnum::I5 : ConfPvpClubEnum::I9;
        case Ground::GREEN: return ConfPvpClubEnum::PUTTER;
        case Ground::SAND: return ConfPvpClubEnum::SW;
        default: return ConfPvpClubEnum::I5;
    }
}

double AimError(const ConfPvpClub& club, double power, double accuracy) {
    const auto& over = ConfPvpConst::OVER_STRENGTH_OFF_CENTER_DEG;
    const double more = power > 1.05 ? over[1] : power > 1 ? over[0] : 0;
    return (club.OffCenterDeg + more) * (1 - std::clamp(accuracy, 0.0, 1.0));
}
}  // namespace

Lie LieAt(const GolfBallistics::MapInfo& map, Vector2Double place, Ground ground) {
    const double scale = 1000 * map.pixelPerMeter;
    return {RoundToInt(place.x * scale), RoundToInt(place.y * scale), ground};
}

Lie TeeOf(const GolfBallistics::MapInfo& map) { return LieAt(map, map.teePos, Ground::TEE_BOX); }
Lie PlayoffTeeOf(const GolfBallistics::MapInfo& map) {
    return LieAt(map, map.extraTeePos.value_or(map.teePos), Ground::TEE_BOX);
}

Vector2Double PositionOf(const GolfBallistics::MapInfo& map, const Lie& lie) {
    return {lie.x / 1000.0 / map.pixelPerMeter, lie.y / 1000.0 / map.pixelPerMeter};
}

double MetersToHole(const GolfBallistics::MapInfo& map, const Lie& lie) {
    return Vector2Double::Distance(PositionOf(map, lie), map.holePos);
}

double BearingToHole(const GolfBallistics::MapInfo& map, const Lie& lie) {
    const Vector2Double way = map.holePos - PositionOf(map, lie);
    return Angles::ArcTan2(way.x, way.y) * 180 / Angles::kPi;
}

Lie LieForNextStroke(const Lie& start, const Lie& end) {
    return end.ground == Ground::WATER || end.ground == Ground::OUT_OF_BOUNDS ? start : end;
}

ConfPvpClubEnum GetBestClub(const GolfBallistics::MapInfo& map, const Lie& lie, bool isExtraGame) {
    return isExtraGame ? ConfPvpClubEnum::W1 : ClubFor(lie.ground, MetersToYards(MetersToHole(map, lie)));
}

const std::vector<ConfPvpClubEnum>& PlayableClubs() {
    static const auto clubs = [] {
        std::set found{ConfPvpClubEnum::W1};  // the driver is used in play-offs
        for (const auto& ground : EnumList<Ground>()) {
            for (int yards = 0; yards < kMaxHoleYards; ++yards)
                found.insert(ClubFor(static_cast<Ground>(ground.value), yards));
        }
        return std::vector(found.begin(), found.end());
    }();
    return clubs;
}

double FullPowerBallSpeed(ConfPvpClubEnum club, int star, int ball) {
    return CombineAttributes(AttributesOf(club, star).Strength, ConfTable<ConfPvpBall>().Need(ball).Strength) *
           ConfPvpConst::ATTR_STRENGTH_TO_SPEED;
}

float PowerGaugeSeconds(int moveTime, ConfPvpClubEnum club, int star) {
    return std::min(1.0f, static_cast<float>(moveTime + AttributesOf(club, star).ClubControlMoveTimeDelta) / 1000);
}

Swing SentSwing::With(ConfPvpClubEnum club, int star, int ball) const {
    constexpr double kMillion = 1'000'000;
    return {.club = club,
            .star = star,
            .ball = club == ConfPvpClubEnum::PUTTER ? ConfPvpConst::NORMAL_BALL_ID : ball,
            .power = strength / (100 * kMillion),
            .bearing = angle / kMillion};
}

Stroke::Stroke(const GolfBallistics::MapInfo& map) : map_(map) {
    ball_.InitGround(map);
    ball_.rollingStep = kRollingStep;
    end_.path.reserve(kPathPoints + 1);
}

const StrokeEnd& Stroke::Play(const Lie& lie, const Swing& swing, const Wind& wind, double deviation) {
    const auto& club = ConfTable<ConfPvpClub>().Need(static_cast<int>(swing.club));
    const auto& attributes = AttributesOf(swing.club, swing.star);
    const auto& ball = ConfTable<ConfPvpBall>().Need(swing.ball);
    from_ = PositionOf(map_, lie);

    end_.speed = FullPowerBallSpeed(swing.club, swing.star, swing.ball) * swing.power;
    end_.bearing = swing.bearing;
    end_.spinRpm = 0;
    // Errors and wind don't affect putts, so the ball rolls as in the preview.
    if (swing.club == ConfPvpClubEnum::PUTTER) {
        return Finish(ball_.SimulatePutter(from_.x, from_.y, end_.speed, swing.bearing), ball_.rollingResults);
    }
    end_.bearing +=
        deviation * AimError(club, swing.power, CombineAttributes(attributes.Accuracy, ball.Accuracy / 100.0));
    end_.spinRpm = club.BackSpin + CombineAttributes(attributes.Spin, ball.Spin) * ConfPvpConst::ATTR_SPIN_TO_BACK_SPIN;
    return Finish(ball_.SimulateHit(from_.x, from_.y, end_.speed, club.HeadDeg, end_.bearing, end_.spinRpm, 0,
                                    wind.speed * (1 - ball.WindResist / 100.0), wind.bearing),
                  ball_.flyingResults);
}

// `last`: the simulation's last state, or the state at the hole when the ball has reached it. `way`: the states from
// which the points of the path are taken.
const StrokeEnd& Stroke::Finish(GolfBallistics::State last, const std::vector<GolfBallistics::State>& way) {
    const bool putt = ball_.flyingResults.empty(), met = ball_.resultState == 1;
    const bool in = met && Square(last.vx) + Square(last.vy) <= Square(ConfPvpConst::PUTTER_IN_HOLE_MAX_SPEED);
    if (met && !in && !ball_.rollingResults.empty()) last = ball_.rollingResults.back();
    end_.tooFast = putt && met && !in;
    end_.rest = in ? map_.holePos : Vector2Double{last.x, last.y};
    end_.lie = LieAt(map_, end_.rest, in ? Ground::HOLE : GroundAt(end_.rest));
    end_.duration = last.t;

    end_.apex = {from_.x, from_.y, 0};
    for (const auto& state : ball_.flyingResults) {
        if (state.z > end_.apex.z) end_.apex = {state.x, state.y, state.z};
    }
    end_.touchdown = putt ? from_ : Vector2Double{ball_.flyingResults.back().x, ball_.flyingResults.back().y};

    end_.path.clear();
    const auto states =
        std::find_if(way.begin(), way.end(), [&](const auto& state) { return state.t > last.t; }) - way.begin();
    const auto points = std::min<std::ptrdiff_t>(kPathPoints, states);
    for (std::ptrdiff_t i = 0; i < points; ++i) {
        const auto& state = way[static_cast<std::size_t>(i * (states - 1) / std::max<std::ptrdiff_t>(points - 1, 1))];
        end_.path.push_back({state.x, state.y, state.z});
    }
    end_.path.push_back({end_.rest.x, end_.rest.y, 0});
    return end_;
}

Ground Stroke::GroundAt(const Vector2Double& place) const {
    const Vector2Double pixels{place.x * map_.pixelPerMeter, place.y * map_.pixelPerMeter};
    const bool seen = pixels.x >= 0 && pixels.x <= GolfBallistics::MapInfo::kPixelsX && pixels.y >= 0 &&
                      pixels.y <= GolfBallistics::MapInfo::kPixelsY;
    const GolfBallistics::GroundInfo* const ground = seen ? ball_.FindGround(place.x, place.y) : nullptr;
    return ground ? ground->type : Ground::OUT_OF_BOUNDS;
}
