#include <gtest/gtest.h>

#include <functional>
#include <limits>
#include <set>

#include "core/RandUtil.h"
#include "core/Utility.h"
#include "core/tovra/TovraUtil.h"
#include "engine/base/Random.h"

namespace {
constexpr int kMaxInt = std::numeric_limits<int>::max(), kMinInt = std::numeric_limits<int>::min();

// Returns how many numbers `call` takes from the shared generator.
int Draws(const std::function<void()>& call) {
    RandUtil::SeedAll(99);
    std::vector<std::uint64_t> next;
    for (int i = 0; i < 5; ++i) next.push_back(RandUtil::seed.Next());
    RandUtil::SeedAll(99);
    call();
    const std::uint64_t after = RandUtil::seed.Next();
    return static_cast<int>(std::find(next.begin(), next.end(), after) - next.begin());
}

TEST(Random, ResultsStayInRangeWithAFixedNumberOfDraws) {
    const struct {
        const char* name;
        std::function<int()> call;
        int low, high, draws;
    } rows[] = {
        {"Range", [] { return RandUtil::Range(3, 6); }, 3, 5, 1},
        {"Range reversed", [] { return RandUtil::Range(6, 3); }, 3, 5, 1},
        {"Range equal", [] { return RandUtil::Range(5, 5); }, 5, 5, 0},
        {"Range widest", [] { return RandUtil::Range(kMinInt, kMaxInt); }, kMinInt, kMaxInt - 1, 1},
        {"Range float", [] { return static_cast<int>(RandUtil::Range(3.f, 5.f)); }, 3, 4, 1},
        {"GetRandomInt", [] { return Utility::GetRandomInt(3, 5); }, 3, 5, 1},
        {"GetRandomInt equal", [] { return Utility::GetRandomInt(5, 5); }, 5, 5, 1},
        {"GetRandomInt none", [] { return Utility::GetRandomInt(6, 5); }, 6, 6, 0},
        {"GetRandomInt widest", [] { return Utility::GetRandomInt(kMinInt, kMaxInt); }, kMinInt, kMaxInt, 1},
        {"GetRandomInt top", [] { return Utility::GetRandomInt(kMaxInt, kMaxInt); }, kMaxInt, kMaxInt, 1},
        {"GetRandomBool", [] { return int{Utility::GetRandomBool()}; }, 0, 1, 1},
        {"RandomStr", [] { return std::stoi(Utility::RandomStr("3,4,5", ",")); }, 3, 5, 1},
        {"GetPointBetween", [] { return XShake::GetPointBetween(9, 3); }, 3, 9, 1},
        {"GetPointBetween equal", [] { return XShake::GetPointBetween(5, 5); }, 5, 5, 0},
        {"PercentageResult 0", [] { return int{XShake::PercentageResult(0)}; }, 0, 0, 0},
        {"PercentageResult 1", [] { return int{XShake::PercentageResult(1)}; }, 0, 1, 1},
        {"PercentageResult 100", [] { return int{XShake::PercentageResult(100)}; }, 1, 1, 0},
        {"GetPoint", [] { return XShake::GetPoint(2); }, 0, 2, 0},
        {"GetPoint widest", [] { return XShake::GetPoint(kMaxInt); }, 0, kMaxInt, 0},
        {"GetPoint below", [] { return XShake::GetPoint(-3); }, 0, 0, 0},
        {"CheckHitRate", [] { return int{Utility::CheckHitRate(99)}; }, 1, 1, 0},
        {"Tovra Range", [] { return Tovra::RandomUtils::Range(3, 3); }, 3, 3, 0},
        {"Tovra Random", [] { return Tovra::RandomUtils::Random(7); }, 0, 6, 0},
    };
    for (const auto& row : rows) {
        EXPECT_EQ(Draws(row.call), row.draws) << row.name;
        std::set<int> seen;
        for (int i = 0; i < 3000; ++i) seen.insert(row.call());
        EXPECT_GE(*seen.begin(), row.low) << row.name;
        EXPECT_LE(*seen.rbegin(), row.high) << row.name;
        if (std::int64_t{row.high} - row.low < 100) {
            EXPECT_EQ(seen.size(), row.high - row.low + 1u) << row.name;
        }
    }
}

TEST(Random, ResultsFollowWeightsAndPercentages) {
    RandUtil::SeedAll(5);
    int hits = 0;
    for (int i = 0; i < 100000; ++i) hits += XShake::PercentageResult(1);
    EXPECT_NEAR(hits, 1000, 150);

    const auto weight = [](int n) { return n; };
    const std::vector<int> one = {0, 0, 5}, none = {0, 0, 0};
    for (int i = 0; i < 100; ++i) EXPECT_EQ(Tovra::RandomUtils::WeightRandom(one, weight), &one[2]);
    EXPECT_EQ(Tovra::RandomUtils::WeightRandom(none, weight), nullptr);
}

TEST(Random, OneSeedRepeatsEverySource) {
    const auto play = [] {
        RandUtil::SeedAll(2025);
        std::vector<int> list = {1, 2, 3, 4, 5, 6, 7, 8, 9};
        Utility::Shuffle(list);
        for (const int number :
             {RandUtil::Range(0, kMaxInt), Random::Range(0, kMaxInt), Tovra::RandomUtils::Random()}) {
            list.push_back(number);
        }
        return list;
    };
    const auto first = play();
    EXPECT_EQ(play(), first);
    EXPECT_EQ(std::set<int>(first.begin(), first.end()).size(), 12u);
}
}  // namespace
