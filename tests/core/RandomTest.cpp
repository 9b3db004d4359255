/*
 * Tests the random helpers of several namespaces on top of one shared generator that can be
 * seeded. The first test runs a table of calls: CountDraws measures how many numbers a call takes
 * from RandUtil::seed, then the call is repeated to see which results occur. The second checks
 * that weights and percentages are followed, and the third that one seed repeats a shuffle and
 * three sources together. The generators are global state, so each test seeds them through
 * RandUtil::SeedAll before it relies on a sequence.
 */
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
int CountDraws(const std::function<void()>& call) {
    // The first five numbers for seed 99 are recorded, then the generator is seeded again so that
    // `call` starts from the same place. The number that follows the call shows how far it got:
    // after one draw it equals nextNumbers[1], so the result is 1. A result of 5 means the number
    // was not found, so five or more draws can't be told apart.
    RandUtil::SeedAll(99);
    std::vector<std::uint64_t> nextNumbers;
    for (int i = 0; i < 5; ++i) nextNumbers.push_back(RandUtil::seed.Next());
    RandUtil::SeedAll(99);
    call();
    const std::uint64_t after = RandUtil::seed.Next();
    return static_cast<int>(std::find(nextNumbers.begin(), nextNumbers.end(), after) - nextNumbers.begin());
}

TEST(Random, ResultsStayInRangeAndDrawCountsAreFixed) {
    const struct {
        const char* name;
        std::function<int()> call;
        // Both bounds are inclusive, whatever the tested method does with its own: Range(3, 6)
        // gives 3 to 5, so high is 5. Rows with 0 draws but several results, such as GetPoint(2),
        // take their numbers from somewhere other than RandUtil::seed.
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
        EXPECT_EQ(CountDraws(row.call), row.draws) << row.name;
        std::set<int> results;
        for (int i = 0; i < 3000; ++i) results.insert(row.call());
        EXPECT_GE(*results.begin(), row.low) << row.name;
        EXPECT_LE(*results.rbegin(), row.high) << row.name;
        // The difference is taken in 64 bits, as kMaxInt - kMinInt overflows an int. In a narrow
        // range each value must occur: 3 to 5 needs three distinct results, which 3000 calls are
        // practically certain to give.
        if (std::int64_t{row.high} - row.low < 100) {
            EXPECT_EQ(results.size(), row.high - row.low + 1u) << row.name;
        }
    }
}

TEST(Random, ResultsFollowWeightsAndPercentages) {
    RandUtil::SeedAll(5);
    int hits = 0;
    for (int i = 0; i < 100000; ++i) hits += XShake::PercentageResult(1);
    // One percent of 100000 is 1000, with a standard deviation of about 31, so 150 allows for more
    // than four of them.
    EXPECT_NEAR(hits, 1000, 150);

    const auto weight = [](int n) { return n; };
    const std::vector<int> oneWeighted = {0, 0, 5}, allZero = {0, 0, 0};
    // The result points into the list that was passed in, so addresses are compared. Entries of
    // weight 0 must not be picked.
    for (int i = 0; i < 100; ++i) EXPECT_EQ(Tovra::RandomUtils::WeightRandom(oneWeighted, weight), &oneWeighted[2]);
    EXPECT_EQ(Tovra::RandomUtils::WeightRandom(allZero, weight), nullptr);
}

TEST(Random, SameSeedRepeatsAllSources) {
    const auto drawNumbers = [] {
        RandUtil::SeedAll(2025);
        std::vector<int> list = {1, 2, 3, 4, 5, 6, 7, 8, 9};
        Utility::Shuffle(list);
        for (const int number :
             {RandUtil::Range(0, kMaxInt), Random::Range(0, kMaxInt), Tovra::RandomUtils::Random()}) {
            list.push_back(number);
        }
        return list;
    };
    const auto first = drawNumbers();
    EXPECT_EQ(drawNumbers(), first);
    // Nine shuffled numbers and one from each of the three sources make 12. Two sources that
    // returned the same number would lower the count.
    EXPECT_EQ(std::set<int>(first.begin(), first.end()).size(), 12u);
}
}  // namespace
