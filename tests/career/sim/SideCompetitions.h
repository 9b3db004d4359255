// Base of tests for side competitions: a golfer, and a clock that the test sets.
#pragma once

#include "Career.h"

class SideCompetitions : public testing::Test {
protected:
    SideCompetitions() { SetTime("2026-03-10 09:00:00"); }
    static void SetTime(const std::string& text) {
        DateTime time;
        EXPECT_TRUE(DateTime::TryParse(text, time));
        Clock::SetUtcTicks(time.ticks);
        TimeUtils::Startup();
    }
    static void AdvanceTime(int seconds) {
        Clock::SetUtcTicks((TimeUtils::UTCNowByStartup() + TimeSpan::FromSeconds(seconds)).ticks);
        TimeUtils::Startup();
    }

    Career career_;
};
