/*
 * Converts between calendar dates and ticks, calculates with dates, and writes and reads them as
 * text. A date is a single number of ticks: DateToTicks and ToYearMonthDay translate it from and
 * to year, month and day through std::chrono, whose days count from 1970. ToString and
 * TryParseExact share one table of format pieces. Date wraps a DateTime and leaves most work to
 * it. Time zone offsets come from Clock, the career's current day from TheAppCallbacks.
 */
#include "core/Date.h"

#include <chrono>
#include <stdexcept>

#include "core/AppCallbacks.h"
#include "engine/base/Clock.h"

namespace {
using namespace std::chrono;

constexpr std::int64_t kDaysTo1970 = DateTime::kUnixEpochTicks / TimeSpan::kTicksPerDay;

// The division rounds toward zero, so `ticks` must not be negative. Tick 0 is day -719162 of
// std::chrono, 1 January of year 1.
year_month_day ToYearMonthDay(std::int64_t ticks) {
    return year_month_day(sys_days(days(ticks / TimeSpan::kTicksPerDay - kDaysTo1970)));
}

std::int64_t CheckedTicks(std::int64_t ticks) {
    if (ticks < 0 || ticks > DateTime::kMaxTicks) throw std::out_of_range("a date outside the years 1 to 9999");
    return ticks;
}

std::int64_t DateToTicks(int y, int m, int d) {
    if (y < 1 || y > 9999 || m < 1 || m > 12 || d < 1 || d > 31) {
        throw std::out_of_range("no such day: " + std::to_string(y) + "-" + std::to_string(m) + "-" +
                                std::to_string(d));
    }
    // The range check above must come first, since DaysInMonth needs a valid month. 30 February
    // 2025 becomes the 28th here.
    const sys_days day = year(y) / m / std::min(d, Date::DaysInMonth(y, m));
    return (day.time_since_epoch().count() + kDaysTo1970) * TimeSpan::kTicksPerDay;
}

void AppendPadded(std::string& text, int number, int width) {
    const std::string digits = std::to_string(number);
    text.append(std::max<int>(0, width - static_cast<int>(digits.size())), '0').append(digits);
}

struct FormatPiece {
    const char* name;
    int width;
};
// The order is that of the `parts` arrays in ToString and TryParseExact, and FormatPieceIndexAt
// counts on six entries: change them together.
constexpr FormatPiece kFormatPieces[] = {{"yyyy", 4}, {"MM", 2}, {"dd", 2}, {"HH", 2}, {"mm", 2}, {"ss", 2}};

// Returns the index of the format piece that begins at `position`, or -1 for an ordinary character.
int FormatPieceIndexAt(const std::string& format, std::size_t position) {
    for (int i = 0; i < 6; ++i) {
        if (format.compare(position, kFormatPieces[i].width, kFormatPieces[i].name) == 0) return i;
    }
    return -1;
}
}  // namespace

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, TimeZoneKind kind) : kind(kind) {
    if (hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 || second > 59) {
        throw std::out_of_range("no such time of day");
    }
    ticks = DateToTicks(year, month, day) + ((hour * 60 + minute) * 60 + second) * TimeSpan::kTicksPerSecond;
}

DateTime DateTime::UtcNow() { return DateTime(Clock::UtcTicks(), TimeZoneKind::Utc); }
DateTime DateTime::Now() { return UtcNow().ToLocalTime(); }

