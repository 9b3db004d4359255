// Simulates many league players day by day: what they win, buy and save.
#pragma once

#include "league/console/HoleResultPool.h"

// Simulates 400 days for players with different habits, `players` of each kind. In the returned values, the subject
// is the kind, and its key is 0.
//   daily    8 head-to-heads, a weekly round and 2 conquest holes a day
//   premium  the same with the premium pass
//   casual   3 head-to-heads a day
//   loser    8 head-to-heads a day, all of them lost
// These are the measures:
//   level3, level5, level9  day on which the player reached that level; 401: never
//   topStars                day on which the six clubs that the game ever picks had all stars; 401: never
//   gold90, gold400         number of matches on the player's level that the gold on that day pays for
//   lastWins                percentage of head-to-heads won in the last 100 days
//   broke                   number of days on which the gold was not enough for level 1
//   share                   only for premium: days until topStars, divided by those of a daily player
std::vector<BalanceValue> SimulateLeaguePlayers(int players, std::uint64_t seed, const HoleResultPool& holeResults);
