// Compares a figure, such as the time that some work takes, with a yardstick: the same figure for other work. Times are
// measured alternately in the same run, so that a noisy machine disturbs both alike.
#pragma once

#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <fstream>
#include <functional>
#include <vector>

// Seconds of a steady clock. Only the difference between two calls has a meaning.
inline double SteadySeconds() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}
// Seconds of processor time that this thread has used.
inline double CpuSeconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

// The memory that the process occupies now.
inline double ResidentMegabytes() {
    std::ifstream statm("/proc/self/statm");
    double total = 0, resident = 0;
    statm >> total >> resident;
    return resident * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1e6;
}

inline double Median(std::vector<double> values) {
    const auto middle = values.begin() + static_cast<std::ptrdiff_t>(values.size() / 2);
    std::nth_element(values.begin(), middle, values.end());
    return *middle;
}

// The mean time of a call. All `calls` together must take long enough to be measured.
inline double SecondsPerCall(const std::function<void()>& work, int calls, double (*now)() = &SteadySeconds) {
    const double start = now();
    for (int i = 0; i < calls; ++i) work();
    return (now() - start) / calls;
}

inline int CountCallsWithin(const std::function<void()>& work, double seconds, double (*now)() = &CpuSeconds) {
    int calls = 0;
    const double start = now();
    do {
        work();
        ++calls;
    } while (now() - start < seconds);
    return calls;
}

// Prints a figure, its yardstick and their ratio. Returns false when the ratio is above `maxRatio`.
inline bool CheckRatio(const char* name, double value, const char* unit, const char* yardstick, double yardstickValue,
                       double maxRatio) {
    const double ratio = value / yardstickValue;
    std::printf("%-44s %10.3f %-2s  %-36s %10.3f %-2s  ratio %8.3f  wanted %g%s\n", name, value, unit, yardstick,
                yardstickValue, unit, ratio, maxRatio, ratio <= maxRatio ? "" : "  TOO MUCH");
    return ratio <= maxRatio;
}

// Seconds that the measured work and its yardstick took, one right after the other.
struct Times {
    double figure, yardstick;
};

// Judges the round whose ratio is the median. Shared machines may run at half their speed for seconds, which distorts
// few ratios. With separate medians, one time could come from a slow phase and the other from a fast one.
inline bool CheckMedianRatio(const char* name, const char* yardstick, double maxRatio, int rounds,
                             const std::function<Times()>& round) {
    std::vector<Times> measurements(static_cast<std::size_t>(rounds));
    std::ranges::generate(measurements, round);
    const auto middle = measurements.begin() + rounds / 2;
    std::ranges::nth_element(measurements, middle, {},
                             [](const Times& times) { return times.figure / times.yardstick; });
    return CheckRatio(name, middle->figure * 1e6, "us", yardstick, middle->yardstick * 1e6, maxRatio);
}

// Compares the time that `work` takes with that of `yardstickWork`, in 15 rounds. Pass &SteadySeconds when the work
// waits for the disk or the network.
inline bool CompareTimes(const char* name, const std::function<void()>& work, const char* yardstick,
                         const std::function<void()>& yardstickWork, double maxRatio, double (*now)() = &CpuSeconds) {
    const int workCalls = CountCallsWithin(work, 0.02, now),
              yardstickCalls = CountCallsWithin(yardstickWork, 0.02, now);
    return CheckMedianRatio(name, yardstick, maxRatio, 15, [&] {
        return Times{SecondsPerCall(work, workCalls, now), SecondsPerCall(yardstickWork, yardstickCalls, now)};
    });
}
