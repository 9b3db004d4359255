#include "league/console/HoleTrial.h"

#include <algorithm>
#include <cmath>

#include "data/conf/ConfPvpMatches.h"
#include "data/conf/ConfigManger.h"
#include "league/ball/HoleRules.h"

using Ground = ConfPvpGroundTypeEnum;

namespace {
constexpr int kBestStar = 10, kBirdieStar = 5;
constexpr double kOtherAim = 5, kOtherPower = 0.1;  // differences that make another line: degrees, part of full power

struct Round {
    int strokes;
    bool in, greenHit, target;
};

Round PlayRound(const GolfBallistics::MapInfo& map, const HoleCard& hole, const GolferCard& card, const Wind& wind,
                std::uint64_t seed) {
    const std::uint64_t own = seed * 1000 + static_cast<std::uint64_t>(card.skill);
    AutoGolfer golfer(map, card, own);
    HolePlay play(map, hole, wind, own + 1);
    bool green = false;
    while (play.Play(golfer)) {
        const Ground ground = play.Ends().back().ground;
        green |= play.Strokes() <= hole.par - 2 && (ground == Ground::GREEN || ground == Ground::HOLE);
    }
    std::vector<Ground> ends;
    for (const Lie& end : play.Ends()) ends.push_back(end.ground);
    return {play.Strokes(), play.In(), green, !hole.pass.empty() && MeetsTarget(hole.pass, hole.par, ends)};
}

// All golfers of a round, who share its `seed`, get the same weather.
Round PlayRound(const GolfBallistics::MapInfo& map, const HoleCard& hole, int skill, int star, std::uint64_t seed) {
    RandomSource weather(seed);
    return PlayRound(map, hole, {.skill = skill, .star = star, .gaugeTime = hole.gaugeTime}, AnyWind(weather), seed);
}

// Whether the hole belongs to the highest level of head-to-head matches.
bool IsPlayedByTheBest(const HoleCard& hole) {
    const auto& courses = ConfTable<ConfPvpMatch1vs1>().GetList().back().RandCourses.Array;
    return std::any_of(courses.begin(), courses.end(),
                       [&](int course) { return ConfTable<ConfPvpCourseMap>().Need({course, 1}).MapId == hole.map; });
}

bool OpenAnotherLine(const GolfBallistics::MapInfo& map, const HoleCard& hole) {
    const auto plan = [&](int star) {
        return AutoGolfer(map, {.skill = 90, .star = star, .gaugeTime = hole.gaugeTime}, 1).Plan(TeeOf(map), {});
    };
    const Swing own = plan(hole.star), best = plan(kBestStar);
    return std::abs(own.bearing - best.bearing) >= kOtherAim || std::abs(own.power - best.power) >= kOtherPower;
}
}  // namespace

std::vector<BalanceValue> TryHole(const GolfBallistics::MapInfo& map, const HoleCard& hole, int rounds) {
    std::vector<BalanceValue> values;
    const auto add = [&](int skill, const char* measure, double value) {
        values.push_back({"hole", skill, measure, value});
    };
    const bool best = IsPlayedByTheBest(hole);
    for (int i = 0; i < rounds; ++i) {
        const auto seed = static_cast<std::uint64_t>(i);
        const Round poor = PlayRound(map, hole, 10, hole.star, seed), fair = PlayRound(map, hole, 50, hole.star, seed);
        const Round good = PlayRound(map, hole, 90, hole.star, seed);
        add(10, "lost", !poor.in);
        add(50, "toPar", fair.strokes - hole.par);
        add(50, "greens", fair.greenHit);
        add(90, "fewer", fair.strokes - good.strokes);
        if (!hole.pass.empty()) add(30, "target", PlayRound(map, hole, 30, hole.star, seed).target);
        const auto addTie = [&](int skill, int star) {
            const Round one = PlayRound(map, hole, skill, star, seed),
                        other = PlayRound(map, hole, skill + 1, star, seed);
            add(skill, "ties", one.strokes == other.strokes);
        };
        if (!map.extraTeePos) continue;  // not a head-to-head hole
        addTie(50, hole.star);
        if (best) addTie(90, kBestStar);
    }
    if (hole.par > 3) add(90, "otherLine", OpenAnotherLine(map, hole));
    return values;
}

std::vector<BalanceValue> TryStage(const GolfBallistics::MapInfo& map, const ConfPvpBirdieCourseMap& stage,
                                   int rounds) {
    const auto own = CreateBirdieOverriddenMapInfo(map, stage);
    const HoleCard hole{stage.MapId, stage.Par, stage.Yard, stage.ClubControlMoveTime, kBirdieStar};
    const GolferCard card{.skill = 50, .star = kBirdieStar, .ball = stage.RecommendBall, .gaugeTime = hole.gaugeTime};
    const Wind wind{static_cast<double>(stage.WindSpeed), static_cast<double>(stage.WindAngle)};
    std::vector<BalanceValue> values;
    for (int i = 0; i < rounds; ++i) {
        const Round round = PlayRound(own, hole, card, wind, static_cast<std::uint64_t>(i));
        values.push_back({"birdie", stage.Hole, "passes", round.in && round.strokes < hole.par ? 1.0 : 0.0});
    }
    return values;
}
