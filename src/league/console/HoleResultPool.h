// Results of many holes that AutoGolfer has played with golfers of different skill and clubs. The simulation of
// hundreds of players draws its results from this pool instead of playing every stroke.
#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "core/RandUtil.h"
#include "data/conf/BalanceBands.h"
#include "league/console/HolePlay.h"

struct PlayedHole {
    int strokes = 0;
    int par = 0;
    bool greenInOne = false, greenInRegulation = false;
    double playoffMeters = 0;  // metres to the hole after the stroke of a play-off
};

class HoleResultPool {
public:
    // Plays all holes of head-to-head matches and weekly rounds on all cores, `rounds` times by each kind of golfer.
    HoleResultPool(int rounds, const LinePrinter& printLine);

    // For a golfer between two kinds, this returns a random result of either kind, more often of the nearer one.
    const PlayedHole& PickResult(const std::string& map, double skill, double star, RandomSource& random) const;

private:
    static constexpr std::array kSkills = {20, 55, 90}, kStars = {1, 5, 10};
    using ResultsByKind = std::array<std::vector<PlayedHole>, kSkills.size() * kStars.size()>;
    static ResultsByKind PlayHole(const HoleData& hole, int rounds);

    std::map<std::string, ResultsByKind> holes_;
};
