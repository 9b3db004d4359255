// The career's lucky wheel: eight prizes, which change every year of the career. The first spin costs a video, the next
// three cost diamonds, then there is a cooldown of one day. Every tenth spin earns a gift.
#pragma once

#include <vector>

#include "core/Singleton.h"
#include "facade/Items.h"

struct ConfLuckyWheel;

class LuckyWheelManager : public Singleton<LuckyWheelManager> {
public:
    struct Prizes {
        std::vector<int> luckyWheelIds;  // ConfLuckyWheel ids; the first prize is at the pointer when the page opens
        int refreshYear = 0;             // year of the career's calendar in which new prizes are due
    };
    // Draws new prizes when they are due, and ends the cooldown when its time is over.
    Prizes TryRefreshAndGet();
    // Draws a prize, grants it and takes the price in diamonds. The first spin costs none: the caller shows the video
    // for it. Returns the id of the prize's row, or 0 when nothing happened. The player sees a tip then, unless no
    // prize could be drawn, which is only logged.
    int PlayWheel();
    std::optional<ItemData> GetWheelStoneReward();  // grants the gift if there have been enough spins

    bool IsFreeAvailable() const;
    bool IsPlayAvailable() const;
    std::int64_t GetLuckyWheelPlayNextAvailableTime() const;  // Unix seconds of the device's clock; 0: none
    bool IsResetTimeReached() const;
    bool IsFreeOrWillFree() const;  // also true if TryRefreshAndGet would end the cooldown now
    int MileStoneValue() const;     // spins that count towards the next gift
    bool IsMilestoneAvailable() const;
    static const ConfLuckyWheel* GetConfLuckyWheelById(int id);
};
