#include "core/RandUtil.h"

#include <array>
#include <random>

#include "engine/base/Random.h"

namespace {
// Supplies the seed of each RandomSource that is created without one.
RandomSource& Seeds() {
    static RandomSource& seeds =
        *new RandomSource((std::uint64_t{std::random_device{}()} << 32) | std::random_device{}());
    return seeds;
}
}  // namespace

RandomSource RandUtil::seed;
RandomSource RandUtil::battle;
RandomSource RandUtil::tovra(std::random_device{}());

RandomSource::RandomSource() : state_(Seeds().Next()) {}

namespace {
// All sources that the rules draw from. Seeds() is one of them, because it supplies the seed of each shuffle.
std::array<RandomSource*, 4> MainSources() { return {&RandUtil::seed, &RandUtil::battle, &RandUtil::tovra, &Seeds()}; }
std::array<RandomSource, 4>& SeparateSources() {
    static auto& sources = *[] {
        std::random_device chance;
        return new std::array{RandomSource(chance()), RandomSource(chance()), RandomSource(chance()),
                              RandomSource(chance())};
    }();
    return sources;
}
}  // namespace

void RandUtil::SeparateSequence::Swap() {
    const auto sources = MainSources();
    for (std::size_t i = 0; i < sources.size(); ++i) sources[i]->Swap(SeparateSources()[i]);
}

void RandUtil::SeedAll(std::uint64_t number) {
    Seeds().Seed(number);
    seed.Seed(Seeds().Next());
    tovra.Seed(Seeds().Next());
    Random::Seed(Seeds().Next());
    battle.Seed(Seeds().Next());
    RandomSource aside(~number);
    for (RandomSource& source : SeparateSources()) source.Seed(aside.Next());
}

int RandUtil::Range(int min, int max) {
    if (min == max) return min;
    return static_cast<int>(min < max ? seed.Range(min, max) : seed.Range(max, min));
}

float RandUtil::Range(float min, float max) { return static_cast<float>(min + (max - min) * seed.NextFraction()); }

int XShake::GetPointBetween(int low, int high) {
    if (low == high) return low;
    const std::int64_t smaller = std::min(low, high), larger = std::max(low, high);
    return static_cast<int>(RandUtil::seed.Range(smaller, larger + 1));
}

bool XShake::PercentageResult(int percent) {
    if (percent < 1) return false;
    return percent >= 100 || percent >= GetPointBetween(1, 100);
}

int XShake::GetPoint(int n) { return n < 0 ? 0 : Random::Range(-1, n) + 1; }
bool XShake::GetTrueOrFalse() { return Random::Range(0, 2) == 1; }

int Utility::GetRandomInt(int min, int max) {
    const std::int64_t above = std::int64_t{max} + 1;
    if (above == min) return min;
    return static_cast<int>(min < above ? RandUtil::seed.Range(min, above) : RandUtil::seed.Range(above, min));
}

float Utility::GetRandomFloat(float min, float max) { return RandUtil::Range(min, max); }
bool Utility::GetRandomBool() { return GetRandomInt(0, 1) == 0; }
bool Utility::CheckHitRate(int rate) { return rate >= Random::Range(1, 100); }
