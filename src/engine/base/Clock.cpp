/*
 * Keeps two kinds of time. The frame clock moves only in BeginFrame(); the device clocks (since
 * start, since boot, UTC) read the machine in ticks of 100 nanoseconds. After Simulate() each
 * device clock is a base plus the shared simulated time, which frames, Advance() and
 * RunInRealTime() move on. Functions that alter simulated time call Simulate() themselves, and
 * Reset() goes back to the machine's clocks.
 */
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

struct FrameClock {
    double delta = 0, unscaledDelta = 0, time = 0, unscaledTime = 0;
    std::int64_t frame = 0;
    float scale = 1;
};
FrameClock frameClock;

std::int64_t startTicks = MachineTicks(CLOCK_MONOTONIC);
// Atomic, because other threads read the device clocks, too.
std::atomic<bool> isSimulated = false;
std::atomic<double> simulatedSeconds =
    0;  // simulated time since Simulate(); the real time since RunInRealTime() is added to it
std::atomic<std::int64_t> baseTicksSinceStart = 0, baseTicksSinceBoot = 0,
                          baseUtcTicks = 0;  // the clocks' ticks when simulatedSeconds is 0
bool isFrozen = false;

std::atomic<std::int64_t> realTimeStart = 0;  // the machine's ticks at the call of RunInRealTime(), or 0

// With 1.5 simulated seconds and 2 real seconds since RunInRealTime(), this gives 35,000,000
// ticks.
std::int64_t SimulatedTicks() {
    const std::int64_t passed = realTimeStart > 0 ? MachineTicks(CLOCK_MONOTONIC) - realTimeStart : 0;
    return std::llround(simulatedSeconds * kTicksPerSecond + passed);
}
}  // namespace

void Clock::BeginFrame(double seconds) {
    frameClock.unscaledDelta = seconds;
    // At a scale of 0.5, a frame of 0.02 seconds moves Time() by 0.01, but UnscaledTime() and the
    // simulated device clocks by 0.02.
    frameClock.delta = seconds * frameClock.scale;
    frameClock.time += frameClock.delta;
    frameClock.unscaledTime += seconds;
    ++frameClock.frame;
    // The check matters because Advance() would switch to simulated clocks. Freezing stops only
    // this step; a direct call of Advance() still moves them.
    if (isSimulated && !isFrozen) Advance(seconds);
}

float Clock::DeltaTime() { return static_cast<float>(frameClock.delta); }
float Clock::UnscaledDeltaTime() { return static_cast<float>(frameClock.unscaledDelta); }
double Clock::Time() { return frameClock.time; }
double Clock::UnscaledTime() { return frameClock.unscaledTime; }
std::int64_t Clock::FrameCount() { return frameClock.frame; }
void Clock::SetTimeScale(float scale) { frameClock.scale = scale; }
float Clock::TimeScale() { return frameClock.scale; }

double Clock::SecondsSinceStart() {
    const std::int64_t ticks =
        isSimulated ? baseTicksSinceStart + SimulatedTicks() : MachineTicks(CLOCK_MONOTONIC) - startTicks;
    return static_cast<double>(ticks) / kTicksPerSecond;
}

std::int64_t Clock::MillisecondsSinceBoot() {
    return (isSimulated ? baseTicksSinceBoot + SimulatedTicks() : MachineTicks(CLOCK_BOOTTIME)) /
           (kTicksPerSecond / 1000);
}

std::int64_t Clock::UtcTicks() {
    return isSimulated ? baseUtcTicks + SimulatedTicks() : kUnixEpochTicks + MachineTicks(CLOCK_REALTIME);
}

int Clock::UtcOffsetSeconds(std::int64_t utcTicks) {
    const std::int64_t ticks = utcTicks - kUnixEpochTicks;
    // Rounds down, also before 1970, where plain division would round towards zero: -1 tick gives
    // second -1, and -10,000,000 ticks also give -1.
    const time_t seconds = ticks / kTicksPerSecond - (ticks % kTicksPerSecond < 0);
    tm local{};
    return localtime_r(&seconds, &local) ? static_cast<int>(local.tm_gmtoff) : 0;
}

// Takes the machine's readings as bases, so the clocks go on from the current time without a jump.
// The flag is set last, so other threads don't see simulated mode before its bases are ready.
void Clock::Simulate() {
    if (isSimulated) return;
    baseTicksSinceStart = MachineTicks(CLOCK_MONOTONIC) - startTicks;
    baseTicksSinceBoot = MachineTicks(CLOCK_BOOTTIME);
    baseUtcTicks = kUnixEpochTicks + MachineTicks(CLOCK_REALTIME);
    simulatedSeconds = 0;
    isSimulated = true;
}

bool Clock::IsSimulated() { return isSimulated; }

void Clock::SetUtcTicks(std::int64_t ticks) {
    Simulate();
    // Takes off the simulated time so far, so that UtcTicks() returns `ticks` now: with 30 ticks
    // passed, 100 needs a base of 70.
    baseUtcTicks = ticks - SimulatedTicks();
}

void Clock::Advance(double seconds) {
    Simulate();
    simulatedSeconds = simulatedSeconds + seconds;
}

// SecondsSinceStart() is left out, as it stands for the monotonic clock, which stops while a Linux
// device is suspended; the boot and UTC clocks go on.
void Clock::SimulateDeviceSleep(double seconds) {
    Simulate();
    const std::int64_t ticks = std::llround(seconds * kTicksPerSecond);
    baseTicksSinceBoot += ticks;
    baseUtcTicks += ticks;
}

void Clock::SetFrozen(bool frozen) {
    Simulate();
    isFrozen = frozen;
}

void Clock::RunInRealTime() {
    Simulate();
    // Folds in the real time counted so far before the count restarts, so a second call neither
    // loses time nor adds it twice.
    simulatedSeconds = static_cast<double>(SimulatedTicks()) / kTicksPerSecond;
    realTimeStart = MachineTicks(CLOCK_MONOTONIC);
}

void Clock::SetTimeZone(const char* name) {
    // The first call saves the machine's zone before changing it. The value is copied, since
    // setenv() may invalidate the text from getenv(); afterwards the pointer only tells whether
    // the variable was set.
    static const char* const machineValue = getenv("TZ");
    static const std::string machineZone = machineValue ? machineValue : "";
    if (name) {
        setenv("TZ", name, 1);
    } else if (machineValue) {
        setenv("TZ", machineZone.c_str(), 1);
    } else {
        unsetenv("TZ");
    }
    // Needed because localtime_r() need not read TZ again by itself, and UtcOffsetSeconds() relies
    // on it.
    tzset();
}

// The bases and simulatedSeconds can keep old values, because Simulate() overwrites them before
// they are used again.
void Clock::Reset() {
    frameClock = {};
    isSimulated = false;
    isFrozen = false;
    realTimeStart = 0;
    startTicks = MachineTicks(CLOCK_MONOTONIC);
    SetTimeZone(nullptr);
}
