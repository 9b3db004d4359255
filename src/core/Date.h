// Durations, points in time and calendar dates. All are small: pass them by value.
#pragma once

#include <compare>
#include <cstdint>
#include <string>

enum class TimeZoneKind : std::uint8_t { Unspecified, Utc, Local };

struct TimeSpan {
    static constexpr std::int64_t kTicksPerMillisecond = 10'000, kTicksPerSecond = 1000 * kTicksPerMillisecond,
                                  kTicksPerDay = 86'400 * kTicksPerSecond;

    std::int64_t ticks = 0;  // 100 ns each

    static constexpr TimeSpan FromDays(std::int64_t days) { return {days * kTicksPerDay}; }
    static constexpr TimeSpan FromSeconds(std::int64_t seconds) { return {seconds * kTicksPerSecond}; }
    static constexpr TimeSpan FromMilliseconds(std::int64_t milliseconds) {
        return {milliseconds * kTicksPerMillisecond};
    }
    // Whole days, seconds or milliseconds; fractions are dropped.
    constexpr std::int64_t Days() const { return ticks / kTicksPerDay; }
    constexpr std::int64_t WholeSeconds() const { return ticks / kTicksPerSecond; }
    constexpr std::int64_t WholeMilliseconds() const { return ticks / kTicksPerMillisecond; }
    constexpr double TotalSeconds() const { return static_cast<double>(ticks) / kTicksPerSecond; }

    friend constexpr auto operator<=>(TimeSpan, TimeSpan) = default;
    friend constexpr TimeSpan operator+(TimeSpan a, TimeSpan b) { return {a.ticks + b.ticks}; }
    friend constexpr TimeSpan operator-(TimeSpan a, TimeSpan b) { return {a.ticks - b.ticks}; }
};

// A point in time: ticks since 1 January of year 1, 00:00. `kind` tells UTC from local time; comparisons ignore it.
struct DateTime {
    static constexpr std::int64_t kMaxTicks = 3'155'378'975'999'999'999;      // the last tick of year 9999
    static constexpr std::int64_t kUnixEpochTicks = 621'355'968'000'000'000;  // 1 January 1970

    std::int64_t ticks = 0;
    TimeZoneKind kind = TimeZoneKind::Unspecified;

    constexpr DateTime() = default;
    constexpr explicit DateTime(std::int64_t ticks, TimeZoneKind kind = TimeZoneKind::Unspecified)
        : ticks(ticks), kind(kind) {}
    // If the month is shorter, 29 to 31 become its last day. Throws std::out_of_range for other impossible values.
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
             TimeZoneKind kind = TimeZoneKind::Unspecified);

    static DateTime Now();     // the device's local time
    static DateTime UtcNow();  // the device's UTC time

    int Year() const;
    int Month() const;
    int Day() const;
    int DayOfWeek() const;  // Sunday 0 to Saturday 6
    int DayOfYear() const;
    int Hour() const { return static_cast<int>(ticks / (3600 * TimeSpan::kTicksPerSecond) % 24); }
    int Minute() const { return static_cast<int>(ticks / (60 * TimeSpan::kTicksPerSecond) % 60); }
    int Second() const { return static_cast<int>(ticks / TimeSpan::kTicksPerSecond % 60); }
    DateTime Midnight() const { return DateTime(ticks - ticks % TimeSpan::kTicksPerDay, kind); }

    DateTime AddMonths(int months) const;  // a day that the month lacks becomes its last day
    DateTime AddYears(int years) const { return AddMonths(12 * years); }
    // Both use the offset that the time zone has at this time, not the present one. ToUniversalTime treats an
    // Unspecified time as local time, ToLocalTime treats it as UTC.
    DateTime ToUniversalTime() const;
    DateTime ToLocalTime() const;

    // `format` may contain yyyy, MM, dd, HH, mm and ss; all other characters are copied.
    std::string ToString(const std::string& format = "yyyy/MM/dd HH:mm:ss") const;
    // TryParse accepts "yyyy-MM-dd" and "yyyy/MM/dd", also with " HH:mm" or " HH:mm:ss"; TryParseExact only `format`.
    static bool TryParse(const std::string& text, DateTime& result);
    static bool TryParseExact(const std::string& text, const std::string& format, DateTime& result);

    friend constexpr bool operator==(DateTime a, DateTime b) { return a.ticks == b.ticks; }
    friend constexpr auto operator<=>(DateTime a, DateTime b) { return a.ticks <=> b.ticks; }
    friend constexpr TimeSpan operator-(DateTime a, DateTime b) { return {a.ticks - b.ticks}; }
    // Throws std::out_of_range when the result is outside of the years 1 to 9999.
    friend DateTime operator+(DateTime a, TimeSpan b);
    friend DateTime operator-(DateTime a, TimeSpan b) { return a + TimeSpan{-b.ticks}; }
};

