// Makes up the result of a head-to-head match, for testing its screen.
#pragma once

#include "league/duel/screens/LGMatchEndData.h"

// The opponent is a copy of the player. With `isExtra` there is a play-off: the winner's ball ends 95.6 yards from the
// hole, the loser's 123.4. Returns null when the tables have no suitable match or hole, or the hole has no map.
std::shared_ptr<const LGMatchEndData> MakeSampleMatchEnd(bool isExtra, bool playerWins);
