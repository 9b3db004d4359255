// Lets developers move a career forward in time. The days are played immediately, on the main thread.
#pragma once

#include "core/Date.h"

namespace DevelopTime {
constexpr const char* kEnterNumberTip = "请输入整数";

// The next date after `today` with this month and day. In a year without 29 February it is the 28th.
Date NextDateAfter(Date today, int month, int day);

void PlayCareerSteps(int steps);  // ends early after a step in which no day was played
void AddYear();                   // the days of this year are not played

// Both also restore the golfer's energy and form.
void JumpToDayBefore(int month, int day);
void PromoteToNextLeague();  // plays until the day before next year's draft, then moves the golfer up a tier
}  // namespace DevelopTime
