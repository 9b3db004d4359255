// The player's progress in the league pass. Now() reads the current records.
//     if (LGBattlePassProgress::Now().CanClaimAny()) ...
#pragma once

#include "league/economy/PassLevels.h"
#include "protocol/Messages.h"

struct LGBattlePassProgress : PassLevels {
    LGBattlePassProgress(const proto::BattlePass& data, std::int64_t now);
    static LGBattlePassProgress Now();

    proto::BattlePass data;
    bool active;           // the current round of the pass has not ended
    bool premiumUnlocked;  // the premium side is open
    bool CanClaimAny() const;
    bool CanBuyLevel() const { return active && IsForSale(data.point()); }

    // The last reward of the premium side is granted again for each level beyond the table: how many are due, and the
    // level to show beside them. That is the current level while any are due, else the one that brings the next.
    int UltimatePending() const { return valid ? Owed(*rewards.back(), data.premiumreward()) : 0; }
    int UltimateBadge() const;
};
