// Seasons and tournaments that the simulation plays, for pictures of the screens that follow them.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "career/flow/VOScheduleData.h"

namespace Samples {
using Event = std::shared_ptr<MatchSchedule>;

// Starts a season with the player's golfer in its field. For a later stage, the earlier ones are played first, and in a
// tier the golfer may fail to reach it.
std::shared_ptr<MatchBase> Season(ConfMatchEnum matchId, int stage);
std::shared_ptr<MatchBase> Over(ConfMatchEnum matchId, int stage = 1);  // plays such a season to its end
// Plays such a season again and again until it `fits`. The golfer has `experience` more in each ability than a
// beginner.
std::shared_ptr<MatchBase> Year(ConfMatchEnum matchId, int stage, int experience,
                                const std::function<bool(MatchBase&)>& fits);
Event FindEvent(const MatchBase& season, const std::function<bool(const Event&)>& fits);  // the first, or null
// Plays a tournament of the season, one round for each entry of `lead`: the number of levels by which the golfer's
// abilities exceed the field's average.
Event Play(const MatchBase& match, const std::vector<int>& lead);
VOScheduleData Shown(const Event& event);
}  // namespace Samples
