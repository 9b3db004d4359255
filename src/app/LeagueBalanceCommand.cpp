// ./play --balance-league N: plays the first 400 days of N league players of each kind (LeagueSimulation.h), and checks
// them against the ranges in content/balance.csv.
#include <fmt/format.h>

#include "app/Commands.h"
#include "data/conf/AutoLoadConf.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "league/console/LeagueSimulation.h"

int CheckLeagueBalance(const Arguments& arguments) {
    constexpr int kRoundsPerHole = 12;  // for each kind of golfer
    const int players = arguments.Count("--balance-league").value_or(200);
    Log::SetQuiet(true);
    AutoLoadConf::LoadAll();
    const auto bands = Files::Read("content/balance.csv");
    if (!bands) return Fail("content/balance.csv cannot be read: start this in the project's folder.");
    const HoleResultPool rounds(kRoundsPerHole, [](const std::string& line) { fmt::print(stderr, "{}\n", line); });
    const auto values = SimulateLeaguePlayers(players, arguments.Number("--seed").value_or(1), rounds);
    const LinePrinter printLine = [](const std::string& line) { fmt::print("{}\n", line); };
    return PrintAndCheckBandResults(EvaluateBands(ParseBands(*bands), values), printLine) ? 0 : 1;
}
