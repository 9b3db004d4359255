// Makes up an unplayed round of the nations cup, for testing its screens.
#pragma once

#include <memory>

#include "data/save/CareerModel.h"

namespace NationsRound {
std::shared_ptr<BattleData> Make();
std::shared_ptr<MatchSchedule> MakeTournament(const std::shared_ptr<BattleData>& round);
MatchBase MakeSeasonWithRound(const std::shared_ptr<BattleData>& round);
}  // namespace NationsRound
