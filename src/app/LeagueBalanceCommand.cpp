// ./play --balance-league N: N league players of each habit, and how their first 400 days compare with the bands of
// content/balance.csv.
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
    if (!bands) return Fail("There is no content/balance.csv here.");
    const RoundBook rounds(kRounds, [](const std::string& line) { fmt::print(stderr, "{}\n", line); });
    const auto players = static_cast<int>(arguments.Number("--balance-league").value_or(200));
    const auto values = LiveInTheLeague(std::max(players, 1), arguments.Number("--seed").value_or(1), rounds);
    const SayLine say = [](const std::string& line) { fmt::print("{}\n", line); };
    return PrintBands(Compare(ReadBands(*bands), values), say) ? 0 : 1;
}
