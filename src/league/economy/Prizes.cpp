/*
 * Looks up or draws rewards, and reads prices, from the tables. Rewards leave as strings, while
 * prices are turned into numbers and checked, so that a caller gets either a complete price or
 * none. Both rank rewards find their row through FindRowForRank and then let PickRotatingReward
 * choose the season's entry.
 */
#include "league/economy/Prizes.h"

#include <algorithm>
#include <map>

#include "core/Text.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfPvpMatches.h"
#include "data/conf/ConfPvpProgress.h"
#include "data/conf/ConfigManger.h"

namespace {
// Finds the row for this rank. A row's `Rank` is the last rank that it covers; the next row continues from there.
template <class Row>
const Row* FindRowForRank(int rank) {
    // Takes the smallest Rank that still reaches the wanted one, so the rows may be in any order.
    // With rows for 1, 3 and 10, rank 4 gets the row for 10, and rank 11 gets null.
    const Row* best = nullptr;
    for (const Row& row : ConfTable<Row>().GetList()) {
        if (row.Rank >= rank && (!best || row.Rank < best->Rank)) best = &row;
    }
    return best;
}

bool CanPayWithItem(int type, int id) {
    switch (static_cast<ConfPvpItemTypeEnum>(type)) {
        // An item can only be paid with if its table has a row for the id; types not listed here
        // make the whole price invalid.
        case ConfPvpItemTypeEnum::RESOURCE: return ConfTable<ConfPvpResource>().GetByID(id);
        case ConfPvpItemTypeEnum::GOODS: return ConfTable<ConfPvpGoods>().GetByID(id);
        case ConfPvpItemTypeEnum::BALL: return ConfTable<ConfPvpBall>().GetByID(id);
        default: return false;
    }
}
}  // namespace

std::string Prizes::PickRotatingReward(const std::string& defaultReward, const std::string& pool,
                                       std::int64_t dayOrSeason) {
    if (IsBlank(pool)) return defaultReward;
    const auto rewards = Split(pool, ";");
    const auto count = static_cast<std::int64_t>(rewards.size());
    // Adding `count` keeps the index in range for negative numbers: with 3 entries, -1 becomes -1
    // + 3 = 2, the last one.
    return rewards[static_cast<std::size_t>((dayOrSeason % count + count) % count)];
}

std::string Prizes::RewardForSignInDay(int signInDay) {
    const auto* const row = ConfTable<ConfPvpDailyReward>().GetByID(signInDay);
    // Days without a row give an empty string.
    return row ? row->Reward : "";
}

std::string Prizes::RewardForWeeklyRank(int rank, int season) {
    const auto& rows = ConfTable<ConfPvPMatchWeeklyReward>().GetList();
    const auto* const row = FindRowForRank<ConfPvPMatchWeeklyReward>(rank);
    // The fallback reads the row with the highest Rank, so the table must not be empty.
    const auto& rewardRow =
        row ? *row : *std::max_element(rows.begin(), rows.end(), [](auto& a, auto& b) { return a.Rank < b.Rank; });
    return PickRotatingReward(rewardRow.Reward, rewardRow.RewardPool, season);
}

std::string Prizes::RewardForGreenRank(int rank, int season) {
    const auto* const row = FindRowForRank<ConfPvPGreenReward>(rank);
    return row ? PickRotatingReward(row->Reward, row->RewardPool, season) : "";
}

std::string Prizes::PickBoxRewards(int boxId, RandomSource& random, const std::function<bool(int)>& isUseless) {
    // An ordered map makes the draws follow the group numbers, so the same random numbers give the
    // same box.
    std::map<int, std::vector<const ConfPvpBoxReward*>> groups;
    for (const auto& row : ConfTable<ConfPvpBoxReward>().GetList()) {
        if (row.BoxId == boxId) groups[row.Group].push_back(&row);
    }
    const auto isRowUseless = [&](const ConfPvpBoxReward* row) {
        // Only goods are passed to `isUseless`; rewards of other types always stay in the draw.
        return row->RewardType == static_cast<int>(ConfPvpItemTypeEnum::GOODS) && isUseless(row->RewardId);
    };
    std::string rewards;
    for (auto& [group, rows] : groups) {
        // A group made up of useless goods stays whole, because every group has to yield a row.
        if (!std::ranges::all_of(rows, isRowUseless)) std::erase_if(rows, isRowUseless);
        std::int64_t weights = 0;
        for (const auto* row : rows) weights += row->Weight;
        // Each row takes its weight off the drawn number, and the one that brings it below 0 wins.
        // With weights 5, 3 and 2, a draw of 6 leaves 1 after the first row and -2 after the
        // second, which is picked. Each group needs a sum of weights above 0.
        std::int64_t remainingWeight = random.Range(0, weights);
        const auto* const pickedRow =
            *std::find_if(rows.begin(), rows.end(), [&](auto* row) { return (remainingWeight -= row->Weight) < 0; });
        if (!rewards.empty()) rewards += '|';
        rewards += std::to_string(pickedRow->RewardType) + ":" + std::to_string(pickedRow->RewardId) + ":" +
                   std::to_string(pickedRow->RewardCount);
    }
    return rewards;
}

std::optional<Prizes::StarPrice> Prizes::NextStarPrice(int clubId, int star) {
    // The row of the next star holds its price, so a missing row means that no star is left. An
    // unknown club throws, but only if there is a next star.
    const auto* const row = ConfTable<ConfPvpClubStar>().GetByID(star + 1);
    if (!row) return std::nullopt;
    return StarPrice{ConfTable<ConfPvpClub>().GetOrThrow(clubId).ChipId, row->StuffCost, row->GoldCost};
}

std::optional<Prizes::Costs> Prizes::ReadPrice(const std::string& price) {
    Costs costs;
    for (const std::string& entry : Split(price, "|")) {
        const auto fields = Split(entry, ":");
        // The count may be left out, so "type:id" means one item.
        int type = 0, id = 0, count = 1;
        // The number of fields is checked first, because the parsing after it reads the first two.
        if (fields.size() < 2 || fields.size() > 3 || !TryParse(fields[0], type) || !TryParse(fields[1], id) ||
            (fields.size() == 3 && !TryParse(fields[2], count)) || count < 0 || count > kMaxCost ||
            !CanPayWithItem(type, id)) {
            return std::nullopt;
        }
        // An item listed twice becomes one cost: counts of 30 and 20 are stored as 50.
        const auto existing =
            std::find_if(costs.begin(), costs.end(), [&](auto& cost) { return cost[0] == type && cost[1] == id; });
        if (existing == costs.end()) {
            costs.push_back({type, id, count});
        } else if (((*existing)[2] += count) > kMaxCost) {
            // Both counts were at most kMaxCost before they were added, so the sum fits into an
            // int and can be compared afterwards.
            return std::nullopt;
        }
    }
    return costs;
}
