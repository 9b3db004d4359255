// The player's progress in the league pass. Now() reads the current records.
//     if (LGBattlePassProgress::Now().CanClaimAny()) ...
#pragma once

#include "league/economy/PassLevels.h"
#include "protocol/Messages.h"

struct LGBattlePassProgress : PassLevels {
    LGBattlePassProgress(const proto::BattlePass& data, std::int64_t now);
    static LGBattlePassProgress Now();

    proto::BattlePass data;
    bool active;  // the current round of the pass has not ended
    bool premiumUnlocked;
    bool CanClaimAny() const;
    bool CanBuyLevel() const { return active && IsNextLevelForSale(data.point()); }

    // The last reward of the premium side is granted again for each level beyond the table. UltimatePending is the
    // number of these rewards that are due. UltimateBadge is the level shown beside them: the current level while any
    // are due, otherwise the level that brings the next one.
    int UltimatePending() const { return valid ? DueRewardCount(*rewards.back(), data.premiumreward()) : 0; }
    int UltimateBadge() const;
};
