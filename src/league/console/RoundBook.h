// A stock of holes that AutoGolfer has played with golfers of every kind. The simulation of hundreds of players draws
// its results from it instead of playing every stroke.
#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "core/RandUtil.h"
#include "data/conf/Bands.h"
#include "league/console/HolePlay.h"

struct PlayedHole {
    int strokes = 0;
    int par = 0;
    bool greenInOne = false, greenInRegulation = false;
    double playoff = 0;  // metres to the hole after the stroke of a play-off
};

class RoundBook {
public:
    // Plays all holes of head-to-head matches and weekly rounds on all cores, `rounds` times by each kind of golfer.
    RoundBook(int rounds, const SayLine& say);

    // For a golfer between two kinds, this draws results of both, more often those of the nearer kind.
    const PlayedHole& Draw(const std::string& map, double skill, double star, RandomSource& chance) const;

private:
    static constexpr std::array kSkills = {20, 55, 90}, kStars = {1, 5, 10};
    using Kinds = std::array<std::vector<PlayedHole>, kSkills.size() * kStars.size()>;
    static Kinds PlayHole(const HoleCard& hole, int rounds);

    std::map<std::string, Kinds> holes_;
};
