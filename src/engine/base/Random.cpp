#include "engine/base/Random.h"

#include <atomic>
#include <random>

namespace {
// The initial state for the next thread that uses Random for the first time.
std::atomic<std::uint64_t>& NextThreadSeed() {
    static auto& seed =
        *new std::atomic<std::uint64_t>((std::uint64_t{std::random_device{}()} << 32) | std::random_device{}());
    return seed;
}

std::uint64_t& State() {
    thread_local std::uint64_t state = NextThreadSeed().fetch_add(0xD1342543DE82EF95);
    return state;
}

// splitmix64: small, fast and good enough for animations.
std::uint64_t Next() {
    std::uint64_t x = State() += 0x9E3779B97F4A7C15;
    x = (x ^ (x >> 30)) * 0xBF58476D1CE4E5B9;
    x = (x ^ (x >> 27)) * 0x94D049BB133111EB;
    return x ^ (x >> 31);
}
}  // namespace

float Random::Range(float low, float high) {
    return low + (high - low) * (static_cast<float>(Next() >> 40) / static_cast<float>((1 << 24) - 1));
}

int Random::Range(int low, int high) {
    if (low >= high) return low;
    const std::uint64_t size = static_cast<std::int64_t>(high) - low;
    return static_cast<int>(low + static_cast<std::int64_t>((Next() >> 32) * size >> 32));
}

void Random::Seed(std::uint64_t seed) {
    State() = seed;
    NextThreadSeed() = ~seed;
}
