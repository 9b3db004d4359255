// Real time, for any thread. The start-up clock reads the device's clock when the game starts and then runs by itself:
// otherwise players could change the device's clock while the game runs, to gain energy or end a cooldown. Unix
// timestamps count in UTC, whatever the time zone.
#pragma once

#include <atomic>
#include <string>

#include "core/Date.h"

// Reads the device's clock only at Startup, or at the first use, and then follows the machine's uptime.
class StartupClock {
public:
    void Startup();
    DateTime UtcNow();

private:
    std::atomic<std::int64_t> bootTicks_ = 0;  // UTC ticks when the machine started; 0 before the first use
};

namespace TimeUtils {
inline std::atomic<bool> isGetServertime = false;               // true once the time server has answered
inline std::atomic<TimeSpan> serverLocalTimeSpan = TimeSpan{};  // the server's UTC time minus the start-up clock

void Startup();  // sets the start-up clock to the device's clock again
DateTime UTCNowByStartup();
std::int64_t UTCTimeStampByStartup();  // milliseconds
DateTime TomorrowZeroByStartup();      // 00:00 of the next UTC day
// Returns true if the midnight `endOfDay` has passed, and also if it is later than the next midnight: then it was saved
// before the device's clock was set back.
bool IsDayOver(DateTime endOfDay);
DateTime AddMMWhithUtcStart(std::int64_t ms);  // the UTC time of a Unix timestamp in milliseconds
// The server's UTC time, or the start-up clock while the server's offset is not known.
DateTime ServerNow();
inline Date ServerDate() { return Date(ServerNow()); }

// ── Unix timestamps: in seconds, with Ex in milliseconds. Unspecified times count as local ──
std::int64_t Now();
std::int64_t NowEx();
std::int64_t ToUnixStamp(DateTime time);
std::int64_t ToUnixStampEx(DateTime time);
DateTime ToDateTime(std::int64_t seconds);  // returns local time
DateTime ToDateTimeEx(std::int64_t ms);
std::int64_t TimeOfToday();  // 00:00 of the local day
std::int64_t TimeOfWeek();   // 00:00 of the last Sunday, which may be today
std::int64_t GetNowUtcTameStamp();
std::int64_t GetNowUtcTameStampEx();

bool IsToday(DateTime time);
DateTime UtcNow();
int GetDays(DateTime start, DateTime end);  // whole days; fractions are dropped

std::string FormatDateTime(std::int64_t seconds);  // returns hh:mm:ss; whole days are dropped
std::string GetTimeString(std::int64_t seconds);   // like 25:01:01; hours may exceed 24
std::string FormatStartTimeToEndTime(std::int64_t startMs, std::int64_t endMs);  // like (2025/07/01~2025/07/14)
std::string FomateDataWithSlash(std::int64_t ms);                                // like 2025/07/01 14:00
}  // namespace TimeUtils
