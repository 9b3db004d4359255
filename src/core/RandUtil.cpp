/*
 * Holds the sources behind the rules' random numbers and turns their raw draws into ranges,
 * chances and yes-or-no results. One extra source hands out seeds to sources created without one.
 * A second set of four mirrors the main ones, and swapping exchanges the states in pairs, so
 * callers keep using the same objects.
 */
#include "core/RandUtil.h"

#include <array>
#include <random>

#include "engine/base/Random.h"

namespace {
// Supplies the seed of each RandomSource that is created without one.
RandomSource& SeedSource() {
    // Created at the first call, so that it exists when the globals below need their seeds, and
    // never destroyed. Each random_device call yields 32 bits, so two fill the 64.
    static RandomSource& seeds =
        *new RandomSource((std::uint64_t{std::random_device{}()} << 32) | std::random_device{}());
    return seeds;
}
}  // namespace

RandomSource RandUtil::seed;
RandomSource RandUtil::battle;
RandomSource RandUtil::tovra(std::random_device{}());

RandomSource::RandomSource() : state_(SeedSource().Next()) {}

namespace {
// All sources that the rules draw from. SeedSource() is one of them, because it supplies the seed of each shuffle.
std::array<RandomSource*, 4> MainSources() {
    return {&RandUtil::seed, &RandUtil::battle, &RandUtil::tovra, &SeedSource()};
}
std::array<RandomSource, 4>& SeparateSources() {
    static auto& sources = *[] {
        std::random_device device;
        return new std::array{RandomSource(device()), RandomSource(device()), RandomSource(device()),
                              RandomSource(device())};
    }();
    return sources;
}
}  // namespace

void RandUtil::ScopedSeparateSources::Swap() {
    const auto sources = MainSources();
    // A second swap puts the main states back as they were, while the separate ones keep their
    // progress.
    for (std::size_t i = 0; i < sources.size(); ++i) sources[i]->Swap(SeparateSources()[i]);
}

void RandUtil::SeedAll(std::uint64_t number) {
    // Must come first, as the sources below take their seeds from it. Reordering those draws would
    // give them other seeds for the same number.
    SeedSource().Seed(number);
    seed.Seed(SeedSource().Next());
    tovra.Seed(SeedSource().Next());
    Random::Seed(SeedSource().Next());
    battle.Seed(SeedSource().Next());
    RandomSource separateSeeds(~number);
    for (RandomSource& source : SeparateSources()) source.Seed(separateSeeds.Next());
}

int RandUtil::Range(int min, int max) {
    if (min == max) return min;
    return static_cast<int>(min < max ? seed.Range(min, max) : seed.Range(max, min));
}

float RandUtil::Range(float min, float max) { return static_cast<float>(min + (max - min) * seed.NextFraction()); }

int XShake::GetPointBetween(int low, int high) {
    if (low == high) return low;
    const std::int64_t smaller = std::min(low, high), larger = std::max(low, high);
    // The sum is 64-bit, so the largest int as a bound doesn't overflow.
    return static_cast<int>(RandUtil::seed.Range(smaller, larger + 1));
}

bool XShake::PercentageResult(int percent) {
    if (percent < 1) return false;
    return percent >= 100 || percent >= GetPointBetween(1, 100);
}

int XShake::GetPoint(int n) { return n < 0 ? 0 : Random::Range(-1, n) + 1; }
bool XShake::GetTrueOrFalse() { return Random::Range(0, 2) == 1; }

int Utility::GetRandomInt(int min, int max) {
    // For (3, 3) this is 4, so Range(3, 4) still draws a number and returns 3.
    const std::int64_t exclusiveMax = std::int64_t{max} + 1;
    if (exclusiveMax == min) return min;
    return static_cast<int>(min < exclusiveMax ? RandUtil::seed.Range(min, exclusiveMax)
                                               : RandUtil::seed.Range(exclusiveMax, min));
}

float Utility::GetRandomFloat(float min, float max) { return RandUtil::Range(min, max); }
bool Utility::GetRandomBool() { return GetRandomInt(0, 1) == 0; }
bool Utility::CheckHitRate(int rate) { return rate >= Random::Range(1, 100); }
