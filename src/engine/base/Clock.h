// All clocks of the program. Headless and in tests they stand still until a frame or a test moves them.
#pragma once

#include <cstdint>

namespace Clock {
// ── frames ──
constexpr float kFixedStep = 0.02f;
void NextFrame(double seconds);  // moves frame time (scaled), unscaled time and, when driven, every other clock
float Delta();                   // seconds of this frame, scaled
float UnscaledDelta();
double Time();  // sum of scaled frames
double UnscaledTime();
std::int64_t Frame();  // frames since the start
void SetScale(float scale);
float Scale();

// ── the device ──
double RealSeconds();                    // since the start of the program; stands still while the machine sleeps
std::int64_t SystemMilliseconds();       // since the machine started; counts on while it sleeps
std::int64_t UtcTicks();                 // 100 ns since 0001-01-01 00:00 UTC
int ZoneSeconds(std::int64_t utcTicks);  // local time minus UTC at that moment

// From here on device clocks follow the frames and the calls below, not the machine.
void Drive();
bool Driven();
void SetUtcTicks(std::int64_t ticks);  // the player sets the device's clock: nothing else moves
void Advance(double seconds);          // time passes without frames: moves all device clocks
void Sleep(double seconds);            // the machine does: only RealSeconds stands still
void Hold(bool hold);                  // device clocks stand still though frames go on
void Run();                            // they go on by themselves, as quickly as the machine's
void SetZone(const char* name);        // "Europe/Berlin"; null for the machine's
void Reset();                          // as at the start of the program
}  // namespace Clock
