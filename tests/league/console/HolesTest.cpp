// Plays a few rounds on every hole of the league except for the green challenge. ROUNDS=500 ./test holes plays more and
// prints what it measured. HOLES=3000 plays only holes whose map name begins with 3000, HOLES=b only the birdie stages.
#include <fmt/format.h>
#include <gmock/gmock.h>

#include <atomic>
#include <cmath>
#include <cstdlib>
#include <functional>
#include <thread>

#include "data/conf/AutoLoadConf.h"
#include "data/conf/ConfigManger.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "league/console/HoleTrial.h"

namespace {
#if defined(__SANITIZE_ADDRESS__)
constexpr int kFewRounds = 1;
#else
constexpr int kFewRounds = 12;
#endif

// How far the mean of these values may be off by chance alone. They are strokes or shares. The sum starts at 1 because
// a value that differs by 1 may have been missed by chance.
double Luck(const std::vector<double>& values, double mean) {
    double squares = 1;
    for (const double value : values) squares += (value - mean) * (value - mean);
    return 2.5 * std::sqrt(squares) / static_cast<double>(values.size());
}

const char* const kAsked = std::getenv("ROUNDS");
const int kRounds = kAsked ? std::max(std::atoi(kAsked), 1) : kFewRounds;
const char* const kChosen = std::getenv("HOLES");

// Calls `work` for all numbers below `count`, on all processors.
void ForAll(std::size_t count, const std::function<void(CourseMaps&, std::size_t)>& work) {
    std::atomic<std::size_t> next = 0;
    std::vector<std::jthread> workers;
    for (unsigned i = 0; i < std::thread::hardware_concurrency(); ++i) {
        workers.emplace_back([&] {
            CourseMaps maps;
            for (std::size_t n = next++; n < count; n = next++) work(maps, n);
        });
    }
}

TEST(Holes, AreFair) {
    Log::Quiet(true);
    AutoLoadConf::LoadAll();
    auto holes = LeagueHoles();
    std::erase_if(holes, [&](const HoleCard& hole) { return !hole.map.starts_with(kChosen ? kChosen : ""); });
    std::vector<std::vector<BalanceValue>> found(holes.size());
    ForAll(holes.size(), [&](CourseMaps& maps, std::size_t n) {
        if (const auto* const map = maps.GetMapInfo(holes[n].map)) found[n] = TryHole(*map, holes[n], kRounds);
    });

    const auto bands = ReadBands(*Files::Read("content/balance.csv"));
    std::vector<BalanceValue> lines;
    for (std::size_t n = 0; n < holes.size(); ++n) {
        ASSERT_FALSE(found[n].empty()) << holes[n].map;
        std::string note = fmt::format("note: {:<7}par {}, {} yards ", holes[n].map, holes[n].par, holes[n].yards);
        for (const BandResult& result : Compare(bands, found[n])) {
            const BalanceBand& band = *result.band;
            const auto values = SortedValues(found[n], band.Of, band.Key, band.Measure);
            note += fmt::format("  {} {} {:.2f}", band.Key, band.Measure, result.value);
            if (band.Measure == "otherLine") {
                lines.push_back({band.Of, band.Key, band.Measure, result.value});
                continue;
            }
            const double luck = Luck(values, result.value);
            EXPECT_TRUE(result.value >= band.Low - luck && result.value <= band.High + luck)
                << holes[n].map << ": golfer " << band.Key << ", " << band.Measure << " " << result.value << ", wanted "
                << band.Low << " to " << band.High;
        }
        if (kAsked) fmt::print("{}\n", note);
    }
    if (kChosen) return;  // a few holes say nothing about all of them
    for (const BandResult& result : Compare(bands, lines)) {
        EXPECT_TRUE(result.Holds()) << "the best clubs open another line only on " << result.value << " of the holes";
    }
}

TEST(Holes, OfBirdieStagesGrowHarder) {
    Log::Quiet(true);
    AutoLoadConf::LoadAll();
    if (kChosen && *kChosen != 'b') GTEST_SKIP() << "HOLES=b plays the birdie stages";
    const auto& stages = ConfTable<ConfPvpBirdieCourseMap>().GetList();
    std::vector<std::vector<BalanceValue>> found(stages.size());
    ForAll(stages.size(), [&](CourseMaps& maps, std::size_t n) {
        if (const auto* const map = maps.GetMapInfo(stages[n].MapId)) found[n] = TryStage(*map, stages[n], 2 * kRounds);
    });
    const auto bands = ReadBands(*Files::Read("content/balance.csv"));
    for (std::size_t n = 0; n < stages.size(); ++n) {
        const auto results = Compare(bands, found[n]);
        ASSERT_EQ(results.size(), 1u) << stages[n].MapId;
        const auto& [band, share] = results.front();
        const double luck = Luck(SortedValues(found[n], band->Of, band->Key, band->Measure), share);
        EXPECT_TRUE(share >= band->Low - luck && share <= band->High + luck)
            << stages[n].CourseId << " stage " << band->Key << ": passed by " << share;
        if (kAsked) fmt::print("note: {} {} {}  {:.2f}\n", stages[n].CourseId, stages[n].Hole, stages[n].MapId, share);
    }
}
}  // namespace
