/*
 * Measures how hard a hole is by simulation and finds places from which the ball cannot be brought
 * on. MeasureHoleBalance and MeasureBirdieStageBalance turn rounds of computer golfers into lists
 * of values, with the round number as the seed, so a repeated run starts from the same seeds.
 * FindDeadEnds plays no rounds but tries a grid of strokes from many lies. The helpers share no
 * state; the map, the hole and the seed are passed down to them.
 */
#include "league/console/HoleBalance.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfPvpMatches.h"
#include "data/conf/ConfigManger.h"
#include "league/ball/HoleRules.h"
#include "league/ball/Yards.h"

using Ground = ConfPvpGroundTypeEnum;

namespace {
constexpr int kMaxClubStar = 10, kBirdieClubStar = 5;
// If the best clubs change the aim or the power of the tee shot by at least this much, they open another way to play
// the hole. Power 1 is full power.
constexpr double kMinAimDifferenceDegrees = 5, kMinPowerDifference = 0.1;

struct Round {
    int strokes;
    bool isHoledOut, greenHit, isTargetMet;
};

Round PlayRound(const MapInfo& map, const HoleData& hole, const GolferSettings& settings, const Wind& wind,
                std::uint64_t seed) {
    // Mixes the skill into the seed so that golfers of different skill get different luck in the
    // same round. For seed 2 and skill 50, the golfer gets 2050 and the play 2051.
    const std::uint64_t golferSeed = seed * 1000 + static_cast<std::uint64_t>(settings.skill);
    AutoGolfer golfer(map, settings, golferSeed);
    HolePlay play(map, hole, wind, golferSeed + 1);
    bool isGreenHit = false;
    while (play.PlayStroke(golfer)) {
        const Ground ground = play.LiesAfterStrokes().back().ground;
        // Counts the green only while two strokes for putting remain within par: on a par 4,
        // stroke 1 or 2 must end there. A ball already in the hole counts too.
        isGreenHit |= play.StrokeCount() <= hole.par - 2 && (ground == Ground::GREEN || ground == Ground::HOLE);
    }
    // The target is judged by where each stroke ended, not by where the next one was played from.
    std::vector<Ground> endGrounds;
    for (const Lie& end : play.LiesAfterStrokes()) endGrounds.push_back(end.ground);
    return {play.StrokeCount(), play.IsHoledOut(), isGreenHit,
            !hole.target.empty() && MeetsConquestTarget(hole.target, hole.par, endGrounds)};
}

// Golfers who play with the same `seed` get the same weather.
Round PlayRound(const MapInfo& map, const HoleData& hole, int skill, int star, std::uint64_t seed) {
    // The wind is drawn from the plain seed, before the skill is mixed in, which keeps it equal
    // for all golfers of a round. A hole with a constant wind uses that instead.
    RandomSource random(seed);
    const Wind wind = hole.wind ? *hole.wind : RandomWind(random);
    return PlayRound(map, hole, {.skill = skill, .star = star, .gaugeTime = hole.gaugeTime}, wind, seed);
}

// Whether the hole belongs to the highest level of head-to-head matches.
bool IsOnHighestLevel(const HoleData& hole) {
    // Takes the last row of the match table as the highest level, so the order of its rows
    // matters. Only the entry with 1 as the second part of the key is compared for each course.
    const auto& courses = ConfTable<ConfPvpMatch1vs1>().GetList().back().RandCourses.Array;
    return std::any_of(courses.begin(), courses.end(), [&](int course) {
        return ConfTable<ConfPvpCourseMap>().GetOrThrow({course, 1}).MapId == hole.map;
    });
}

bool CanBestClubsChangeTeeShot(const MapInfo& map, const HoleData& hole) {
    const auto planTeeShot = [&](int star) {
        // Skill, seed and gauge time are the same for both plans, so only the stars of the clubs
        // can make them differ.
        return AutoGolfer(map, {.skill = 90, .star = star, .gaugeTime = hole.gaugeTime}, 1).PlanSwing(TeeOf(map), {});
    };
    const Swing typicalSwing = planTeeShot(hole.star), bestClubSwing = planTeeShot(kMaxClubStar);
    return std::abs(typicalSwing.bearing - bestClubSwing.bearing) >= kMinAimDifferenceDegrees ||
           std::abs(typicalSwing.power - bestClubSwing.power) >= kMinPowerDifference;
}

// Whether a stroke ends on the green or at least 20 yards nearer to the hole. If one does from each lie, the ball gets
// to the green from everywhere.
bool CanPlayOn(Stroke& stroke, const MapInfo& map, const Lie& lie, ConfPvpClubEnum club) {
    // From less than 20 yards the limit is negative, so only a stroke that reaches the green or
    // the hole can succeed.
    const double bearing = BearingToHole(map, lie), maxMetersLeft = MetersToHole(map, lie) - YardsToMeters(20);
    const Wind headwind{ConfPvpConst::RAND_MAX_WIND_SPEED, bearing + 180};
    // Tries the direct line first and then wider angles on both sides, each from the strongest
    // power down in steps of 10 percent. The first stroke that works ends the search; a dead end
    // costs the whole grid.
    for (const int aim : {0, 10, -10, 20, -20, 30, -30, 45, -45}) {
        for (int power = ConfPvpConst::MAX_STRIKE_STRENGTH_PERCENT; power > 0; power -= 10) {
            const Swing swing{.club = club, .power = power / 100.0, .bearing = bearing + aim};
            const Lie& end = stroke.Play(lie, swing, headwind, 0).lie;
            if (end.ground == Ground::GREEN || end.ground == Ground::HOLE) return true;
            // The first condition rejects strokes after which the next one would be played from
            // another lie than where the ball ended. Such a stroke gains nothing, however near it
            // came.
            if (LieForNextStroke(lie, end) == end && MetersToHole(map, end) <= maxMetersLeft) return true;
        }
    }
    return false;
}
}  // namespace

