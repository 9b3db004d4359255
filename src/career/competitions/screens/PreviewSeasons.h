// Seasons and tournaments, played by the simulation, for previews of the screens that show their results.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "career/flow/VOScheduleData.h"

namespace ScreenPreviews {
using Event = std::shared_ptr<MatchSchedule>;

// Starts a new season in which the player's golfer takes part. For a later stage, the earlier ones are played first; in
// a professional tier, the golfer may then fail to qualify.
std::shared_ptr<MatchBase> Season(ConfMatchEnum matchId, int stage);
// Does the same, and then plays the season to its end.
std::shared_ptr<MatchBase> PlaySeason(ConfMatchEnum matchId, int stage = 1);
// Plays seasons to their end until one `fits`. The golfer has `experience` more in each ability than a beginner.
std::shared_ptr<MatchBase> PlaySeasonsUntil(ConfMatchEnum matchId, int stage, int experience,
                                            const std::function<bool(MatchBase&)>& fits);
Event FindTournament(const MatchBase& season, const std::function<bool(const Event&)>& fits);  // the first, or null
// Plays a tournament of the season with one round for each entry of `extraLevels`: the number of levels by which the
// golfer's abilities exceed the field's average.
Event Play(const MatchBase& match, const std::vector<int>& extraLevels);
VOScheduleData Shown(const Event& event);  // the tournament with its last round
}  // namespace ScreenPreviews
