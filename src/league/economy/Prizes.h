// Rewards and prices of the league other than those of head-to-head matches (Duels.h) and the pass (PassLevels.h).
// Rewards are strings as in the tables: "type:id:count|...".
#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/RandUtil.h"

namespace Prizes {
// The reward for a day or season: each one takes the next entry of `pool`, or `defaultReward` when `pool` is empty.
std::string PickRotatingReward(const std::string& defaultReward, const std::string& pool, std::int64_t dayOrSeason);

std::string RewardForSignInDay(int signInDay);
// For ranks below the table's last row, the weekly round gives that row's reward, the green challenge nothing.
std::string RewardForWeeklyRank(int rank, int season);
std::string RewardForGreenRank(int rank, int season);

// Draws one row from each group of the box, by weight. Goods that `isUseless` are left out of a group, unless nothing
// else is in it.
std::string PickBoxRewards(
    int boxId, RandomSource& random, const std::function<bool(int goodsId)>& isUseless = [](int) { return false; });

// The price of a club's next star. NextStarPrice returns none when the club has all stars.
struct StarPrice {
    int pieceId;  // id of the pieces in the table of goods
    int pieceCount, gold;
};
std::optional<StarPrice> NextStarPrice(int clubId, int star);

// The price of a pack, or of one piece of goods: type, id and count of each item to pay. ReadPrice returns none for an
// invalid price, and then nothing is sold.
using Costs = std::vector<std::array<int, 3>>;
std::optional<Costs> ReadPrice(const std::string& price);
constexpr int kMaxCost = 21691754;  // maximum count of one item; the price of 99 pieces still fits into an int
}  // namespace Prizes
