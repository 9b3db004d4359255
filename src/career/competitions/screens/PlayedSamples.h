// Seasons and events that the simulation plays, for pictures of what comes after them.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "career/flow/VOScheduleData.h"

namespace Samples {
using Event = std::shared_ptr<MatchSchedule>;

// The season with the user's golfer in its field; a playoff follows the season before it.
std::shared_ptr<MatchBase> Season(ConfMatchEnum matchId, int stage);
std::shared_ptr<MatchBase> Over(ConfMatchEnum matchId, int stage = 1);  // the same, played to its end
// A season that was played, after those before it, until it is as the picture wants it. The golfer has so much more
// experience in each ability than a beginner.
std::shared_ptr<MatchBase> Year(ConfMatchEnum matchId, int stage, int experience,
                                const std::function<bool(MatchBase&)>& fits);
Event FindEvent(const MatchBase& season, const std::function<bool(const Event&)>& fits);  // the first, or null
// An event of the season; in each round the user's golfer is so many levels better than the field.
Event Play(const MatchBase& match, const std::vector<int>& lead);
VOScheduleData Shown(const Event& event);
}  // namespace Samples
