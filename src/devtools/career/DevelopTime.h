// How developers move a career through time. All of it plays the days at once, on the main thread.
#pragma once

#include "core/Date.h"

namespace DevelopTime {
constexpr const char* kNoNumber = "请输入整数";

// The next such day after today; a year that lacks it has the day before.
Date NextAfter(Date today, int month, int day);

void SkipSteps(int steps);  // ends early with the first step that plays no day
void AddYear();             // nothing happens on these days
void JumpBefore(int month, int day);
void PromoteToNextLeague();
}  // namespace DevelopTime
