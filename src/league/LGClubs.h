// What the player's clubs could become; red dots ask without a screen.
#pragma once

#include "data/conf/ConfPvpItems.h"
#include "league/economy/Prizes.h"

namespace LGClubs {
int MaxStar();
// What the player's next star of a club costs. None at the top, and for a club that this version does not know.
std::optional<Prizes::StarPrice> NextStar(int club);
bool IsInUse(int club);     // strokes are made with it
bool CanUpgrade(int club);  // he has the pieces and the gold for its next star
bool CanUpgrade();          // any of his clubs, now
}  // namespace LGClubs
