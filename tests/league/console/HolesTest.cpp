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
#include "league/ball/HoleRules.h"
#include "league/console/HoleBalance.h"

namespace {
#if defined(__SANITIZE_ADDRESS__)
// The address sanitizer slows the simulation down a lot, so one round has to do.
constexpr int kFewRounds = 1;
#else
constexpr int kFewRounds = 12;
#endif

// How far the mean of these values (strokes, or 0 and 1 for no and yes) may be off by chance alone. `squares` starts at
// 1, as if one more value differed by 1: such a value may be missing by chance.
double MarginOfError(const std::vector<double>& values, double mean) {
    double squares = 1;
    for (const double value : values) squares += (value - mean) * (value - mean);
    // This is 2.5 standard errors: the root of the mean square, divided by the root of the count,
    // comes to sqrt(squares) / n. Twelve values of which six are 1 give squares = 1 + 12 * 0.25 =
    // 4 and a margin of 2.5 * 2 / 12 = 0.42. Twelve equal values still get 2.5 / 12 = 0.21.
    return 2.5 * std::sqrt(squares) / static_cast<double>(values.size());
}

// Must stay above kRounds, since variables of one file are initialised from top to bottom.
const char* const kRequestedRounds = std::getenv("ROUNDS");
// Text without a number becomes 0 in atoi and is raised to one round.
const int kRounds = kRequestedRounds ? std::max(std::atoi(kRequestedRounds), 1) : kFewRounds;
const char* const kRequestedHoles = std::getenv("HOLES");

// Calls `work` for all numbers below `count`, on all processors.
void ForEachInParallel(std::size_t count, const std::function<void(CourseMaps&, std::size_t)>& work) {
    // Shared by all workers: each number is handed out once, and a worker that is done early takes
    // the next. It is declared before the threads, so it is destroyed after them.
    std::atomic<std::size_t> next = 0;
    // A jthread joins when it is destroyed, so the function returns only after all work is done
    // and callers can read the results at once.
    std::vector<std::jthread> workers;
    for (unsigned i = 0; i < std::thread::hardware_concurrency(); ++i) {
        workers.emplace_back([&] {
            // One per thread, so that the workers never load maps through the same object.
            CourseMaps maps;
            for (std::size_t n = next++; n < count; n = next++) work(maps, n);
        });
    }
}

std::vector<HoleData> RequestedHoles() {
    auto holes = LeagueHoles();
    std::erase_if(holes,
                  [&](const HoleData& hole) { return !hole.map.starts_with(kRequestedHoles ? kRequestedHoles : ""); });
    return holes;
}

TEST(Holes, BallCanBePlayedOnFromEverywhere) {
    Log::SetQuiet(true);
    AutoLoadConf::LoadAll();
    CourseMaps courseMaps;
    std::vector<std::pair<std::string, MapInfo>> maps;
    // Loaded here on one thread; the workers below only read the finished maps.
    for (const HoleData& hole : RequestedHoles()) maps.emplace_back(hole.map, *courseMaps.GetMapInfo(hole.map));
    // A stage can change the map it is played on, so each one is examined as a map of its own, in
    // addition to the plain holes.
    for (const auto& stage : ConfTable<ConfPvpBirdieCourseMap>().GetList()) {
        maps.emplace_back(fmt::format("{} stage {}", stage.CourseId, stage.Hole),
                          CreateBirdieOverriddenMapInfo(*courseMaps.GetMapInfo(stage.MapId), stage));
    }
    // Has its full size before the threads start, so each worker writes only to its own element
    // and needs no lock. The checks follow on the main thread, in the order of the maps.
    std::vector<std::vector<std::string>> deadEnds(maps.size());
    ForEachInParallel(maps.size(), [&](CourseMaps&, std::size_t n) { deadEnds[n] = FindDeadEnds(maps[n].second); });
    for (std::size_t n = 0; n < maps.size(); ++n) EXPECT_THAT(deadEnds[n], testing::IsEmpty()) << maps[n].first;
}

TEST(Holes, EachHoleIsFair) {
    Log::SetQuiet(true);
    AutoLoadConf::LoadAll();
    const auto holes = RequestedHoles();
    std::vector<std::vector<BalanceValue>> measured(holes.size());
    ForEachInParallel(holes.size(), [&](CourseMaps& maps, std::size_t n) {
        // If the map cannot be loaded, the element stays empty and the ASSERT below names the
        // hole.
        if (const auto* const map = maps.GetMapInfo(holes[n].map))
            measured[n] = MeasureHoleBalance(*map, holes[n], kRounds);
    });

    const auto bands = ParseBands(*Files::Read("content/balance.csv"));
    std::vector<BalanceValue> otherLineShares;
    for (std::size_t n = 0; n < holes.size(); ++n) {
        ASSERT_FALSE(measured[n].empty()) << holes[n].map;
        std::string note = fmt::format("note: {:<7}par {}, {} yards ", holes[n].map, holes[n].par, holes[n].yards);
        for (const BandResult& result : EvaluateBands(bands, measured[n])) {
            const BalanceBand& band = *result.band;
            // The single values behind the mean are needed only for their spread, from which the
            // margin is calculated.
            const auto values = SortedValues(measured[n], band.Of, band.Key, band.Measure);
            note += fmt::format("  {} {} {:.2f}", band.Key, band.Measure, result.value);
            // One hole says too little about this measure. Its result is kept as one value, and
            // the band is applied to all holes together at the end.
            if (band.Measure == "otherLine") {
                otherLineShares.push_back({band.Of, band.Key, band.Measure, result.value});
                continue;
            }
            const double tolerance = MarginOfError(values, result.value);
            EXPECT_TRUE(result.value >= band.Low - tolerance && result.value <= band.High + tolerance)
                << holes[n].map << ": golfer " << band.Key << ", " << band.Measure << " " << result.value << ", wanted "
                << band.Low << " to " << band.High;
        }
        if (kRequestedRounds) fmt::print("{}\n", note);
    }
    if (kRequestedHoles) return;  // the expected range of otherLine is valid only for all holes together
    // No margin is added here, unlike for the single holes.
    for (const BandResult& result : EvaluateBands(bands, otherLineShares)) {
        EXPECT_TRUE(result.IsInsideBand())
            << "the best clubs open another line only on " << result.value << " of the holes";
    }
}

TEST(Holes, AverageGolferPassesBirdieStagesAsOftenAsIntended) {
    Log::SetQuiet(true);
    AutoLoadConf::LoadAll();
    // Any other filter is meant for the maps of the normal holes, so the stages are skipped. Only
    // the first character counts.
    if (kRequestedHoles && *kRequestedHoles != 'b') GTEST_SKIP() << "HOLES=b plays the birdie stages";
    const auto& stages = ConfTable<ConfPvpBirdieCourseMap>().GetList();
    std::vector<std::vector<BalanceValue>> measured(stages.size());
    ForEachInParallel(stages.size(), [&](CourseMaps& maps, std::size_t n) {
        // A round gives just 0 or 1, so the share needs more of them. If 12 of the usual 24 rounds
        // are passed, the margin is 2.5 * sqrt(1 + 6) / 24 = 0.28.
        if (const auto* const map = maps.GetMapInfo(stages[n].MapId))
            measured[n] = MeasureBirdieStageBalance(*map, stages[n], 2 * kRounds);
    });
    const auto bands = ParseBands(*Files::Read("content/balance.csv"));
    for (std::size_t n = 0; n < stages.size(); ++n) {
        const auto results = EvaluateBands(bands, measured[n]);
        // Each stage needs exactly one band: front() below relies on it, and a second one would go
        // unchecked.
        ASSERT_EQ(results.size(), 1u) << stages[n].MapId;
        // `band` points into `bands`, which has to live as long as the results.
        const auto& [band, share] = results.front();
        const double tolerance = MarginOfError(SortedValues(measured[n], band->Of, band->Key, band->Measure), share);
        EXPECT_TRUE(share >= band->Low - tolerance && share <= band->High + tolerance)
            << stages[n].CourseId << " stage " << band->Key << ": passed by " << share;
        if (kRequestedRounds)
            fmt::print("note: {} {} {}  {:.2f}\n", stages[n].CourseId, stages[n].Hole, stages[n].MapId, share);
    }
}
}  // namespace
