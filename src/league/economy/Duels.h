// Rules of head-to-head matches: what a match costs and wins, and which computer golfer stands in for an opponent.
#pragma once

#include <span>

#include "core/RandUtil.h"
#include "data/conf/ConfEnums.h"
#include "data/conf/ConfPvpMatches.h"

namespace Duels {
const ConfPvpMatch1vs1* FindLevel(int level);  // null when there is no such level
// The highest level that this many cups open. Players keep a level even if they lose cups later.
const ConfPvpMatch1vs1& LevelAt(int cups);

struct Outcome {
    int gold, cups, exp;  // cups are below 0 for a loss
};
// Both players pay the level's `Cost` at the start, and the winner gets both. The guided match is free, with the same
// reward.
Outcome EndOf(const ConfPvpMatch1vs1& level, bool won);

// Cups of the best computer golfer.
inline constexpr double kTopCups = 6000;
// How well a computer golfer with this many cups plays: like the people who have as many.
struct Strength {
    int skill;    // 0 to 100
    double star;  // of the clubs, on average
};
Strength StrengthAt(int cups);

// Draws a computer golfer who suits the player's cups and `star`, the average of the clubs in use. `streak`: wins in a
// row, or losses as a negative number; every three make the opponent a step stronger or weaker. `lately`: ids of the
// last opponents, at most kRemembered, who are avoided.
inline constexpr int kRemembered = 8;
const ConfPvpMatch1vs1Npc& OpponentFor(int cups, double star, int streak, std::span<const int> lately,
                                       RandomSource& chance);
}  // namespace Duels