std::vector<std::string> FindDeadEnds(const MapInfo& map) {
    std::vector<std::string> places;
    Stroke stroke(map);
    const auto check = [&](const Lie& lie, bool isPlayoff = false) {
        if (CanPlayOn(stroke, map, lie, GetBestClub(map, lie, isPlayoff))) return;
        const Vector2Double fromTee = PositionOf(map, lie) - map.teePos;
        // Writes the distance along y first and the one along x second, the reverse of the usual
        // order.
        places.push_back(fmt::format("{:.0f},{:.0f}", MetersToYards(fromTee.y), MetersToYards(fromTee.x)));
    };
    check(TeeOf(map));
    if (map.extraTeePos) check(PlayoffTeeOf(map), true);
    const double step = YardsToMeters(10);
    // The grid is in meters, so the size of the map is converted from pixels. Points are measured
    // from the map's origin, not from the tee.
    for (double x = 0; x < MapInfo::kPixelsX / map.pixelPerMeter; x += step) {
        for (double y = 0; y < MapInfo::kPixelsY / map.pixelPerMeter; y += step) {
            const GroundInfo* const ground = stroke.Ball().FindGround(x, y);
            // Points without ground are skipped. The green needs no check, since reaching it is
            // what CanPlayOn looks for.
            if (ground && ground->type != Ground::WATER && ground->type != Ground::GREEN)
                check(LieAt(map, {x, y}, ground->type));
        }
    }
    return places;
}

std::vector<BalanceValue> MeasureHoleBalance(const MapInfo& map, const HoleData& hole, int rounds) {
    std::vector<BalanceValue> values;
    const auto add = [&](int skill, const char* measure, double value) {
        values.push_back({"hole", skill, measure, value});
    };
    const bool isHighestLevel = IsOnHighestLevel(hole);
    for (int i = 0; i < rounds; ++i) {
        const auto seed = static_cast<std::uint64_t>(i);
        // One seed for the three golfers means the same wind, so their strokes can be compared
        // within the round.
        const Round poor = PlayRound(map, hole, 10, hole.star, seed), fair = PlayRound(map, hole, 50, hole.star, seed);
        const Round good = PlayRound(map, hole, 90, hole.star, seed);
        add(10, "lost", !poor.isHoledOut);
        add(50, "toPar", fair.strokes - hole.par);
        add(50, "greens", fair.greenHit);
        // Positive when the better golfer needs fewer strokes: 5 against 4 gives 1. It can also be
        // negative.
        add(90, "fewer", fair.strokes - good.strokes);
        if (!hole.target.empty()) add(30, "target", PlayRound(map, hole, 30, hole.star, seed).isTargetMet);
        const auto addTie = [&](int skill, int star) {
            const Round first = PlayRound(map, hole, skill, star, seed),
                        second = PlayRound(map, hole, skill + 1, star, seed);
            add(skill, "ties", first.strokes == second.strokes);
        };
        if (!map.extraTeePos) continue;  // only holes of head-to-head matches have a second tee
        addTie(50, hole.star);
        if (isHighestLevel) addTie(90, kMaxClubStar);
    }
    if (hole.par > 3) add(90, "otherLine", CanBestClubsChangeTeeShot(map, hole));
    return values;
}

std::vector<BalanceValue> MeasureBirdieStageBalance(const MapInfo& map, const ConfPvpBirdieCourseMap& stage,
                                                    int rounds) {
    // The rounds use the map with the stage's overrides, not the plain one.
    const auto stageMap = CreateBirdieOverriddenMapInfo(map, stage);
    const HoleData hole{stage.MapId, stage.Par, stage.Yard, stage.ClubControlMoveTime, kBirdieClubStar};
    const GolferSettings settings{
        .skill = 50, .star = kBirdieClubStar, .ball = stage.RecommendBall, .gaugeTime = hole.gaugeTime};
    const Wind wind{static_cast<double>(stage.WindSpeed), static_cast<double>(stage.WindAngle)};
    std::vector<BalanceValue> values;
    for (int i = 0; i < rounds; ++i) {
        // Wind and settings are fixed for the stage, so only the seed varies between rounds.
        const Round round = PlayRound(stageMap, hole, settings, wind, static_cast<std::uint64_t>(i));
        // On a par 4, for example, the ball must be in after at most 3 strokes.
        values.push_back({"birdie", stage.Hole, "passes", round.isHoledOut && round.strokes < hole.par ? 1.0 : 0.0});
    }
    return values;
}
