// What lasts longer than a single game: daily quests and tickets, achievements, the monthly pass, and the statistics.
#pragma once

#include <optional>

#include "server/Turn.h"

class LeagueServer;

namespace Unclaimed {
// Gives a player something that they did not ask for, such as rewards earned but never claimed. A record of it is kept
// until the lobby has shown it.
void Pay(Turn& turn, const std::shared_ptr<Player>& player, std::vector<Item> items);
}  // namespace Unclaimed

namespace Quests {
// Adds to today's quests that count this trigger. Each starts from 0 with the first addition of a day.
void Count(Turn& turn, const std::shared_ptr<Player>& player, int trigger, std::int64_t more);
// Resets today's quests, as if the day had just begun.
void BeginAnew(Turn& turn, const std::shared_ptr<Player>& player);
}  // namespace Quests

namespace Tickets {
constexpr int kWeekly = 3, kGreen = 5;  // per day
// Turn reports every item here that a player loses. Used tickets are counted, because the next day replaces them.
void Use(Turn& turn, const std::shared_ptr<Player>& player, const Item& item);
}  // namespace Tickets

namespace Statistics {
std::optional<int> MatchOf(GameKind kind);  // a RankMatchType; none for a kind without statistics
void Keep(LeagueServer& server, Turn& turn, const Player& player, int match, const kept::Statistics& sum);
}  // namespace Statistics
