// What the league gives and takes beside its matches. Rewards come as tables write them: "type:id:count|...".
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/RandUtil.h"

namespace Prizes {
// Days and seasons take turns through a pool; without one the plain reward holds.
std::string TurnOf(const std::string& reward, const std::string& pool, std::int64_t turn);

std::string ForDay(int signInDay);
// Whoever finished a weekly round gets something, behind the last row, too. On the greens nobody does there.
std::string ForWeeklyRank(int rank, int season);
std::string ForGreenRank(int rank, int season);

// One row of each group of a box, by weight.
std::string FromBox(int box, RandomSource& chance);

// What raises a club from that star to the next; none at the top.
struct StarPrice {
    int pieces;  // the goods
    int count, gold;
};
std::optional<StarPrice> ForNextStar(int club, int star);

// Type, id and count of all that one piece of some goods costs. None when anything is wrong: it can't be bought then.
using Costs = std::vector<std::array<int, 3>>;
std::optional<Costs> ReadPrice(const std::string& price);
constexpr int kMostCost = 21691754;  // of one kind; 99 of them still fit a whole number
}  // namespace Prizes
