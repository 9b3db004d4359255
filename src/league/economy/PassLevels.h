// A player's level in the league pass and the rewards that are due on its two sides, free and premium. The pass runs in
// rounds of 30 days, each with its own levels.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/conf/ConfPvpProgress.h"

struct PassLevels {
    PassLevels(int round, std::int64_t points);

    std::vector<const ConfPvpBattlePassReward*> rewards;  // of the round, sorted by level
    // The table has at least two levels for the round, numbered 1, 2, 3 ..., with rising points. If not, everything
    // below stays 0.
    bool valid = false;
    int currentLevel = 0;  // continues after the last row, in steps as long as the last one
    std::int64_t stepPoint = 0;
    std::int64_t progressPoint = 0, requiredPoint = 0;  // since the current level; from there to the next

    // Whether the next level can be bought: only those in the table can. The price pays for the missing points.
    bool IsForSale(std::int64_t points) const { return valid && points < rewards.back()->Point; }
    int Price() const;  // diamonds

    // How often the row's reward is due on a side that is claimed up to the level `claimed`. The last reward is granted
    // again for each level beyond the table.
    int Owed(const ConfPvpBattlePassReward& row, int claimed) const;
    // Everything that is due on a side, as one reward string that names each item once.
    std::string Due(std::string ConfPvpBattlePassReward::* side, int claimed) const;
};

constexpr int kPremiumPass = 3;  // the ConfPvpShop.PurchaseType of the offer that unlocks the premium side

// Points for one game of any kind.
constexpr int PassPoints(bool won) { return won ? 100 : 50; }
