// Prints a finished tournament: the leaderboard after every round, the play-off, and scorecards hole by hole.
#pragma once

#include "career/console/CareerLog.h"
#include "core/OrderedSet.h"

struct MatchSchedule;

// Scorecards are printed for the player's golfer and for the golfers whose ids are in `scorecardGolfers`.
void PrintTournament(const MatchSchedule& tournament, const OrderedSet<int>& scorecardGolfers,
                     const LinePrinter& printLine);
