// The random numbers of the game's rules. A career only replays from its seed if the same numbers are drawn in the same
// order, so each function says when it draws none.
#pragma once

#include <atomic>
#include <cstdint>
#include <utility>
#include <vector>

// A stream of uniform random numbers. Next, Range and NextFraction each draw exactly one. Any thread may draw. There is
// no lock and no atomic increment, so two threads that draw at the same moment may get the same number.
class RandomSource {
public:
    RandomSource();  // chooses a random seed, which is repeatable after RandUtil::SeedAll
    explicit RandomSource(std::uint64_t seed) : state_(seed) {}
    void Seed(std::uint64_t seed) { state_ = seed; }

    std::uint64_t Next() {
        std::uint64_t x = state_.load(std::memory_order_relaxed) + kStep;  // the splitmix64 algorithm
        state_.store(x, std::memory_order_relaxed);
        x = (x ^ (x >> 30)) * 0xBF58476D1CE4E5B9;
        x = (x ^ (x >> 27)) * 0x94D049BB133111EB;
        return x ^ (x >> 31);
    }
    void Swap(RandomSource& other) { state_ = other.state_.exchange(state_); }
    // `low` is included, `high` is not and must be greater.
    std::int64_t Range(std::int64_t low, std::int64_t high) {
        __extension__ using Wide = unsigned __int128;
        return low + static_cast<std::int64_t>(Wide(Next()) * static_cast<std::uint64_t>(high - low) >> 64);
    }
    double NextFraction() { return static_cast<double>(Next() >> 11) * 0x1p-53; }  // from 0 to below 1

private:
    static constexpr std::uint64_t kStep = 0x9E3779B97F4A7C15;
    std::atomic<std::uint64_t> state_;
};

struct RandUtil {
    static RandomSource seed;    // shared by all rules of the career
    static RandomSource battle;  // used only for the scores of simulated rounds
    static RandomSource tovra;   // used by the namespace Tovra

    // The lower bound is included, the higher one is not. If both are equal, the int version returns that number and
    // draws no random one.
    static int Range(int min, int max);
    static float Range(float min, float max);

    // Makes all further random numbers repeatable: on this thread, and on worker threads that run one after another.
    // Only for tests and --seed.
    static void SeedAll(std::uint64_t number);

    // While a ScopedSeparateSources exists, the rules draw from a second set of sources. Use it for side competitions,
    // such as tours: otherwise a career would not replay from its seed. Main thread only, never during a career step.
    class ScopedSeparateSources {
    public:
        ScopedSeparateSources() { Swap(); }
        ~ScopedSeparateSources() { Swap(); }
        ScopedSeparateSources(const ScopedSeparateSources&) = delete;
        ScopedSeparateSources& operator=(const ScopedSeparateSources&) = delete;

    private:
        static void Swap();
    };
};

struct XShake {
    static int GetPointBetween(int low, int high);  // both included; draws no number when they are equal
    static bool PercentageResult(int percent);      // draws a number only for 1 to 99
    // These two use the engine's generator (Random.h).
    static int GetPoint(int n);  // from 0 to n, both included; 0 when n is negative
    static bool GetTrueOrFalse();
};

namespace Utility {
// Both bounds are included. Draws a number even if they are equal. For max = min - 1 it returns min and draws none.
int GetRandomInt(int min, int max);
float GetRandomFloat(float min, float max);
bool GetRandomBool();
bool CheckHitRate(int rate);  // true if a random number from 1 to 99 is at most `rate`; uses the engine's generator

// Shuffles in place, with random numbers from a new source.
template <class T>
std::vector<T>& Shuffle(std::vector<T>& list) {
    RandomSource random;
    for (std::size_t n = list.size(); n > 1; --n) {
        std::swap(list[static_cast<std::size_t>(random.Range(0, static_cast<std::int64_t>(n)))], list[n - 1]);
    }
    return list;
}
}  // namespace Utility
