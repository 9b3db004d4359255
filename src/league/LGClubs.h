// Upgrades of the player's clubs, for the screens and for red dots elsewhere.
#pragma once

#include "data/conf/ConfPvpItems.h"
#include "league/economy/Prizes.h"

namespace LGClubs {
int MaxStar();
// The price of the club's next star. None when it has all stars or this version doesn't know the club.
std::optional<Prizes::StarPrice> NextStar(int club);
bool IsInUse(int club);     // the game picks it for some strokes
bool CanUpgrade(int club);  // the player has the pieces and the gold for its next star
bool CanUpgrade();          // any of the player's clubs
}  // namespace LGClubs
