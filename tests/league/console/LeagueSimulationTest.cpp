// A short simulation of players in the league; ./play --balance-league 200 runs a long one.
#include "league/console/LeagueSimulation.h"

#include <gtest/gtest.h>

#include "data/conf/AutoLoadConf.h"
#include "engine/base/Log.h"

namespace {
TEST(LeagueSimulation, PlayersReachHigherLevelsAndKeepGold) {
    Log::SetQuiet(true);
    AutoLoadConf::LoadAll();
    const HoleResultPool holeResults(1, [](const std::string&) {});
    const auto values = SimulateLeaguePlayers(3, 1, holeResults);
    // Comparing medians keeps a single lucky or unlucky player from deciding the result.
    const auto median = [&](const char* habit, const char* measure) {
        return Quantile(SortedValues(values, habit, 0, measure), 0.5);
    };
    EXPECT_LT(median("daily", "level3"), median("daily", "level5"));
    EXPECT_LT(median("daily", "level5"), median("casual", "level5"));
    EXPECT_GT(median("loser", "level3"), 400);
    // The values are sorted, so the last one is the largest: if it is 0, no player of this habit
    // has a higher value.
    EXPECT_EQ(SortedValues(values, "loser", 0, "broke").back(), 0);
}
}  // namespace
