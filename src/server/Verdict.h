// Decides who has won a head-to-head match, or whether it goes on.
#pragma once

#include "protocol/Messages.h"

enum class Verdict { GoOn, Tie, FirstWins, SecondWins };

// The match is decided as soon as one player has holed out and the other can no longer tie. Whoever has not holed out
// after `maxStrokes` loses; if neither has, the one who ran out of strokes first does. After a tie each player has one
// more stroke, and the ball nearer to the hole wins. The position of the hole is in the units of StrikeData.
Verdict DecideWinner(const proto::ReportData& first, const proto::ReportData& second, int maxStrokes, int holeX,
                     int holeY);
