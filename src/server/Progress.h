// Counts finished holes and games towards the pass, achievements, quests and statistics. Every kind of game reports
// its finished games here, and all but the green challenge also their finished holes. They do so in the same
// transaction, and need not know what follows from it. Weekly rounds and birdie stages that the end of their season
// cuts off don't count as finished.
#pragma once

#include "league/ball/MapInfo.h"
#include "protocol/HoleReport.h"
#include "server/Transaction.h"

class LeagueServer;

void RecordFinishedHole(LeagueServer& server, Transaction& transaction, const std::shared_ptr<Player>& player,
                        GameKind kind, const MapInfo& map, int par, const proto::ReportData& report);
void RecordFinishedGame(LeagueServer& server, Transaction& transaction, const std::shared_ptr<Player>& player,
                        GameKind kind, bool won);

// Adds to a counter of achievements (a trigger of conf_pvp_achv_trigger) or to today's quests (conf_pvp_quest_trigger).
void AddGoalProgress(Transaction& transaction, const std::shared_ptr<Player>& player, int trigger,
                     std::int64_t increase);
// Transaction calls this for every item. Gold, cups and badges that a player gains count towards achievements; losses
// do not.
void CountItemForAchievements(Transaction& transaction, const std::shared_ptr<Player>& player, const Item& item);
// Returns the achievement counter of a club's stars; none for a club without one.
std::optional<int> StarCounterIdOf(int club);
void RecordClubStars(Transaction& transaction, const std::shared_ptr<Player>& player, int club, int stars);
