/*
 * Combines the pass record with the server's clock to tell what the player can claim or buy at the
 * moment of construction.
 */
#include "league/LGBattlePassProgress.h"

#include "core/Numbers.h"
#include "net/LGTimeManager.h"
#include "net/LGUpdateDataManager.h"

// The base is built first, because active reads its valid flag.
LGBattlePassProgress::LGBattlePassProgress(const proto::BattlePass& data, std::int64_t now)
    : PassLevels(data.round(), data.point()),
      data(data),
      active(valid && data.endtime() > now),
      premiumUnlocked(data.premiumunlock() > 0) {}

LGBattlePassProgress LGBattlePassProgress::Now() {
    return {LGUpdateDataManager::Instance().UpdateData().battlepass(), LGTimeManager::Instance().ServerTimeEx()};
}

bool LGBattlePassProgress::CanClaimAny() const {
    return active && (!DueFreeRewards(data.normalreward()).empty() ||
                      (premiumUnlocked && !DuePremiumRewards(data.premiumreward()).empty()));
}

int LGBattlePassProgress::UltimateBadge() const {
    if (!valid) return 0;
    // With a table that ends at level 30, level 12 shows 30; level 33 shows 33 while a reward is
    // due, otherwise 34.
    if (currentLevel < rewards.back()->Level) return rewards.back()->Level;
    return UltimatePending() > 0 ? currentLevel : SumWithoutOverflow(currentLevel, 1);
}
