// Whether an achievement of the league is earned, for the server's claims and the client's buttons.
#pragma once

#include "data/conf/ConfPvpProgress.h"
#include "data/conf/GoalRules.h"

namespace Awards {
// A counter that is still 0 earns nothing, even if the comparison holds.
inline bool IsEarned(const ConfPvpAchv& award, std::int64_t counter) {
    const auto threshold = GoalRules::Threshold(award.Condition);
    return counter != 0 && threshold && GoalRules::IsReached(award.CompareType, counter, *threshold);
}
}  // namespace Awards