class Date {
public:
    constexpr Date() = default;  // 1 January of year 1
    Date(int year, int month, int day) : _dt(year, month, day, 0, 0, 0, TimeZoneKind::Utc) {}
    constexpr explicit Date(DateTime time) : _dt(time) {}
    constexpr operator DateTime() const { return _dt; }

    static Date Today();  // the device's local date
    static int DaysInMonth(int year, int month);
    static bool IsLeapYear(int year);
    // Returns this date or, if it is before the career's current day, the same day and month of the career's next year.
    static Date GetNextDate(int year, int month, int day);

    int Year() const { return _dt.Year(); }
    int Month() const { return _dt.Month(); }
    int Day() const { return _dt.Day(); }
    int DayOfWeek() const { return _dt.DayOfWeek(); }  // Sunday 0 to Saturday 6
    int DayOfYear() const { return _dt.DayOfYear(); }
    constexpr std::int64_t Ticks() const { return _dt.ticks; }
    int GetMonthDays() const { return DaysInMonth(Year(), Month()); }
    Date Clone() const { return *this; }

    Date Yesterday() const { return AddDays(-1); }
    Date Tomorrow() const { return AddDays(1); }
    Date AddDays(int days) const { return Date(_dt + TimeSpan::FromDays(days)); }
    Date AddMinute(int minutes) const { return Date(_dt + TimeSpan::FromSeconds(60LL * minutes)); }
    Date AddSeconds(std::int64_t seconds) const { return Date(_dt + TimeSpan::FromSeconds(seconds)); }
    Date AddMonths(int months) const { return Date(_dt.AddMonths(months)); }
    Date AddYears(int years) const { return Date(_dt.AddYears(years)); }
    TimeSpan Subtract(Date other) const { return _dt - other._dt; }
    Date Subtract(TimeSpan span) const { return Date(_dt - span); }

    static int Compare(Date a, Date b) { return a.CompareTo(b); }
    int CompareTo(Date other) const { return (Ticks() > other.Ticks()) - (Ticks() < other.Ticks()); }
    bool Equals(Date other) const { return Ticks() == other.Ticks(); }
    static bool IsSameDay(Date a, Date b) { return a.IsSameDay(b); }
    bool IsSameDay(Date other) const {
        return Ticks() / TimeSpan::kTicksPerDay == other.Ticks() / TimeSpan::kTicksPerDay;
    }
    bool SameMonthDay(int month, int day) const { return Month() == month && Day() == day; }
    // Week 1 is the Monday-to-Sunday week that holds 1 January; `weekDay` is 1 for Monday to 7 for Sunday.
    void SetWeekDay(int year, int weekNum, int weekDay);

    int ToInt() const;  // 31 January 2025 is 20250131
    std::string ToIntString() const { return std::to_string(ToInt()); }
    std::string ToShortChString() const { return _dt.ToString("yyyy-MM-dd"); }
    std::string ToShortEnString() const { return _dt.ToString("yyyy/MM/dd"); }
    std::string ToDateTimeString() const { return _dt.ToString("yyyy-MM-dd HH:mm:ss"); }
    std::string ToShortString() const { return ToShortEnString(); }
    std::string ToLongString() const { return ToShortEnString(); }
    std::string ToString() const { return ToShortEnString(); }
    std::string ToString(const std::string& format) const;  // "O", "o" and "s" are "yyyy-MM-dd"

    // The formats are those of DateTime. Parse and ParseExact throw std::invalid_argument for any other text.
    static Date Parse(const std::string& text);
    static bool TryParse(const std::string& text, Date& result);
    static Date ParseExact(const std::string& text, const std::string& format);
    static bool TryParseExact(const std::string& text, const std::string& format, Date& result);

    friend constexpr bool operator==(Date a, Date b) { return a.Ticks() == b.Ticks(); }
    friend constexpr auto operator<=>(Date a, Date b) { return a.Ticks() <=> b.Ticks(); }
    friend constexpr TimeSpan operator-(Date a, Date b) { return a._dt - b._dt; }
    friend Date operator+(Date a, TimeSpan b) { return Date(a._dt + b); }
    friend Date operator-(Date a, TimeSpan b) { return Date(a._dt - b); }

private:
    DateTime _dt;
};

namespace DateTimeExtensions {
inline Date ToDate(DateTime time) { return Date(time); }
Date GetNextDate(Date date);
}  // namespace DateTimeExtensions
