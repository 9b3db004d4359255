// Points in time, and the career's calendar date.
#pragma once

#include <compare>
#include <cstdint>

// Unmarked times are taken as local.
enum class TimeKind : std::uint8_t { Unspecified, Utc, Local };

// 100 ns steps since 0001-01-01 00:00. Two are equal when their ticks are, whatever their kinds.
struct DateTime {
    static constexpr std::int64_t kSecond = 10'000'000, kDay = 86'400 * kSecond;
    static constexpr std::int64_t kUnixEpoch = 719'162 * kDay;

    std::int64_t ticks = 0;
    TimeKind kind = TimeKind::Unspecified;

    constexpr bool operator==(const DateTime& other) const { return ticks == other.ticks; }
    constexpr auto operator<=>(const DateTime& other) const { return ticks <=> other.ticks; }
};

class Date {
public:
    constexpr Date() = default;  // midnight of 1 January of year 1
    // A day past the month's end becomes the month's last day.
    constexpr Date(int year, int month, int day) : _dt{DaysBefore(year, month, day) * DateTime::kDay, TimeKind::Utc} {}
    constexpr explicit Date(DateTime time) : _dt(time) {}
    constexpr operator DateTime() const { return _dt; }

    constexpr std::int64_t Ticks() const { return _dt.ticks; }
    constexpr Date AddDays(int days) const { return Date({_dt.ticks + days * DateTime::kDay, _dt.kind}); }

    constexpr bool operator==(const Date& other) const { return _dt == other._dt; }
    constexpr auto operator<=>(const Date& other) const { return _dt <=> other._dt; }

    static constexpr bool IsLeapYear(int year) { return year % 4 == 0 && (year % 100 != 0 || year % 400 == 0); }
    static constexpr int DaysInMonth(int year, int month) {
        return month == 2 ? 28 + IsLeapYear(year) : 30 + (month + month / 8) % 2;
    }

private:
    static constexpr std::int64_t DaysBefore(int year, int month, int day) {
        const std::int64_t years = year - 1;
        std::int64_t days = years * 365 + years / 4 - years / 100 + years / 400;
        for (int m = 1; m < month; ++m) days += DaysInMonth(year, m);
        const int last = DaysInMonth(year, month);
        return days + (day < last ? day : last) - 1;
    }

    DateTime _dt;
};
