// The contest of the weekly round: what the player has played, may still play and can claim.
#pragma once

#include <functional>

#include "data/conf/ConfPvpCourses.h"
#include "protocol/Messages.h"

namespace WeeklySeason {
// The player's record of a season; null when they have not played in it. Don't keep it longer than a frame.
const proto::RoleMatchWeekly* RecordOf(int season);
const proto::RoleMatchWeekly* Unclaimed();  // a past season whose reward can be claimed, or null

// Fetches the current season from the server. The old data stay when that fails, and when the reply holds no season,
// unless `mayHaveEnded`.
void Refresh(std::function<void()> refreshed, bool mayHaveEnded = false);

int PlaysLeft(const proto::RoleMatchWeekly* record);  // rounds left today
bool IsShut();                                        // between two seasons
bool CanPlay();                                       // the season is live, and neither rounds nor tickets are used up

struct Course {
    std::vector<const ConfPvpCourseMap*> holes;
    int par = 0;
    int Points(int strokes, double distance) const;  // of a whole round
};
Course CourseOf(int courseId);
}  // namespace WeeklySeason
