// When the league gives an award: the server asks it for each claim, the game for its buttons.
#pragma once

#include "data/conf/ConfPvpProgress.h"
#include "data/conf/GoalRules.h"

namespace Awards {
// A counter that never moved has earned nothing, whatever the comparison says.
inline bool IsEarned(const ConfPvpAchv& award, std::int64_t counter) {
    const auto threshold = GoalRules::Threshold(award.Condition);
    return counter != 0 && threshold && GoalRules::IsReached(award.CompareType, counter, *threshold);
}
}  // namespace Awards
