// Whether a player has earned an achievement of the league, for the server's checks and the client's buttons.
#pragma once

#include "data/conf/ConfPvpProgress.h"
#include "data/conf/GoalRules.h"

namespace Awards {
// An achievement is never earned while its counter is 0, even if the comparison holds.
inline bool IsEarned(const ConfPvpAchv& achievement, std::int64_t counter) {
    const auto threshold = GoalRules::ParseThreshold(achievement.Condition);
    return counter != 0 && threshold && GoalRules::IsReached(achievement.CompareType, counter, *threshold);
}
}  // namespace Awards
