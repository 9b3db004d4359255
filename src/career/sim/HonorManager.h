// The honours of the player's golfer, and the hall of fame.
#pragma once

#include "core/Singleton.h"
#include "data/conf/ConfEnumTypes.h"
#include "facade/Goals.h"
#include "facade/Seasons.h"

namespace GameLogic {
class HonorManager : public Singleton<HonorManager>, public IHonorManager {
public:
    void LogHonor(ConfHonorEnum honorId, bool addEvent) override;  // addEvent: the screens announce the honour
    int GetHonorCount(int honorId) override;
    bool HasHonor(int honorId) override;

private:
    friend class Singleton<HonorManager>;
    HonorManager() = default;
};

class HofManager : public Singleton<HofManager>, public IHofManager {
public:
    std::vector<int> SelectHof();  // the golfers chosen this year; drawn on the first call of the year
    bool CheckPlayerHof();         // draws whether the player's golfer is chosen

private:
    friend class Singleton<HofManager>;
    HofManager() = default;
};
}  // namespace GameLogic
