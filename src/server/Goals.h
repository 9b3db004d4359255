// Progress across games: daily quests and tickets, achievements, the monthly pass, and the statistics.
#pragma once

#include <optional>

#include "server/Transaction.h"

class LeagueServer;

namespace Unclaimed {
// Gives a player something that they did not ask for, such as rewards earned but never claimed. A record of it is kept
// until the lobby has shown it.
void GrantAsGift(Transaction& transaction, const std::shared_ptr<Player>& player, std::vector<Item> items);
}  // namespace Unclaimed

namespace Quests {
// Adds `increase` to the progress of today's quests that count this trigger. The first increase of a day starts from 0.
void AddProgress(Transaction& transaction, const std::shared_ptr<Player>& player, ConfPvpQuestTriggerEnum trigger,
                 std::int64_t increase);
// Resets today's quests, as if the day had just begun.
void ResetDailyQuests(Transaction& transaction, const std::shared_ptr<Player>& player);
}  // namespace Quests

namespace Tickets {
constexpr int kWeeklyTicketsPerDay = 3, kGreenTicketsPerDay = 5;
// Transaction calls this for every item that a player loses. Used tickets are counted, because they are replaced the
// next day.
void RecordUsedTickets(Transaction& transaction, const std::shared_ptr<Player>& player, const Item& item);
}  // namespace Tickets

namespace Statistics {
std::optional<int> MatchTypeOf(GameKind kind);  // a RankMatchType; none for a kind without statistics
// Puts the player's figures onto the leaderboards, once they have made enough tee shots on holes of par 4 or more.
void UpdateLeaderboards(LeagueServer& server, Transaction& transaction, const Player& player, int matchType,
                        const stored::Statistics& totals);
}  // namespace Statistics
