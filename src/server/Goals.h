// Between two matches: what lapses with the day or the month, and what the statistics say.
#pragma once

#include <optional>

#include "server/Turn.h"

class LeagueServer;

namespace Unclaimed {
// What is the player's though he never asked for it: a record of it stays with him until the lobby has told him.
void Pay(Turn& turn, const std::shared_ptr<Player>& player, std::vector<Item> items);
}  // namespace Unclaimed

namespace Quests {
// Yesterday's are forgotten with the first step of today.
void Count(Turn& turn, const std::shared_ptr<Player>& player, int trigger, std::int64_t more);
// Today begins once more, with nothing done yet.
void BeginAnew(Turn& turn, const std::shared_ptr<Player>& player);
}  // namespace Quests

namespace Tickets {
// Whatever is taken tells it: the next day replaces its own.
void Use(Turn& turn, const std::shared_ptr<Player>& player, const Item& item);
}  // namespace Tickets

namespace Statistics {
std::optional<int> MatchOf(GameKind kind);  // RankMatchType; none for what has no boards
void Keep(LeagueServer& server, Turn& turn, const Player& player, int match, const kept::Statistics& sum);
}  // namespace Statistics
