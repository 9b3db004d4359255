// Rewards and prices of the league other than those of head-to-head matches (Duels.h) and the pass (PassLevels.h).
// Rewards are strings as in the tables: "type:id:count|...".
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/RandUtil.h"

namespace Prizes {
// The reward for the day or season `turn`: each takes the next one from `pool`, or `reward` when there is no pool.
std::string TurnOf(const std::string& reward, const std::string& pool, std::int64_t turn);

std::string ForDay(int signInDay);
// For ranks below the table's last row, the weekly round gives that row's reward, the green challenge nothing.
std::string ForWeeklyRank(int rank, int season);
std::string ForGreenRank(int rank, int season);

// Draws one row from each group of the box, by weight.
std::string FromBox(int box, RandomSource& chance);

// The price of a club's next star; none when it has all of them.
struct StarPrice {
    int pieces;  // id of the goods
    int count, gold;
};
std::optional<StarPrice> ForNextStar(int club, int star);

// Type, id and count of everything that a pack or one piece of some goods costs. None for an invalid price, at which
// nothing is sold.
using Costs = std::vector<std::array<int, 3>>;
std::optional<Costs> ReadPrice(const std::string& price);
constexpr int kMostCost = 21691754;  // of one kind; the price of 99 pieces still fits an int
}  // namespace Prizes
