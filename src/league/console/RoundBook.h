// How golfers of every kind play the league's holes: rounds that AutoGolfer has played, out of which the lives of
// hundreds of players are drawn.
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
    double playoff = 0;  // metres that the stroke of a playoff leaves to the hole
};

class RoundBook {
public:
    // All holes of head-to-head matches and weekly rounds, each so many times by every kind of golfer, on all cores.
    RoundBook(int rounds, const SayLine& say);

    // A golfer between two kinds plays now like the one, now like the other.
    const PlayedHole& Draw(const std::string& map, double skill, double star, RandomSource& chance) const;

private:
    static constexpr std::array kSkills = {20, 55, 90}, kStars = {1, 5, 10};
    using Kinds = std::array<std::vector<PlayedHole>, kSkills.size() * kStars.size()>;
    static Kinds PlayHole(const HoleCard& hole, int rounds);

    std::map<std::string, Kinds> holes_;
};
