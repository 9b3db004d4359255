// The lives of many league players, day by day: what they win, buy and save for.
#pragma once

#include "league/console/RoundBook.h"

// So many players of each habit, for 400 days. Values under the habit's name, key 0:
//   daily    8 head-to-heads, a round of the weekly course and 2 conquest holes a day
//   premium  the same with the premium pass; `share` is its way to the best clubs as a part of the daily player's
//   casual   3 head-to-heads a day
//   loser    8 a day, and loses them all
// `level3`, `level5`, `level9` and `topStars` (of the six clubs that the game picks most) are days; `gold90` and
// `gold400` are the gold of that day in entries to the own level; `lastWins` is the percentage of head-to-heads won in
// the last 100 days; `broke` counts the days on which there was not enough for level 1.
std::vector<BalanceValue> LiveInTheLeague(int players, std::uint64_t seed, const RoundBook& rounds);
