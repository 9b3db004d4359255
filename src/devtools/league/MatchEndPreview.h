// The result of a head-to-head match that nobody has played.
#pragma once

#include "league/duel/screens/LGMatchEndData.h"

// Against a twin of the player's. A playoff ends 95.6 yards from the hole for the winner and 123.4 yards for the loser.
// Null, with a line in the log, without a level or a hole to show.
std::shared_ptr<const LGMatchEndData> MakeMatchEndPreview(bool isExtra, bool myWins);
