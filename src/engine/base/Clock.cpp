#include "engine/base/Clock.h"

#include <stdlib.h>
#include <time.h>

#include <atomic>
#include <cmath>
#include <string>

namespace {
constexpr std::int64_t kTicksPerSecond = 10'000'000;
constexpr std::int64_t kUnixEpochTicks = 621'355'968'000'000'000;  // 1970 in ticks since year 1

std::int64_t MachineTicks(clockid_t clock) {
    timespec now{};
    clock_gettime(clock, &now);
    return now.tv_sec * kTicksPerSecond + now.tv_nsec / 100;
}

struct Frames {
    double delta = 0, unscaledDelta = 0, time = 0, unscaledTime = 0;
    std::int64_t frame = 0;
    float scale = 1;
};
Frames frames;

std::int64_t startTicks = MachineTicks(CLOCK_MONOTONIC);
// Atomic, because other threads read the device clocks, too.
std::atomic<bool> driven = false;
std::atomic<double> drivenSeconds = 0;  // simulated time since Simulate(); the real time since Run() is added to it
std::atomic<std::int64_t> realBase = 0, systemBase = 0, utcBase = 0;  // the clocks' ticks when drivenSeconds is 0
bool held = false;

std::atomic<std::int64_t> runsSince = 0;  // the machine's ticks at the call of Run(), or 0

std::int64_t SimulatedTicks() {
    const std::int64_t passed = runsSince > 0 ? MachineTicks(CLOCK_MONOTONIC) - runsSince : 0;
    return std::llround(drivenSeconds * kTicksPerSecond + passed);
}
}  // namespace

void Clock::NextFrame(double seconds) {
    frames.unscaledDelta = seconds;
    frames.delta = seconds * frames.scale;
    frames.time += frames.delta;
    frames.unscaledTime += seconds;
    ++frames.frame;
    if (driven && !held) Advance(seconds);
}

float Clock::Delta() { return static_cast<float>(frames.delta); }
float Clock::UnscaledDelta() { return static_cast<float>(frames.unscaledDelta); }
double Clock::Time() { return frames.time; }
double Clock::UnscaledTime() { return frames.unscaledTime; }
std::int64_t Clock::Frame() { return frames.frame; }
void Clock::SetScale(float scale) { frames.scale = scale; }
float Clock::Scale() { return frames.scale; }

double Clock::SecondsSinceStart() {
    const std::int64_t ticks = driven ? realBase + SimulatedTicks() : MachineTicks(CLOCK_MONOTONIC) - startTicks;
    return static_cast<double>(ticks) / kTicksPerSecond;
}

std::int64_t Clock::MillisecondsSinceBoot() {
    return (driven ? systemBase + SimulatedTicks() : MachineTicks(CLOCK_BOOTTIME)) / (kTicksPerSecond / 1000);
}

std::int64_t Clock::UtcTicks() {
    return driven ? utcBase + SimulatedTicks() : kUnixEpochTicks + MachineTicks(CLOCK_REALTIME);
}

int Clock::UtcOffsetSeconds(std::int64_t utcTicks) {
    const std::int64_t ticks = utcTicks - kUnixEpochTicks;
    const time_t seconds = ticks / kTicksPerSecond - (ticks % kTicksPerSecond < 0);
    tm local{};
    return localtime_r(&seconds, &local) ? static_cast<int>(local.tm_gmtoff) : 0;
}

void Clock::Simulate() {
    if (driven) return;
    realBase = MachineTicks(CLOCK_MONOTONIC) - startTicks;
    systemBase = MachineTicks(CLOCK_BOOTTIME);
    utcBase = kUnixEpochTicks + MachineTicks(CLOCK_REALTIME);
    drivenSeconds = 0;
    driven = true;
}

bool Clock::IsSimulated() { return driven; }

void Clock::SetUtcTicks(std::int64_t ticks) {
    Simulate();
    utcBase = ticks - SimulatedTicks();
}

void Clock::Advance(double seconds) {
    Simulate();
    drivenSeconds = drivenSeconds + seconds;
}

void Clock::SimulateSleep(double seconds) {
    Simulate();
    const std::int64_t ticks = std::llround(seconds * kTicksPerSecond);
    systemBase += ticks;
    utcBase += ticks;
}

void Clock::SetFrozen(bool hold) {
    Simulate();
    held = hold;
}

void Clock::Run() {
    Simulate();
    drivenSeconds = static_cast<double>(SimulatedTicks()) / kTicksPerSecond;
    runsSince = MachineTicks(CLOCK_MONOTONIC);
}

void Clock::SetTimeZone(const char* name) {
    static const char* const machine = getenv("TZ");
    static const std::string kept = machine ? machine : "";
    if (name) {
        setenv("TZ", name, 1);
    } else if (machine) {
        setenv("TZ", kept.c_str(), 1);
    } else {
        unsetenv("TZ");
    }
    tzset();
}

void Clock::Reset() {
    frames = {};
    driven = false;
    held = false;
    runsSince = 0;
    startTicks = MachineTicks(CLOCK_MONOTONIC);
    SetTimeZone(nullptr);
}
