// The player's progress with the league's achievements. Every call reads the current records.
#pragma once

#include <cstdint>

#include "core/Singleton.h"
#include "data/conf/ConfPvpProgress.h"

class LGAchvManager : public Singleton<LGAchvManager> {
public:
    std::int64_t GetAchvSaveValue(int trigId) const;  // the counter of this trigger
    bool IsAchvFinish(const ConfPvpAchv& achievement) const;
    bool IsAchvPointGet(const ConfPvpAchv& achievement) const;  // the achievement's points were claimed
    bool IsAchvPointCanGet(const ConfPvpAchv& award) const { return IsAchvFinish(award) && !IsAchvPointGet(award); }

    int NowPoint() const;  // the sum of the achievement points that the player has claimed
    // Boxes are opened in order. Returns null when all have been opened.
    const ConfPvpAchvPointReward* NextRewardBox() const;
    bool IsAchvBoxRewardCanGet() const;

    bool HasAchvRedDot() const;
};
