// The career's lucky wheel: eight prizes for a year, the first turn for a video and three for diamonds, then a day's
// rest. Every tenth turn brings a gift.
#pragma once

#include <vector>

#include "core/Singleton.h"
#include "facade/Items.h"

struct ConfLuckyWheel;

class LuckyWheelManager : public Singleton<LuckyWheelManager> {
public:
    struct Prizes {
        std::vector<int> luckyWheelIds;  // rows, the first one at the pointer
        int refreshYear = 0;             // of the career, when others come
    };
    // Draws new prizes and ends the wheel's rest when it is time.
    Prizes TryRefreshAndGet();
    // Pays, draws and grants. The row of the prize, or 0: then nothing happened, and the player knows why.
    int PlayWheel();
    std::optional<ItemData> GetWheelStoneReward();  // the gift, once there are turns enough

    bool IsFreeAvailable() const;
    bool IsPlayAvailable() const;
    std::int64_t GetLuckyWheelPlayNextAvailableTime() const;  // Unix seconds of the device's clock; 0: none
    bool IsResetTimeReached() const;
    bool IsFreeOrWillFree() const;
    int MileStoneValue() const;
    bool IsMilestoneAvailable() const;
    static const ConfLuckyWheel* GetConfLuckyWheelById(int id);
};
