// A finished event as text: the leaderboard after every round, and scorecards hole by hole.
#pragma once

#include "career/console/CareerLog.h"
#include "core/OrderedSet.h"

struct MatchSchedule;

// `cards` are golfers whose cards are wanted beside that of the role.
void PrintEvent(const MatchSchedule& event, const OrderedSet<int>& cards, const SayLine& say);
