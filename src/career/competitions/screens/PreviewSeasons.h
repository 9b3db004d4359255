// Seasons and tournaments, played by the simulation, for previews of the screens that show their results.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "career/flow/VOScheduleData.h"
#include "data/conf/ConfEnumTypes.h"

namespace ScreenPreviews {
using TournamentPtr = std::shared_ptr<MatchSchedule>;

// Starts a new season in which the player's golfer takes part. For a later stage, the earlier ones are played first; in
// a professional tier, the golfer may then fail to qualify.
std::shared_ptr<MatchBase> StartSampleSeason(ConfMatchEnum matchId, int stage);
// Does the same, and then plays the season to its end.
std::shared_ptr<MatchBase> PlaySeason(ConfMatchEnum matchId, int stage = 1);
// Plays seasons to their end until one `matches`. The golfer has `experience` more in each ability than a beginner.
std::shared_ptr<MatchBase> PlaySeasonsUntil(ConfMatchEnum matchId, int stage, int experience,
                                            const std::function<bool(MatchBase&)>& matches);
TournamentPtr FindTournament(const MatchBase& season,
                             const std::function<bool(const TournamentPtr&)>& matches);  // the first, or null
// Plays a tournament of the season with one round for each entry of `levelsAboveField`: the number of levels by which
// the golfer's abilities exceed the field's average.
TournamentPtr PlayTournament(const MatchBase& season, const std::vector<int>& levelsAboveField);
VOScheduleData MakeScheduleData(const TournamentPtr& tournament);  // the tournament with its last round
}  // namespace ScreenPreviews