int DateTime::Year() const { return static_cast<int>(ToYearMonthDay(ticks).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(ToYearMonthDay(ticks).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(ToYearMonthDay(ticks).day())); }
// 1 January of year 1 is a Monday, hence the + 1. For 1 January 1970, 719163 % 7 is 4, a Thursday.
int DateTime::DayOfWeek() const { return static_cast<int>((ticks / TimeSpan::kTicksPerDay + 1) % 7); }
int DateTime::DayOfYear() const {
    return static_cast<int>((ticks - DateToTicks(Year(), 1, 1)) / TimeSpan::kTicksPerDay) + 1;
}

DateTime DateTime::AddMonths(int months) const {
    const year_month_day day = ToYearMonthDay(ticks);
    // Counts months from January of year 0, so that a change of year needs no special case. 31
    // January 2025 plus one month is 24301, which gives year 2025 and month 2, and DateToTicks
    // shortens the 31st to the 28th. Going back a month then gives 28 January, not the 31st.
    const std::int64_t month = std::int64_t{static_cast<int>(day.year())} * 12 + Month() - 1 + months;
    if (month < 12 || month >= 12 * 10000) throw std::out_of_range("a date outside the years 1 to 9999");
    const int y = static_cast<int>(month / 12), m = static_cast<int>(month % 12) + 1;
    return DateTime(
        DateToTicks(y, m, static_cast<int>(static_cast<unsigned>(day.day()))) + ticks % TimeSpan::kTicksPerDay, kind);
}

DateTime DateTime::ToUniversalTime() const {
    if (kind == TimeZoneKind::Utc) return *this;
    // The offset depends on the UTC time, which is not known yet. The first line makes a guess that is only hours off;
    // the second one takes the offset at that time.
    std::int64_t utc = ticks - Clock::UtcOffsetSeconds(ticks) * TimeSpan::kTicksPerSecond;
    utc = ticks - Clock::UtcOffsetSeconds(utc) * TimeSpan::kTicksPerSecond;
    // Near the ends of the range the offset could lead outside; the result then stops at the end
    // instead of throwing as operator+ does.
    return DateTime(std::clamp<std::int64_t>(utc, 0, kMaxTicks), TimeZoneKind::Utc);
}

DateTime DateTime::ToLocalTime() const {
    if (kind == TimeZoneKind::Local) return *this;
    // Here `ticks` already counts as UTC, so one look-up of the offset is enough.
    const std::int64_t local = ticks + Clock::UtcOffsetSeconds(ticks) * TimeSpan::kTicksPerSecond;
    return DateTime(std::clamp<std::int64_t>(local, 0, kMaxTicks), TimeZoneKind::Local);
}

std::string DateTime::ToString(const std::string& format) const {
    const int parts[] = {Year(), Month(), Day(), Hour(), Minute(), Second()};
    std::string text;
    for (std::size_t i = 0; i < format.size();) {
        const int piece = FormatPieceIndexAt(format, i);
        if (piece < 0) {
            text += format[i++];
        } else {
            AppendPadded(text, parts[piece], kFormatPieces[piece].width);
            i += kFormatPieces[piece].width;
        }
    }
    return text;
}

bool DateTime::TryParseExact(const std::string& text, const std::string& format, DateTime& result) {
    int parts[] = {1, 1, 1, 0, 0, 0};
    std::size_t textIndex = 0;
    for (std::size_t i = 0; i < format.size();) {
        const int piece = FormatPieceIndexAt(format, i);
        if (piece < 0) {
            if (textIndex >= text.size() || text[textIndex++] != format[i++]) return false;
            continue;
        }
        // The default must go before digits are added; with the 1 left in place, day 25 would
        // become 125. The text needs exactly as many digits as the piece has letters, so
        // "2025-1-31" does not match yyyy-MM-dd.
        parts[piece] = 0;
        for (int digit = 0; digit < kFormatPieces[piece].width; ++digit, ++textIndex) {
            if (textIndex >= text.size() || text[textIndex] < '0' || text[textIndex] > '9') return false;
            parts[piece] = parts[piece] * 10 + text[textIndex] - '0';
        }
        i += kFormatPieces[piece].width;
    }
    // Parsing rejects 31 February, while the constructor would turn it into the last day of February.
    if (textIndex != text.size() || parts[0] < 1 || parts[1] < 1 || parts[1] > 12 || parts[2] < 1 ||
        parts[2] > Date::DaysInMonth(parts[0], parts[1]) || parts[3] > 23 || parts[4] > 59 || parts[5] > 59) {
        return false;
    }
    // Set only on success, so TryParse can try one format after another on the same `result`. The
    // kind is Unspecified.
    result = DateTime(parts[0], parts[1], parts[2], parts[3], parts[4], parts[5]);
    return true;
}

bool DateTime::TryParse(const std::string& text, DateTime& result) {
    for (const char* day : {"yyyy-MM-dd", "yyyy/MM/dd"}) {
        for (const char* time : {"", " HH:mm", " HH:mm:ss"}) {
            if (TryParseExact(text, std::string(day) + time, result)) return true;
        }
    }
    return false;
}

DateTime operator+(DateTime a, TimeSpan b) {
    std::int64_t ticks = 0;
    // A sum that overflows has no usable value; -1 makes CheckedTicks throw.
    if (__builtin_add_overflow(a.ticks, b.ticks, &ticks)) ticks = -1;
    return DateTime(CheckedTicks(ticks), a.kind);
}

Date Date::Today() { return Date(DateTime::Now().Midnight()); }

bool Date::IsLeapYear(int year) { return std::chrono::year(year).is_leap(); }

int Date::DaysInMonth(int year, int month) {
    const year_month_day_last lastDay = std::chrono::year(year) / month / std::chrono::last;
    return static_cast<int>(static_cast<unsigned>(lastDay.day()));
}

void Date::SetWeekDay(int year, int weekNum, int weekDay) {
    const Date january1(year, 1, 1);
    // 1 January 2025 is a Wednesday, so this is 2. Week 1, day 1 then adds 1 + 7 - 2 - 8 = -2 days
    // and gives Monday, 30 December 2024: the first week may begin in the year before.
    const int daysSinceMonday = (january1.DayOfWeek() + 6) % 7;
    *this = january1.AddDays(weekDay + 7 * weekNum - daysSinceMonday - 8);
}

int Date::ToInt() const {
    const year_month_day day = ToYearMonthDay(Ticks());
    return static_cast<int>(day.year()) * 10000 + Month() * 100 + static_cast<int>(static_cast<unsigned>(day.day()));
}

std::string Date::ToString(const std::string& format) const {
    return _dt.ToString(format == "O" || format == "o" || format == "s" ? "yyyy-MM-dd" : format);
}

// A time in the text is kept, so the Date may differ under == from the same day at midnight;
// IsSameDay ignores the time.
bool Date::TryParse(const std::string& text, Date& result) { return DateTime::TryParse(text, result._dt); }
bool Date::TryParseExact(const std::string& text, const std::string& format, Date& result) {
    return DateTime::TryParseExact(text, format, result._dt);
}

Date Date::Parse(const std::string& text) {
    Date result;
    if (!TryParse(text, result)) throw std::invalid_argument("not a date: " + text);
    return result;
}

Date Date::ParseExact(const std::string& text, const std::string& format) {
    Date result;
    if (!TryParseExact(text, format, result)) throw std::invalid_argument("not a date: " + text);
    return result;
}

Date Date::GetNextDate(int year, int month, int day) {
    const Date date(year, month, day), today = TheAppCallbacks().Today();
    // Month and day are passed on as given, so 29 February is fitted to the new year afresh: the
    // 28th, or the 29th in a leap year.
    return date < today ? Date(today.Year() + 1, month, day) : date;
}

Date DateTimeExtensions::GetNextDate(Date date) { return Date::GetNextDate(date.Year(), date.Month(), date.Day()); }
