// The cooldown in real time at the start of a season, and its price for players who don't want to wait.
#pragma once

#include "core/Singleton.h"
#include "facade/GameLogic.h"

namespace GameLogic {
class MatchCdManager : public Singleton<MatchCdManager>, public IMatchCdManager {
public:
    std::string GetMatchCdDiamondCost() override;
    std::string ClearMatchCd(bool isAd) override;
};
}  // namespace GameLogic
