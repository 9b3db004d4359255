// ./play --balance-league N: plays the first 400 days of N league players of each habit, and checks them against the
// ranges in content/balance.csv.
#include <fmt/format.h>

#include "app/Commands.h"
#include "data/conf/AutoLoadConf.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "league/console/LeagueLife.h"

int LeagueBalanceCommand(const Arguments& arguments) {
    constexpr int kRounds = 12;  // of each kind of golfer on each hole
    Log::Quiet(true);
    AutoLoadConf::LoadAll();
    const auto bands = Files::Read("content/balance.csv");
    if (!bands) return Fail("content/balance.csv cannot be read: start this in the project's folder.");
    const RoundBook rounds(kRounds, [](const std::string& line) { fmt::print(stderr, "{}\n", line); });
    const auto players = static_cast<int>(arguments.Number("--balance-league").value_or(200));
    const auto values = LiveInTheLeague(std::max(players, 1), arguments.Number("--seed").value_or(1), rounds);
    const SayLine say = [](const std::string& line) { fmt::print("{}\n", line); };
    return PrintBands(Compare(ReadBands(*bands), values), say) ? 0 : 1;
}
