// The random numbers of the rules. Draws are part of them: each operation says whether it takes a number.
#pragma once

#include <atomic>
#include <cstdint>
#include <utility>
#include <vector>

// A stream of uniform numbers. Each draw takes exactly one number. Any thread may draw, without a lock of any kind, not
// even the bus's: two that draw in the same moment may get the same number.
class RandomSource {
public:
    RandomSource();  // seeded unpredictably, or from the seed of SeedAll
    explicit RandomSource(std::uint64_t seed) : state_(seed) {}
    void Seed(std::uint64_t seed) { state_ = seed; }

    std::uint64_t Next() {
        std::uint64_t x = state_.load(std::memory_order_relaxed) + kStep;  // splitmix64
        state_.store(x, std::memory_order_relaxed);
        x = (x ^ (x >> 30)) * 0xBF58476D1CE4E5B9;
        x = (x ^ (x >> 27)) * 0x94D049BB133111EB;
        return x ^ (x >> 31);
    }
    void Swap(RandomSource& other) { state_ = other.state_.exchange(state_); }
    // From `low` to below `high`, which must be greater.
    std::int64_t Range(std::int64_t low, std::int64_t high) {
        __extension__ using Wide = unsigned __int128;
        return low + static_cast<std::int64_t>(Wide(Next()) * static_cast<std::uint64_t>(high - low) >> 64);
    }
    double Unit() { return static_cast<double>(Next() >> 11) * 0x1p-53; }  // from 0 to below 1

private:
    static constexpr std::uint64_t kStep = 0x9E3779B97F4A7C15;
    std::atomic<std::uint64_t> state_;
};

struct RandUtil {
    static RandomSource seed;    // shared by all rules of the career
    static RandomSource battle;  // for the scores of simulated rounds alone
    static RandomSource tovra;   // drawn from by the namespace Tovra

    // From the lower to below the higher bound; equal bounds give that number without a draw.
    static int Range(int min, int max);
    static float Range(float min, float max);

    // Makes all that follows repeatable, on this thread and with one worker at a time: for tests and --seed only.
    static void SeedAll(std::uint64_t number);

    // While one lives, the rules draw from a second set of sources: what is played beside the career takes no number
    // from it, and a career replays from its seed all the same. Main thread, never during a career step.
    class Aside {
    public:
        Aside() { Swap(); }
        ~Aside() { Swap(); }
        Aside(const Aside&) = delete;
        Aside& operator=(const Aside&) = delete;

    private:
        static void Swap();
    };
};

struct XShake {
    static int GetPointBetween(int low, int high);  // both included; no draw when they are equal
    static bool PercentageResult(int percent);      // a draw only from 1 to 99
    // From the engine's generator:
    static int GetPoint(int n);  // from 0 to n
    static bool GetTrueOrFalse();
};

namespace Utility {
int GetRandomInt(int min, int max);  // both included; equal bounds draw, too
float GetRandomFloat(float min, float max);
bool GetRandomBool();
bool CheckHitRate(int rate);  // from the engine's generator: at least a number from 1 to 99

// In place, from a generator of its own.
template <class T>
std::vector<T>& Shuffle(std::vector<T>& list) {
    RandomSource random;
    for (std::size_t n = list.size(); n > 1; --n) {
        std::swap(list[static_cast<std::size_t>(random.Range(0, static_cast<std::int64_t>(n)))], list[n - 1]);
    }
    return list;
}
}  // namespace Utility
