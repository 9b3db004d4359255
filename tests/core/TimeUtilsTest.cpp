/*
 * Tests the time helpers with a fixed device clock and time zone, so that results can be compared
 * with exact numbers. The fixture sets the clock first and then calls TimeUtils::Startup, which
 * takes that moment as the base of the startup clock. The tests cover timestamps and formats, the
 * startup clock's independence from the device clock, and the server time built on top of it.
 */
#include "core/TimeUtils.h"

#include <gtest/gtest.h>

#include "core/AppCallbacks.h"
#include "core/Utility.h"
#include "engine/base/Clock.h"

namespace {
class TimeUtilsTest : public testing::Test {
protected:
    void SetUp() override {
        // Berlin is two hours ahead of UTC in summer, so 12:00 UTC is 14:00 in the local times
        // expected below.
        Clock::SetTimeZone("Europe/Berlin");
        Clock::SetUtcTicks(DateTime(2025, 7, 1, 12, 0, 0).ticks);  // a Tuesday in summer time
        TimeUtils::Startup();
    }
    void TearDown() override {
        Clock::Reset();
        TheAppCallbacks() = AppCallbacks();
        // Static fields, which would otherwise carry a server offset into the next test.
        TimeUtils::isGetServertime = false;
        TimeUtils::serverLocalTimeSpan = TimeSpan();
    }
};

TEST_F(TimeUtilsTest, TimestampsCountFromTheUnixEpoch) {
    EXPECT_EQ(TimeUtils::Now(), 1751371200);
    EXPECT_EQ(TimeUtils::NowEx(), 1751371200000);
    EXPECT_EQ(TimeUtils::ToDateTime(1751371200).ToString(), "2025/07/01 14:00:00");
    EXPECT_EQ(TimeUtils::ToUnixStamp(DateTime(2025, 7, 1, 14, 0, 0)), 1751371200);  // no TimeZoneKind: a local time
    EXPECT_EQ(TimeUtils::ToUnixStamp(DateTime(2025, 7, 1, 12, 0, 0, TimeZoneKind::Utc)), 1751371200);
    EXPECT_EQ(TimeUtils::ToDateTime(TimeUtils::TimeOfToday()).ToString(), "2025/07/01 00:00:00");
    // Weeks start on Sunday here, whereas GetDayOfWeek below gives 1 for Tuesday and so counts
    // from Monday as 0.
    EXPECT_EQ(TimeUtils::ToDateTime(TimeUtils::TimeOfWeek()).ToString(), "2025/06/29 00:00:00");
    EXPECT_EQ(TimeUtils::FomateDataWithSlash(1751371200000), "2025/07/01 14:00");
    // The end is 36000 seconds after the start, which is midnight local time and so already the
    // next date.
    EXPECT_EQ(TimeUtils::FormatStartTimeToEndTime(1751371200000, 1751407200000), "(2025/07/01~2025/07/02)");
    EXPECT_EQ(TimeUtils::GetTimeString(59), "00:00:59");
    // 90061 seconds are one day, one hour, one minute and one second. GetTimeString counts the day
    // as 24 more hours, while FormatDateTime drops it.
    EXPECT_EQ(TimeUtils::GetTimeString(90061), "25:01:01");
    EXPECT_EQ(TimeUtils::FormatDateTime(90061), "01:01:01");
    EXPECT_EQ(Utility::GetWeekOfYear(), 27);
    EXPECT_EQ(Utility::GetDayOfWeek(), 1);
}

TEST_F(TimeUtilsTest, StartupClockIgnoresChangesOfTheDeviceClock) {
    const DateTime start = TimeUtils::UTCNowByStartup();
    EXPECT_NEAR(static_cast<double>(TimeUtils::UTCTimeStampByStartup()), 1751371200000., 1.);
    // Time passes by 90 seconds, then the device clock jumps ahead by a day. The startup clock
    // must show only the 90 seconds, and GetNowUtcTameStamp both.
    Clock::Advance(90);
    Clock::SetUtcTicks(Clock::UtcTicks() + TimeSpan::kTicksPerDay);
    EXPECT_NEAR((TimeUtils::UTCNowByStartup() - start).TotalSeconds(), 90, 0.002);
    EXPECT_EQ(TimeUtils::GetNowUtcTameStamp(), 1751371200 + 90 + 86400);
    EXPECT_EQ(TimeUtils::TomorrowZeroByStartup().ToString(), "2025/07/02 00:00:00");
    StartupClock unstartedClock;  // Startup was never called: the first use reads the device's clock
    EXPECT_NEAR((unstartedClock.UtcNow() - DateTime::UtcNow()).TotalSeconds(), 0, 0.002);
    Clock::Advance(30 * 86400.);  // more milliseconds than a signed 32-bit number can hold
    EXPECT_NEAR((TimeUtils::UTCNowByStartup() - start).TotalSeconds(), 90 + 30 * 86400., 0.002);
}

TEST_F(TimeUtilsTest, ServerTimeEqualsStartupClockUntilItsOffsetIsKnown) {
    EXPECT_NEAR((TimeUtils::ServerNow() - TimeUtils::UTCNowByStartup()).TotalSeconds(), 0, 0.002);
    // The offset is simply added to the startup clock, here one hour, without isGetServertime
    // being set.
    TimeUtils::serverLocalTimeSpan = TimeSpan::FromSeconds(3600);
    EXPECT_NEAR((TimeUtils::ServerNow() - TimeUtils::UTCNowByStartup()).TotalSeconds(), 3600, 0.002);
}
}  // namespace
