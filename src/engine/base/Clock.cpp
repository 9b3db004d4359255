#include "engine/base/Clock.h"

#include <stdlib.h>
#include <time.h>

#include <atomic>
#include <cmath>
#include <string>

namespace {
constexpr std::int64_t kTicks = 10'000'000;                   // per second
constexpr std::int64_t kUnixStart = 621'355'968'000'000'000;  // 1970 in ticks since year 1

std::int64_t MachineTicks(clockid_t clock) {
    timespec now{};
    clock_gettime(clock, &now);
    return now.tv_sec * kTicks + now.tv_nsec / 100;
}

struct Frames {
    double delta = 0, unscaledDelta = 0, time = 0, unscaledTime = 0;
    std::int64_t frame = 0;
    float scale = 1;
};
Frames frames;

// The device clocks are read by other threads too.
std::int64_t startTicks = MachineTicks(CLOCK_MONOTONIC);
std::atomic<bool> driven = false;
std::atomic<double> drivenSeconds = 0;  // since Drive(), without the time since Run()
std::atomic<std::int64_t> realBase = 0, systemBase = 0, utcBase = 0;
bool held = false;

std::atomic<std::int64_t> runsSince = 0;  // the machine's ticks at the call of Run(), or 0

std::int64_t DrivenTicks() {
    const std::int64_t passed = runsSince > 0 ? MachineTicks(CLOCK_MONOTONIC) - runsSince : 0;
    return std::llround(drivenSeconds * kTicks + passed);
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

double Clock::RealSeconds() {
    const std::int64_t ticks = driven ? realBase + DrivenTicks() : MachineTicks(CLOCK_MONOTONIC) - startTicks;
    return static_cast<double>(ticks) / kTicks;
}

std::int64_t Clock::SystemMilliseconds() {
    return (driven ? systemBase + DrivenTicks() : MachineTicks(CLOCK_BOOTTIME)) / (kTicks / 1000);
}

std::int64_t Clock::UtcTicks() { return driven ? utcBase + DrivenTicks() : kUnixStart + MachineTicks(CLOCK_REALTIME); }

int Clock::ZoneSeconds(std::int64_t utcTicks) {
    const std::int64_t ticks = utcTicks - kUnixStart;
    const time_t seconds = ticks / kTicks - (ticks % kTicks < 0);
    tm local{};
    return localtime_r(&seconds, &local) ? static_cast<int>(local.tm_gmtoff) : 0;
}

void Clock::Drive() {
    if (driven) return;
    realBase = MachineTicks(CLOCK_MONOTONIC) - startTicks;
    systemBase = MachineTicks(CLOCK_BOOTTIME);
    utcBase = kUnixStart + MachineTicks(CLOCK_REALTIME);
    drivenSeconds = 0;
    driven = true;
}

bool Clock::Driven() { return driven; }

void Clock::SetUtcTicks(std::int64_t ticks) {
    Drive();
    utcBase = ticks - DrivenTicks();
}

void Clock::Advance(double seconds) {
    Drive();
    drivenSeconds = drivenSeconds + seconds;
}

void Clock::Sleep(double seconds) {
    Drive();
    const std::int64_t ticks = std::llround(seconds * kTicks);
    systemBase += ticks;
    utcBase += ticks;
}

void Clock::Hold(bool hold) {
    Drive();
    held = hold;
}

void Clock::Run() {
    Drive();
    drivenSeconds = static_cast<double>(DrivenTicks()) / kTicks;
    runsSince = MachineTicks(CLOCK_MONOTONIC);
}

void Clock::SetZone(const char* name) {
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
    SetZone(nullptr);
}
