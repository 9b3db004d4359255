// What the player has earned of the league's awards, read from his records whenever somebody asks.
#pragma once

#include <cstdint>

#include "core/Singleton.h"
#include "data/conf/ConfPvpProgress.h"

class LGAchvManager : public Singleton<LGAchvManager> {
public:
    std::int64_t GetAchvSaveValue(int trigId) const;  // what its counter stands at
    bool IsAchvFinish(const ConfPvpAchv& award) const;
    bool IsAchvPointGet(const ConfPvpAchv& award) const;  // its points were claimed
    bool IsAchvPointCanGet(const ConfPvpAchv& award) const { return IsAchvFinish(award) && !IsAchvPointGet(award); }

    int NowPoint() const;
    const ConfPvpAchvPointReward* NextBox() const;  // they open one after another; null when all are taken
    bool IsAchvBoxRewardCanGet() const;

    bool HasAchvRedDot() const;
};
