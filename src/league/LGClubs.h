// What the player's clubs could become; red dots ask without a screen.
#pragma once

#include "data/conf/ConfPvpItems.h"
#include "league/economy/Prizes.h"

namespace LGClubs {
int MaxStar();
// What the player's next star of a club costs. None at the top, and for a club that this version does not know.
std::optional<Prizes::StarPrice> NextStar(int club);
bool IsEnough(const Prizes::StarPrice& price);  // he has the pieces and the gold
bool CanUpgrade();                              // any of his clubs, now
}  // namespace LGClubs
