// Real time. The start-up clock is anchored to the device's clock once and then counts on by itself, so that changing
// the device's clock while the game runs does not move it: energy, cool-downs and offers live by it. Unix stamps are
// true ones, whatever the zone. Read on any thread.
#pragma once

#include <atomic>
#include <string>

#include "core/Date.h"

// Counts from an anchor by the machine's own counter; the first use anchors it.
class StartupClock {
public:
    void Startup();
    DateTime UtcNow();

private:
    std::atomic<std::int64_t> anchor_ = 0;  // ticks at the counter's zero; 0 before the first use
};

namespace TimeUtils {
inline std::atomic<bool> isGetServertime = false;
inline std::atomic<TimeSpan> serverLocalTimeSpan = TimeSpan{};  // the server's UTC time minus the start-up clock

void Startup();  // anchors the start-up clock anew
DateTime UTCNowByStartup();
std::int64_t UTCTimeStampByStartup();  // milliseconds
DateTime TomorrowZeroByStartup();      // 00:00 of the next UTC day
// Of something that holds for the day that ends at this moment. An end beyond the next midnight was written before the
// device's clock was set back.
bool IsDayOver(DateTime end);
DateTime AddMMWhithUtcStart(std::int64_t ms);
// The server's UTC time, as far as its offset is known; else the start-up clock.
DateTime ServerNow();
inline Date ServerDate() { return Date(ServerNow()); }

// ── Unix stamps, in seconds and with Ex in milliseconds; an unmarked time counts as local ──
std::int64_t Now();
std::int64_t NowEx();
std::int64_t ToUnixStamp(DateTime time);
std::int64_t ToUnixStampEx(DateTime time);
DateTime ToDateTime(std::int64_t seconds);  // local
DateTime ToDateTimeEx(std::int64_t ms);
std::int64_t TimeOfToday();  // 00:00 of the local day
std::int64_t TimeOfWeek();   // ... of its last Sunday
std::int64_t GetNowUtcTameStamp();
std::int64_t GetNowUtcTameStampEx();

bool IsToday(DateTime time);
DateTime UtcNow();
int GetDays(DateTime start, DateTime end);  // whole days, cut toward zero

std::string FormatDateTime(std::int64_t seconds);                                // hh:mm:ss without whole days
std::string GetTimeString(std::int64_t seconds);                                 // 25:01:01
std::string FormatStartTimeToEndTime(std::int64_t startMs, std::int64_t endMs);  // (2025/07/01~2025/07/14)
std::string FomateDataWithSlash(std::int64_t ms);                                // 2025/07/01 14:00
}  // namespace TimeUtils
