// The contest of the weekly round: what the player has played, may still play and can claim.
#pragma once

#include <functional>

#include "data/conf/ConfPvpCourses.h"
#include "protocol/Messages.h"

namespace WeeklySeason {
// The player's record of a season; null when they have not played in it. Don't use the pointer in later frames.
const proto::RoleMatchWeekly* RecordOf(int season);
const proto::RoleMatchWeekly* FindUnclaimedSeason();  // a past season whose reward can be claimed, or null

// Fetches the current season from the server. The old data is kept when the request fails. A reply without a season
// clears the data only if `mayHaveEnded`. `onRefreshed` is called after any reply, but never if none comes.
void Refresh(std::function<void()> onRefreshed, bool mayHaveEnded = false);

int RemainingRoundsToday(const proto::RoleMatchWeekly* record);
bool IsBetweenSeasons();
bool CanPlayRound();  // the season is live, and the player has rounds and tickets left

struct Course {
    std::vector<const ConfPvpCourseMap*> holes;
    int par = 0;
    // The points of a whole round. `distance` is the sum that BattleUtils::CalculatePinProximityScore describes.
    int Points(int strokes, double distance) const;
};
Course CourseById(int courseId);
}  // namespace WeeklySeason
