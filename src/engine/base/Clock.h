// All clocks of the program. After Drive, as in drive files and most tests, they stand still until a frame or one of
// the calls below moves them.
#pragma once

#include <cstdint>

namespace Clock {
// ── frames ──
constexpr float kFixedStep = 0.02f;  // seconds per frame, for animations that count frames instead of time
void NextFrame(double seconds);      // moves Time, UnscaledTime and, when driven and not held, the device clocks
float Delta();                       // seconds of this frame, scaled
float UnscaledDelta();
double Time();  // seconds: the sum of all Delta()
double UnscaledTime();
std::int64_t Frame();  // frames since the start
void SetScale(float scale);
float Scale();

// ── the device ──
double RealSeconds();                    // since the start of the program; stands still while the machine sleeps
std::int64_t SystemMilliseconds();       // since the machine started; also counts while it sleeps
std::int64_t UtcTicks();                 // units of 100 ns since 0001-01-01 00:00 UTC
int ZoneSeconds(std::int64_t utcTicks);  // local time minus UTC at that moment

// From now on only frames and the calls below move the device clocks, no longer the machine.
void Drive();
bool Driven();
void SetUtcTicks(std::int64_t ticks);  // as when the player sets the device's clock: no other clock changes
void Advance(double seconds);          // time passes without frames: moves all device clocks
void Sleep(double seconds);            // the machine sleeps: moves all device clocks but RealSeconds
void Hold(bool hold);                  // true: frames don't move the device clocks any more
void Run();                            // device clocks also advance by themselves, as fast as the machine's
void SetZone(const char* name);        // "Europe/Berlin"; null for the machine's
void Reset();                          // as at the start of the program
}  // namespace Clock
