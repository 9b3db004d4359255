// What a match is worth beyond itself: points of the pass, awards, quests, statistics. Every kind of match tells it
// what is over, in the turn in which that happens, and knows nothing of what comes of it.
#pragma once

#include "league/ball/GolfBallistics.h"
#include "protocol/Reports.h"
#include "server/Turn.h"

class LeagueServer;

void HoleOver(LeagueServer& server, Turn& turn, const std::shared_ptr<Player>& player, GameKind kind,
              const GolfBallistics::MapInfo& map, int par, const proto::ReportData& report);
void MatchOver(LeagueServer& server, Turn& turn, const std::shared_ptr<Player>& player, GameKind kind, bool won);

// For a counter of awards, or for today's quests that wait for it: conf_pvp_achv_trigger, conf_pvp_quest_trigger.
void Count(Turn& turn, const std::shared_ptr<Player>& player, int trigger, std::int64_t more);
// Whatever is granted tells it; what is taken counts for nothing.
void CountGain(Turn& turn, const std::shared_ptr<Player>& player, const Item& item);
// A club's counter is its star.
void CountStar(Turn& turn, const std::shared_ptr<Player>& player, int club, int star);
