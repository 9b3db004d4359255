/*
 * Checks the calendar arithmetic of Date, its parsing and formatting, and the conversion between
 * UTC and local time. Days that a month doesn't have are moved to its last day, while impossible
 * months and results outside the years 1 to 9999 throw.
 */
#include "core/Date.h"

#include <gtest/gtest.h>

#include "core/AppCallbacks.h"
#include "engine/base/Clock.h"

namespace {
class DateTest : public testing::Test {
protected:
    // The time zone and the callbacks are global. The Today callback of one test also refers to a
    // local variable, so it must not outlive that test.
    void TearDown() override {
        Clock::Reset();
        TheAppCallbacks() = AppCallbacks();
    }
};

TEST_F(DateTest, DateArithmeticFollowsTheCalendar) {
    const auto toText = [](Date date) { return date.ToDateTimeString(); };
    EXPECT_EQ(toText(Date()), "0001-01-01 00:00:00");
    // The number is year * 10000 + month * 100 + day, here 10000 + 100 + 1.
    EXPECT_EQ(Date().ToInt(), 10101);
    EXPECT_EQ(toText(Date(2024, 2, 29).AddYears(1)), "2025-02-28 00:00:00");
    EXPECT_EQ(toText(Date(2025, 1, 31).AddMonths(1)), "2025-02-28 00:00:00");
    // Eleven months back is February 2024, a leap year, so the 31st becomes the 29th and not the
    // 28th.
    EXPECT_EQ(toText(Date(2025, 1, 31).AddMonths(-11)), "2024-02-29 00:00:00");
    EXPECT_EQ(toText(Date(2025, 2, 29)), "2025-02-28 00:00:00");  // season dates may fall on 29 February of any year
    // 86399 seconds is one second short of a day, and Tomorrow keeps the time of day across the
    // turn of the year.
    EXPECT_EQ(toText(Date(1999, 12, 31).AddSeconds(86399).Tomorrow()), "2000-01-01 23:59:59");
    EXPECT_EQ(Date(2025, 12, 31).DayOfYear(), 365);
    // Sunday counts as 0 here, but as day 7 in SetWeekDay.
    EXPECT_EQ(Date(2025, 6, 1).DayOfWeek(), 0);
    EXPECT_EQ((Date(2025, 3, 1) - Date(2024, 3, 1)).Days(), 365);
    EXPECT_EQ(Date(2025, 7, 4).ToString("s"), "2025-07-04");
    EXPECT_EQ(Date(2025, 7, 4).ToString(), "2025/07/04");

    const Date noon = Date(2025, 7, 4).AddMinute(720);
    EXPECT_TRUE(noon.IsSameDay(Date(2025, 7, 4)));
    EXPECT_FALSE(noon == Date(2025, 7, 4));
    EXPECT_EQ(Date::Compare(noon, Date(2025, 7, 4)), 1);

    EXPECT_THROW(Date(2025, 13, 1), std::out_of_range);
    EXPECT_THROW(Date().Yesterday(), std::out_of_range);
    EXPECT_THROW(Date(9999, 12, 31).AddMonths(1), std::out_of_range);
}

// Week 1 is the week from Monday to Sunday that contains 1 January, which differs from ISO weeks.
// In 2023 it ends on Sunday 1 January, so day 3 of week 2 is Wednesday 4 January. In 2025 it
// begins on 30 December 2024.
TEST_F(DateTest, FindsDatesByWeekNumberAndDay) {
    const struct {
        int year, week, day, result;
    } rows[] = {{2025, 1, 1, 20241230}, {2025, 1, 7, 20250105}, {2024, 1, 1, 20240101},
                {2023, 2, 3, 20230104}, {2023, 1, 7, 20230101}, {2025, 52, 7, 20251228}};
    for (const auto& row : rows) {
        Date date;
        date.SetWeekDay(row.year, row.week, row.day);
        EXPECT_EQ(date.ToInt(), row.result) << row.year << " " << row.week << " " << row.day;
    }
}

// A date before today moves to a later year, while today itself still counts as coming.
TEST_F(DateTest, GetNextDateSkipsDaysPassedInTheCareer) {
    Date today(2025, 6, 1);
    TheAppCallbacks().Today = [&] { return today; };
    EXPECT_EQ(Date::GetNextDate(2025, 5, 1).ToInt(), 20260501);
    EXPECT_EQ(Date::GetNextDate(2025, 6, 1).ToInt(), 20250601);
    today = Date(2027, 6, 1);
    // February 2027 has passed, so the date moves to 2028. That is a leap year, and the 29th must
    // survive although 2027 has none.
    EXPECT_EQ(Date::GetNextDate(2027, 2, 29).ToInt(), 20280229);
}

TEST_F(DateTest, ParsesOnlyValidDates) {
    const struct {
        const char *text, *result;
    } rows[] = {{"2025-07-04", "2025-07-04 00:00:00"},
                {"2025/07/04 09:05", "2025-07-04 09:05:00"},
                {"2025-07-04 23:59:59", "2025-07-04 23:59:59"},
                {"2025-02-29", ""},
                {"2025-07-04 24:00", ""},
                {"04.07.2025", ""},
                {"2025-07-04 ", ""},
                {"", ""}};
    for (const auto& row : rows) {
        Date date;
        // An empty result in the table means that the text must be rejected, as with hour 24 or a
        // trailing space.
        EXPECT_EQ(Date::TryParse(row.text, date) ? date.ToDateTimeString() : "", row.result) << row.text;
    }
    EXPECT_EQ(Date::ParseExact("20250704", "yyyyMMdd").ToInt(), 20250704);
    EXPECT_THROW(Date::Parse("yesterday"), std::invalid_argument);
}

TEST_F(DateTest, TimeZoneConversionRespectsDaylightSaving) {
    Clock::SetTimeZone("Europe/Berlin");
    const auto toBerlinTime = [](DateTime utc) { return utc.ToLocalTime().ToString(); };
    EXPECT_EQ(toBerlinTime(DateTime(2025, 7, 1, 12, 0, 0, TimeZoneKind::Utc)), "2025/07/01 14:00:00");
    EXPECT_EQ(toBerlinTime(DateTime(2025, 1, 1, 12, 0, 0, TimeZoneKind::Utc)), "2025/01/01 13:00:00");
    // Just after and just before the clocks go forward. A time without a TimeZoneKind counts as local.
    EXPECT_EQ(DateTime(2025, 3, 30, 3, 30, 0).ToUniversalTime().ToString(), "2025/03/30 01:30:00");
    // This is still UTC+1, while 03:30 is already UTC+2, so the two lie one hour apart although
    // the clocks show two.
    EXPECT_EQ(DateTime(2025, 3, 30, 1, 30, 0).ToUniversalTime().ToString(), "2025/03/30 00:30:00");
}
}  // namespace
