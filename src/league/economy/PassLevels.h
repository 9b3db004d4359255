// A player's level in the league pass and the rewards that are due on its two sides, free and premium. The pass runs in
// rounds of 30 days, each with its own levels.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/conf/ConfPvpProgress.h"

struct PassLevels {
    PassLevels(int round, std::int64_t points);

    std::vector<const ConfPvpBattlePassReward*> rewards;  // the rewards of this round, sorted by level
    // True when the table has at least two levels for the round, numbered 1, 2, 3 ..., with rising points. Otherwise
    // all values below stay 0.
    bool valid = false;
    int currentLevel = 0;  // beyond the table's last level, each step is as long as the last one in the table
    std::int64_t stepPoint = 0;
    // Points since the current level; points from the current level to the next.
    std::int64_t progressPoint = 0, requiredPoint = 0;

    // Whether the next level can be bought: only those in the table can. The price pays for the missing points.
    bool IsNextLevelForSale(std::int64_t points) const { return valid && points < rewards.back()->Point; }
    int NextLevelPrice() const;  // diamonds

    // How many times the reward of this row is due. `claimedLevel`: the level up to which the player already has the
    // rewards on the same side of the pass. The last reward is granted again for each level beyond the table.
    int DueRewardCount(const ConfPvpBattlePassReward& row, int claimedLevel) const;
    // Everything that is due on one side of the pass, as "type:id:count|..." with each item only once.
    std::string DueFreeRewards(int claimedLevel) const {
        return DueRewards(&ConfPvpBattlePassReward::Reward1, claimedLevel);
    }
    std::string DuePremiumRewards(int claimedLevel) const {
        return DueRewards(&ConfPvpBattlePassReward::Reward2, claimedLevel);
    }

private:
    std::string DueRewards(std::string ConfPvpBattlePassReward::* column, int claimedLevel) const;
};

constexpr int kPremiumPassPurchaseType = 3;  // the ConfPvpShop.PurchaseType of the offer that unlocks the premium side

// Points for one game of any kind.
constexpr int PassPointsForGame(bool won) { return won ? 100 : 50; }
