// Lets developers move a career forward in time. The days are played immediately, on the main thread.
#pragma once

#include "core/Date.h"

namespace DevelopTime {
constexpr const char* kNoNumber = "请输入整数";

// The next date after `today` with this month and day. In a year without 29 February it is the 28th.
Date NextAfter(Date today, int month, int day);

void SkipSteps(int steps);  // stops early after a step that plays no day
void AddYear();             // nothing happens on these days
void JumpBefore(int month, int day);
void PromoteToNextLeague();
}  // namespace DevelopTime
