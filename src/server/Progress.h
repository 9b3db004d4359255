// What a game counts towards: points for the pass, achievements, quests and statistics. Every kind of game reports here
// when a hole or a game is over, in the same `Turn`, and need not know what follows from it.
#pragma once

#include "league/ball/GolfBallistics.h"
#include "protocol/Reports.h"
#include "server/Turn.h"

class LeagueServer;

void HoleOver(LeagueServer& server, Turn& turn, const std::shared_ptr<Player>& player, GameKind kind,
              const GolfBallistics::MapInfo& map, int par, const proto::ReportData& report);
void MatchOver(LeagueServer& server, Turn& turn, const std::shared_ptr<Player>& player, GameKind kind, bool won);

// Adds to a counter of achievements (a trigger of conf_pvp_achv_trigger) or to today's quests (conf_pvp_quest_trigger).
void Count(Turn& turn, const std::shared_ptr<Player>& player, int trigger, std::int64_t more);
// Turn reports every item here. Gold, cups and badges that a player gains count towards achievements; losses do not.
void CountGain(Turn& turn, const std::shared_ptr<Player>& player, const Item& item);
// The achievement counter of a club holds its star level.
void CountStar(Turn& turn, const std::shared_ptr<Player>& player, int club, int star);
