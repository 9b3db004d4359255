// The weekly round as the player's records tell it: what he has played, what he may still play, and which reward waits.
#pragma once

#include <functional>

#include "data/conf/ConfPvpCourses.h"
#include "protocol/Messages.h"

namespace WeeklySeason {
// Null for a season in which he has not played. Not to be kept over a frame.
const proto::RoleMatchWeekly* RecordOf(int season);
const proto::RoleMatchWeekly* Unclaimed();  // of a season that is over

// Asks the server how the season stands; without an answer that succeeds the old one holds. An answer without a season
// counts only where it may have ended.
void Refresh(std::function<void()> refreshed, bool mayHaveEnded = false);

int PlaysLeft(const proto::RoleMatchWeekly* record);  // today
bool CanPlay();                                       // the season is live, and neither rounds nor tickets are used up

struct Course {
    std::vector<const ConfPvpCourseMap*> holes;
    int par = 0;
    int Points(int strokes, double distance) const;  // of a whole round
};
Course CourseOf(int courseId);
}  // namespace WeeklySeason
