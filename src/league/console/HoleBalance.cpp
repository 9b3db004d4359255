#include "league/console/HoleBalance.h"

#include <algorithm>
#include <cmath>

#include "data/conf/ConfPvpEnums.h"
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
    bool isHoledOut, greenHit, isTargetMet;
};

Round PlayRound(const MapInfo& map, const HoleData& hole, const GolferSettings& settings, const Wind& wind,
                std::uint64_t seed) {
    const std::uint64_t golferSeed = seed * 1000 + static_cast<std::uint64_t>(settings.skill);
    AutoGolfer golfer(map, settings, golferSeed);
    HolePlay play(map, hole, wind, golferSeed + 1);
    bool isGreenHit = false;
    while (play.PlayStroke(golfer)) {
        const Ground ground = play.LiesAfterStrokes().back().ground;
        isGreenHit |= play.StrokeCount() <= hole.par - 2 && (ground == Ground::GREEN || ground == Ground::HOLE);
    }
    std::vector<Ground> endGrounds;
    for (const Lie& end : play.LiesAfterStrokes()) endGrounds.push_back(end.ground);
    return {play.StrokeCount(), play.IsHoledOut(), isGreenHit,
            !hole.target.empty() && MeetsConquestTarget(hole.target, hole.par, endGrounds)};
}

// Golfers who play with the same `seed` get the same weather.
Round PlayRound(const MapInfo& map, const HoleData& hole, int skill, int star, std::uint64_t seed) {
    RandomSource random(seed);
    const Wind wind = hole.wind ? *hole.wind : RandomWind(random);
    return PlayRound(map, hole, {.skill = skill, .star = star, .gaugeTime = hole.gaugeTime}, wind, seed);
}

// Whether the hole belongs to the highest level of head-to-head matches.
bool IsOnHighestLevel(const HoleData& hole) {
    const auto& courses = ConfTable<ConfPvpMatch1vs1>().GetList().back().RandCourses.Array;
    return std::any_of(courses.begin(), courses.end(), [&](int course) {
        return ConfTable<ConfPvpCourseMap>().GetOrThrow({course, 1}).MapId == hole.map;
    });
}

bool CanBestClubsChangeTeeShot(const MapInfo& map, const HoleData& hole) {
    const auto planTeeShot = [&](int star) {
        return AutoGolfer(map, {.skill = 90, .star = star, .gaugeTime = hole.gaugeTime}, 1).PlanSwing(TeeOf(map), {});
    };
    const Swing typicalSwing = planTeeShot(hole.star), bestClubSwing = planTeeShot(kMaxClubStar);
    return std::abs(typicalSwing.bearing - bestClubSwing.bearing) >= kMinAimDifferenceDegrees ||
           std::abs(typicalSwing.power - bestClubSwing.power) >= kMinPowerDifference;
}
}  // namespace

std::vector<BalanceValue> MeasureHoleBalance(const MapInfo& map, const HoleData& hole, int rounds) {
    std::vector<BalanceValue> values;
    const auto add = [&](int skill, const char* measure, double value) {
        values.push_back({"hole", skill, measure, value});
    };
    const bool isHighestLevel = IsOnHighestLevel(hole);
    for (int i = 0; i < rounds; ++i) {
        const auto seed = static_cast<std::uint64_t>(i);
        const Round poor = PlayRound(map, hole, 10, hole.star, seed), fair = PlayRound(map, hole, 50, hole.star, seed);
        const Round good = PlayRound(map, hole, 90, hole.star, seed);
        add(10, "lost", !poor.isHoledOut);
        add(50, "toPar", fair.strokes - hole.par);
        add(50, "greens", fair.greenHit);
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
    const auto stageMap = CreateBirdieOverriddenMapInfo(map, stage);
    const HoleData hole{stage.MapId, stage.Par, stage.Yard, stage.ClubControlMoveTime, kBirdieClubStar};
    const GolferSettings settings{
        .skill = 50, .star = kBirdieClubStar, .ball = stage.RecommendBall, .gaugeTime = hole.gaugeTime};
    const Wind wind{static_cast<double>(stage.WindSpeed), static_cast<double>(stage.WindAngle)};
    std::vector<BalanceValue> values;
    for (int i = 0; i < rounds; ++i) {
        const Round round = PlayRound(stageMap, hole, settings, wind, static_cast<std::uint64_t>(i));
        values.push_back({"birdie", stage.Hole, "passes", round.isHoledOut && round.strokes < hole.par ? 1.0 : 0.0});
    }
    return values;
}
