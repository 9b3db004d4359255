// Where the player stands in the league pass, made fresh from his records whenever somebody asks.
//     if (LGBattlePassProgress::Now().CanClaimAny()) ...
#pragma once

#include "league/economy/PassLevels.h"
#include "protocol/Messages.h"

struct LGBattlePassProgress : PassLevels {
    LGBattlePassProgress(const proto::BattlePass& data, std::int64_t now);
    static LGBattlePassProgress Now();

    proto::BattlePass data;
    bool active;           // the round has not ended
    bool premiumUnlocked;  // the second side is open
    bool CanClaimAny() const;
    bool CanBuyLevel() const { return active && IsForSale(data.point()); }

    // The last row's present comes again with each level behind it: so many wait on the second side, and this level
    // brings the next one.
    int UltimatePending() const { return valid ? Owed(*rewards.back(), data.premiumreward()) : 0; }
    int UltimateBadge() const;
};
