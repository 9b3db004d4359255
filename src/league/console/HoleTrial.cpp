#include "league/console/HoleTrial.h"

#include <cmath>

using Ground = ConfPvpGroundTypeEnum;

namespace {
constexpr int kBestStar = 10;
constexpr double kMostWind = 6;                     // m/s
constexpr double kOtherAim = 5, kOtherPower = 0.1;  // make another line

struct Round {
    int strokes;
    bool in, greenHit;
};

Round PlayRound(const GolfBallistics::MapInfo& map, const HoleCard& hole, int skill, int star, std::uint64_t seed) {
    RandomSource weather(seed);  // the same for all golfers of a round
    const double speed = weather.Unit() * kMostWind, bearing = weather.Unit() * 360;
    const std::uint64_t own = seed * 1000 + static_cast<std::uint64_t>(skill);
    AutoGolfer golfer(map, {.skill = skill, .star = star, .gaugeTime = hole.gaugeTime}, own);
    HolePlay play(map, hole, {speed, bearing}, own + 1);
    bool green = false;
    while (play.Play(golfer)) {
        const Ground ground = play.Ends().back().ground;
        green |= play.Strokes() <= hole.par - 2 && (ground == Ground::GREEN || ground == Ground::HOLE);
    }
    return {play.Strokes(), play.In(), green};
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
    for (int i = 0; i < rounds; ++i) {
        const auto seed = static_cast<std::uint64_t>(i);
        const Round poor = PlayRound(map, hole, 10, hole.star, seed), fair = PlayRound(map, hole, 50, hole.star, seed);
        const Round good = PlayRound(map, hole, 90, hole.star, seed), best = PlayRound(map, hole, 90, kBestStar, seed);
        const Round other = PlayRound(map, hole, 91, kBestStar, seed);
        add(10, "lost", !poor.in);
        add(50, "toPar", fair.strokes - hole.par);
        add(50, "greens", fair.greenHit);
        add(90, "fewer", fair.strokes - good.strokes);
        add(90, "ties", best.strokes == other.strokes);
    }
    if (hole.par > 3) add(90, "otherLine", OpenAnotherLine(map, hole));
    return values;
}
