// Upgrades of the player's clubs, for the screens and for red dots elsewhere.
#pragma once

#include "data/conf/ConfPvpItems.h"
#include "league/economy/Prizes.h"

namespace LGClubs {
int MaxStar();  // of a club that cannot be upgraded any more
// The price of the club's next star. None when it has all stars or this version doesn't know the club.
std::optional<Prizes::StarPrice> NextStarPrice(int clubId);
bool IsEverPlayed(int clubId);  // the game picks this club for some strokes
bool CanUpgrade(int clubId);    // the player has the pieces and the gold for the club's next star
bool CanUpgradeAnyClub();
}  // namespace LGClubs
