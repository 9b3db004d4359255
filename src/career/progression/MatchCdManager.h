// Skips the wait in real time with which each new year of a golfer's life begins, and says what that costs.
#pragma once

#include "core/Singleton.h"
#include "facade/Seasons.h"

namespace GameLogic {
class MatchCdManager : public Singleton<MatchCdManager>, public IMatchCdManager {
public:
    std::string GetMatchCdDiamondCost() override;
    std::string ClearMatchCd(bool isAd) override;
};
}  // namespace GameLogic
