// A head-to-head match: what it takes and gives, and which computer golfer steps in when nobody else is there.
#pragma once

#include <span>

#include "core/RandUtil.h"
#include "data/conf/ConfEnums.h"
#include "data/conf/ConfPvpMatches.h"

namespace Duels {
const ConfPvpMatch1vs1* FindLevel(int level);  // null for none of this number
// The highest level that so many cups open. Whoever has reached a level keeps it, whatever is lost later.
const ConfPvpMatch1vs1& LevelAt(int cups);

struct Outcome {
    int gold, cups, exp;  // cups are below 0 for a loss
};
// Both players have paid the level's `Cost` at the start; the winner takes it all.
Outcome EndOf(const ConfPvpMatch1vs1& level, bool won);

// What the best computer golfer has.
inline constexpr double kTopCups = 6000;
// What a computer golfer of so many cups is: as people are who got there.
struct Strength {
    int skill;    // 0 to 100
    double star;  // of the clubs, on average
};
Strength StrengthAt(int cups);

// Somebody near the player's cups and the stars of the clubs in use. `streak` counts the last wins in a row, losses
// below 0: three of them make the next opponent a step stronger or weaker. `lately` are the last opponents' ids, at
// most kRemembered: they stay away.
inline constexpr int kRemembered = 8;
const ConfPvpMatch1vs1Npc& OpponentFor(int cups, double star, int streak, std::span<const int> lately,
                                       RandomSource& chance);
}  // namespace Duels
