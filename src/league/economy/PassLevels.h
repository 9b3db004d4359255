// Where a player stands in a round of the league pass, and what it owes on its two sides.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/conf/ConfPvpProgress.h"

struct PassLevels {
    PassLevels(int round, std::int64_t points);

    std::vector<const ConfPvpBattlePassReward*> rewards;  // of the round, by level
    // Two levels at least, numbered 1, 2, 3 ..., with rising points. Otherwise all that follows stays 0.
    bool valid = false;
    int currentLevel = 0;  // goes on behind the last row, in steps as long as the last one
    std::int64_t stepPoint = 0;
    std::int64_t progressPoint = 0, requiredPoint = 0;  // on the way to the next level

    // Only levels of the table are, each for what its points still lack.
    bool IsForSale(std::int64_t points) const { return valid && points < rewards.back()->Point; }
    int Price() const;  // diamonds

    // How often a side whose rewards are claimed up to that level still owes this row: the last one comes again with
    // each level behind it.
    int Owed(const ConfPvpBattlePassReward& row, int claimed) const;
    // All of it as one reward, in which each kind of thing stands once.
    std::string Due(std::string ConfPvpBattlePassReward::* side, int claimed) const;
};

// Of any match or hole that counts as one.
constexpr int PassPoints(bool won) { return won ? 100 : 50; }
