// Simulates many league players day by day: what they win, buy and save.
#pragma once

#include "league/console/RoundBook.h"

// Simulates this many players of each habit for 400 days. Their values are listed under the habit's name, with key 0:
//   daily    8 head-to-heads, a weekly round and 2 conquest holes a day
//   premium  the same with the premium pass; `share`: days until `topStars`, divided by those of a daily player
//   casual   3 head-to-heads a day
//   loser    8 head-to-heads a day, all of them lost
// `level3`, `level5` and `level9` are the days on which the player reached that level, `topStars` the day on which the
// six clubs that the game ever picks had all stars; 401 stands for never. `gold90` and `gold400`: the gold on that day,
// in matches that it pays for on the player's level. `lastWins`: percentage of head-to-heads won in the last 100 days.
// `broke`: number of days on which the gold was not enough for level 1.
std::vector<BalanceValue> LiveInTheLeague(int players, std::uint64_t seed, const RoundBook& rounds);
