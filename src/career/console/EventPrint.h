// Prints a finished tournament: the leaderboard after every round, the play-off, and scorecards hole by hole.
#pragma once

#include "career/console/CareerLog.h"
#include "core/OrderedSet.h"

struct MatchSchedule;

// Always prints the scorecards of the player's golfer. `cards` are the ids of others whose cards are wanted.
void PrintEvent(const MatchSchedule& event, const OrderedSet<int>& cards, const SayLine& say);
