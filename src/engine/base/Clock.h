// All clocks of the program. After a call of Simulate, as in most tests and for drive files (the scripts in
// tests/drive), the clocks stand still until a frame or one of the calls below moves them.
#pragma once

#include <cstdint>

namespace Clock {
// ── frames ──
constexpr float kFixedFrameSeconds = 0.02f;  // seconds per frame, for animations that count frames instead of time
void BeginFrame(double seconds);  // moves Time and UnscaledTime; after Simulate also the device clocks, unless frozen
float DeltaTime();                // scaled length of this frame, in seconds
float UnscaledDeltaTime();
double Time();  // seconds: the sum of all DeltaTime()
double UnscaledTime();
std::int64_t FrameCount();  // frames since the start
void SetTimeScale(float scale);
float TimeScale();

// ── the device ──
double SecondsSinceStart();                   // since the start of the program; stands still while the machine sleeps
std::int64_t MillisecondsSinceBoot();         // since the machine started; also counts while it sleeps
std::int64_t UtcTicks();                      // units of 100 ns since 0001-01-01 00:00 UTC
int UtcOffsetSeconds(std::int64_t utcTicks);  // local time minus UTC at that moment

// Simulates the device clocks: from now on, only frames and the calls below move them. SetUtcTicks, Advance,
// SimulateDeviceSleep, SetFrozen and RunInRealTime begin with this, too.
void Simulate();
bool IsSimulated();
void SetUtcTicks(std::int64_t ticks);      // like a player who sets the device's clock: no other clock changes
void Advance(double seconds);              // simulates time without frames: moves all device clocks
void SimulateDeviceSleep(double seconds);  // moves all device clocks except SecondsSinceStart
void SetFrozen(bool frozen);               // true: frames don't move the device clocks any more
void RunInRealTime();                      // the device clocks also advance by themselves, in real time
void SetTimeZone(const char* name);        // "Europe/Berlin"; null for the machine's
void Reset();                              // restores the state at the start of the program
}  // namespace Clock
