// What a match is worth beyond itself: points of the pass, awards, quests, statistics. Every kind of match tells it
// what is over, in the turn in which that happens, and knows nothing of what comes of it.
#pragma once

#include "league/ball/GolfBallistics.h"
#include "protocol/Reports.h"
#include "server/Turn.h"

void HoleOver(Turn& turn, const std::shared_ptr<Player>& player, MatchKind kind, const GolfBallistics::MapInfo& map,
              int par, const proto::ReportData& report);
void MatchOver(Turn& turn, const std::shared_ptr<Player>& player, MatchKind kind, bool won);
