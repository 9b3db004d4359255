#include "core/TimeUtils.h"

#include <cstdlib>

#include "core/Utility.h"
#include "engine/base/Clock.h"

namespace {
constexpr DateTime kUnixEpoch(DateTime::kUnixEpochTicks, TimeZoneKind::Utc);

std::int64_t TicksSinceBoot() { return Clock::MillisecondsSinceBoot() * TimeSpan::kTicksPerMillisecond; }

StartupClock startupClock;
}  // namespace

void StartupClock::Startup() { bootTicks_ = Clock::UtcTicks() - TicksSinceBoot(); }

DateTime StartupClock::UtcNow() {
    if (bootTicks_ == 0) {
        std::int64_t unset = 0;  // if two threads get here at the same time, only one of them sets the anchor
        bootTicks_.compare_exchange_strong(unset, Clock::UtcTicks() - TicksSinceBoot());
    }
    return DateTime(bootTicks_ + TicksSinceBoot(), TimeZoneKind::Utc);
}

void TimeUtils::Startup() { startupClock.Startup(); }
DateTime TimeUtils::UTCNowByStartup() { return startupClock.UtcNow(); }
std::int64_t TimeUtils::UTCTimeStampByStartup() { return ToUnixStampEx(UTCNowByStartup()); }
DateTime TimeUtils::TomorrowZeroByStartup() { return UTCNowByStartup().Midnight() + TimeSpan::FromDays(1); }
bool TimeUtils::IsDayOver(DateTime endOfDay) {
    return endOfDay < UTCNowByStartup() || endOfDay > TomorrowZeroByStartup();
}
DateTime TimeUtils::AddMMWhithUtcStart(std::int64_t ms) { return kUnixEpoch + TimeSpan::FromMilliseconds(ms); }

DateTime TimeUtils::ServerNow() { return UTCNowByStartup() + serverLocalTimeSpan.load(); }

std::int64_t TimeUtils::Now() { return ToUnixStamp(UtcNow()); }
std::int64_t TimeUtils::NowEx() { return ToUnixStampEx(UtcNow()); }
std::int64_t TimeUtils::ToUnixStamp(DateTime time) { return (time.ToUniversalTime() - kUnixEpoch).WholeSeconds(); }
std::int64_t TimeUtils::ToUnixStampEx(DateTime time) {
    return (time.ToUniversalTime() - kUnixEpoch).WholeMilliseconds();
}
DateTime TimeUtils::ToDateTime(std::int64_t seconds) {
    return (kUnixEpoch + TimeSpan::FromSeconds(seconds)).ToLocalTime();
}
DateTime TimeUtils::ToDateTimeEx(std::int64_t ms) { return AddMMWhithUtcStart(ms).ToLocalTime(); }
std::int64_t TimeUtils::TimeOfToday() { return ToUnixStamp(DateTime::Now().Midnight()); }
std::int64_t TimeUtils::TimeOfWeek() {
    const DateTime today = DateTime::Now().Midnight();
    return ToUnixStamp(today - TimeSpan::FromDays(today.DayOfWeek()));
}
std::int64_t TimeUtils::GetNowUtcTameStamp() { return ToUnixStamp(UtcNow()); }
std::int64_t TimeUtils::GetNowUtcTameStampEx() { return ToUnixStampEx(UtcNow()); }

bool TimeUtils::IsToday(DateTime time) { return Date(time).IsSameDay(Date::Today()); }
DateTime TimeUtils::UtcNow() { return DateTime::UtcNow(); }
int TimeUtils::GetDays(DateTime start, DateTime end) { return static_cast<int>((end - start).Days()); }

std::string TimeUtils::FormatDateTime(std::int64_t seconds) { return GetTimeString(std::abs(seconds % 86400)); }

std::string TimeUtils::GetTimeString(std::int64_t seconds) {
    return Utility::FormatStr("{0:00}:{1:00}:{2:00}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

std::string TimeUtils::FormatStartTimeToEndTime(std::int64_t startMs, std::int64_t endMs) {
    return Utility::SafeFormat("({0}~{1})", ToDateTimeEx(startMs).ToString("yyyy/MM/dd"),
                               ToDateTimeEx(endMs).ToString("yyyy/MM/dd"));
}

std::string TimeUtils::FomateDataWithSlash(std::int64_t ms) { return ToDateTimeEx(ms).ToString("yyyy/MM/dd HH:mm"); }
