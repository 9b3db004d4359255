/*
 * Plays a hole many times with computer golfers of different strength and turns what happens into
 * BalanceValue entries. Both public functions end up in the first PlayRound, which lets an
 * AutoGolfer and a HolePlay work through the hole and reduces the strokes to a Round. The index of
 * the round serves as the seed, so the golfers compared within one round meet the same wind.
 */
#include "league/console/HoleTrial.h"

#include <algorithm>
#include <cmath>

#include "data/conf/ConfPvpMatches.h"
#include "data/conf/ConfigManger.h"
#include "league/ball/HoleRules.h"

using Ground = ConfPvpGroundTypeEnum;

namespace {
constexpr int kMaxClubStar = 10, kBirdieClubStar = 5;
// If the best clubs change the aim or the power of the tee shot by at least this much, they open another way to play
// the hole. Power 1 is full power.
constexpr double kMinAimDifferenceDegrees = 5, kMinPowerDifference = 0.1;

struct Round {
    int strokes;
    bool in, greenHit, target;
};

Round PlayRound(const GolfBallistics::MapInfo& map, const HoleData& hole, const GolferSettings& card, const Wind& wind,
                std::uint64_t seed) {
    // Seed 2 and skill 50 give 2050 for the golfer and 2051 for the play. Without the skill in it,
    // golfers of different skill would draw the same random numbers in a shared round.
    const std::uint64_t own = seed * 1000 + static_cast<std::uint64_t>(card.skill);
    AutoGolfer golfer(map, card, own);
    HolePlay play(map, hole, wind, own + 1);
    bool green = false;
    while (play.Play(golfer)) {
        const Ground ground = play.Ends().back().ground;
        // On a par 4 the green must be reached within 2 strokes. A holed ball counts as well, and
        // leaving the green later doesn't undo the hit.
        green |= play.Strokes() <= hole.par - 2 && (ground == Ground::GREEN || ground == Ground::HOLE);
    }
    std::vector<Ground> ends;
    for (const Lie& end : play.Ends()) ends.push_back(end.ground);
    return {play.Strokes(), play.In(), green, !hole.target.empty() && MeetsTarget(hole.target, hole.par, ends)};
}

// Golfers who play with the same `seed` get the same weather.
Round PlayRound(const GolfBallistics::MapInfo& map, const HoleData& hole, int skill, int star, std::uint64_t seed) {
    RandomSource weather(seed);
    return PlayRound(map, hole, {.skill = skill, .star = star, .gaugeTime = hole.gaugeTime}, RandomWind(weather), seed);
}

// Whether the hole belongs to the highest level of head-to-head matches.
bool IsOnHighestLevel(const HoleData& hole) {
    // The last entry of the match table is taken as the highest level, so the order of the table
    // matters here.
    const auto& courses = ConfTable<ConfPvpMatch1vs1>().GetList().back().RandCourses.Array;
    return std::any_of(courses.begin(), courses.end(),
                       [&](int course) { return ConfTable<ConfPvpCourseMap>().Need({course, 1}).MapId == hole.map; });
}

bool HasOtherLineForBestClubs(const GolfBallistics::MapInfo& map, const HoleData& hole) {
    // Both plans use skill 90 and seed 1, so the star of the clubs is the one setting that
    // differs.
    const auto plan = [&](int star) {
        return AutoGolfer(map, {.skill = 90, .star = star, .gaugeTime = hole.gaugeTime}, 1).Plan(TeeOf(map), {});
    };
    const Swing own = plan(hole.star), best = plan(kMaxClubStar);
    return std::abs(own.bearing - best.bearing) >= kMinAimDifferenceDegrees ||
           std::abs(own.power - best.power) >= kMinPowerDifference;
}
}  // namespace

std::vector<BalanceValue> MeasureHoleBalance(const GolfBallistics::MapInfo& map, const HoleData& hole, int rounds) {
    std::vector<BalanceValue> values;
    const auto add = [&](int skill, const char* measure, double value) {
        values.push_back({"hole", skill, measure, value});
    };
    const bool best = IsOnHighestLevel(hole);
    for (int i = 0; i < rounds; ++i) {
        const auto seed = static_cast<std::uint64_t>(i);
        const Round poor = PlayRound(map, hole, 10, hole.star, seed), fair = PlayRound(map, hole, 50, hole.star, seed);
        const Round good = PlayRound(map, hole, 90, hole.star, seed);
        add(10, "lost", !poor.in);
        add(50, "toPar", fair.strokes - hole.par);
        add(50, "greens", fair.greenHit);
        add(90, "fewer", fair.strokes - good.strokes);
        if (!hole.target.empty()) add(30, "target", PlayRound(map, hole, 30, hole.star, seed).target);
        const auto addTie = [&](int skill, int star) {
            // The second golfer is one point better because the skill goes into the seed: with
            // equal skill, both rounds would start from identical settings and seeds and say
            // nothing about ties.
            const Round one = PlayRound(map, hole, skill, star, seed),
                        other = PlayRound(map, hole, skill + 1, star, seed);
            add(skill, "ties", one.strokes == other.strokes);
        };
        if (!map.extraTeePos) continue;  // only holes of head-to-head matches have a second tee
        addTie(50, hole.star);
        if (best) addTie(90, kMaxClubStar);
    }
    // The plans don't depend on the round, so one comparison after the loop is enough.
    if (hole.par > 3) add(90, "otherLine", HasOtherLineForBestClubs(map, hole));
    return values;
}

std::vector<BalanceValue> MeasureBirdieStageBalance(const GolfBallistics::MapInfo& map,
                                                    const ConfPvpBirdieCourseMap& stage, int rounds) {
    const auto own = CreateBirdieOverriddenMapInfo(map, stage);
    const HoleData hole{stage.MapId, stage.Par, stage.Yard, stage.ClubControlMoveTime, kBirdieClubStar};
    const GolferSettings card{
        .skill = 50, .star = kBirdieClubStar, .ball = stage.RecommendBall, .gaugeTime = hole.gaugeTime};
    // The stage fixes the wind, so its rounds differ by their seed alone.
    const Wind wind{static_cast<double>(stage.WindSpeed), static_cast<double>(stage.WindAngle)};
    std::vector<BalanceValue> values;
    for (int i = 0; i < rounds; ++i) {
        const Round round = PlayRound(own, hole, card, wind, static_cast<std::uint64_t>(i));
        // A ball holed in exactly par doesn't pass: on a par 4 it takes 3 strokes or fewer.
        values.push_back({"birdie", stage.Hole, "passes", round.in && round.strokes < hole.par ? 1.0 : 0.0});
    }
    return values;
}
