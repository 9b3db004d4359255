// The wait in real time that opens each season, and its price for those who will not wait.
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
