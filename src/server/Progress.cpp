#include "server/Progress.h"

#include "league/economy/PassLevels.h"

void HoleOver(Turn&, const std::shared_ptr<Player>&, MatchKind, const GolfBallistics::MapInfo&, int,
              const proto::ReportData&) {}

void MatchOver(Turn& turn, const std::shared_ptr<Player>& player, MatchKind, bool won) {
    turn.Grant(player, "1:5:" + std::to_string(PassPoints(won)));
}
