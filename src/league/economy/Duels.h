// Rules of head-to-head matches: what a match costs, what the winner gets, and which computer golfer is the opponent.
#pragma once

#include <span>

#include "core/RandUtil.h"
#include "data/conf/ConfPvpMatches.h"

namespace Duels {
const ConfPvpMatch1vs1* FindLevel(int level);  // null when there is no such level
// The highest level that this many cups open. Players keep a level even if they lose cups later.
const ConfPvpMatch1vs1& LevelForCups(int cups);

struct Outcome {
    int gold, cups, exp;  // cups are below 0 for a loss
};
// Both players pay the level's `Cost` at the start, and the winner gets both amounts. The guided match is free, with
// the same reward.
Outcome OutcomeOf(const ConfPvpMatch1vs1& level, bool won);

// Cups of the best computer golfer.
inline constexpr double kMaxOpponentCups = 6000;
// How well a computer golfer plays. ComputerGolferStrength(cups) is also the strength of human players with as many
// cups.
struct Strength {
    int skill;    // 0 to 100
    double star;  // average number of stars of the clubs
};
Strength ComputerGolferStrength(int cups);

inline constexpr int kMaxRecentOpponents = 8;
// Picks a random computer golfer who suits the player's cups and `averageClubStar`, the average number of stars of the
// clubs in use. `streak`: wins in a row, or losses as a negative number; every three make the opponent a step stronger
// or weaker. `recentOpponents`: ids of the last opponents, at most kMaxRecentOpponents, who are avoided.
const ConfPvpMatch1vs1Npc& PickOpponent(int cups, double averageClubStar, int streak,
                                        std::span<const int> recentOpponents, RandomSource& random);
}  // namespace Duels
