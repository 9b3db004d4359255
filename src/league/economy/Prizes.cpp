#include "league/economy/Prizes.h"

#include <algorithm>
#include <map>

#include "core/Text.h"
#include "data/conf/ConfEnums.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfPvpMatches.h"
#include "data/conf/ConfPvpProgress.h"
#include "data/conf/ConfigManger.h"

namespace {
// Finds the row for this rank. A row's `Rank` is the last rank that it covers; the next row continues from there.
template <class Row>
const Row* RowOfRank(int rank) {
    const Row* best = nullptr;
    for (const Row& row : ConfTable<Row>().GetList()) {
        if (row.Rank >= rank && (!best || row.Rank < best->Rank)) best = &row;
    }
    return best;
}

bool IsCurrency(int type, int id) {
    switch (static_cast<ConfPvpItemTypeEnum>(type)) {
        case ConfPvpItemTypeEnum::RESOURCE: return ConfTable<ConfPvpResource>().GetByID(id);
        case ConfPvpItemTypeEnum::GOODS: return ConfTable<ConfPvpGoods>().GetByID(id);
        case ConfPvpItemTypeEnum::BALL: return ConfTable<ConfPvpBall>().GetByID(id);
        default: return false;
    }
}
}  // namespace

std::string Prizes::RewardFromPool(const std::string& defaultReward, const std::string& pool,
                                   std::int64_t dayOrSeason) {
    if (IsBlank(pool)) return defaultReward;
    const auto rewards = Split(pool, ";");
    const auto count = static_cast<std::int64_t>(rewards.size());
    return rewards[static_cast<std::size_t>((dayOrSeason % count + count) % count)];
}

std::string Prizes::RewardForDay(int signInDay) {
    const auto* const row = ConfTable<ConfPvpDailyReward>().GetByID(signInDay);
    return row ? row->Reward : "";
}

std::string Prizes::RewardForWeeklyRank(int rank, int season) {
    const auto& rows = ConfTable<ConfPvPMatchWeeklyReward>().GetList();
    const auto* const row = RowOfRank<ConfPvPMatchWeeklyReward>(rank);
    const auto& given =
        row ? *row : *std::max_element(rows.begin(), rows.end(), [](auto& a, auto& b) { return a.Rank < b.Rank; });
    return RewardFromPool(given.Reward, given.RewardPool, season);
}

std::string Prizes::RewardForGreenRank(int rank, int season) {
    const auto* const row = RowOfRank<ConfPvPGreenReward>(rank);
    return row ? RewardFromPool(row->Reward, row->RewardPool, season) : "";
}

std::string Prizes::RewardsOfBox(int box, RandomSource& random) {
    std::map<int, std::vector<const ConfPvpBoxReward*>> groups;
    for (const auto& row : ConfTable<ConfPvpBoxReward>().GetList()) {
        if (row.BoxId == box) groups[row.Group].push_back(&row);
    }
    std::string rewards;
    for (const auto& [group, rows] : groups) {
        std::int64_t weights = 0;
        for (const auto* row : rows) weights += row->Weight;
        std::int64_t draw = random.Range(0, weights);
        const auto* const drawn =
            *std::find_if(rows.begin(), rows.end(), [&](auto* row) { return (draw -= row->Weight) < 0; });
        if (!rewards.empty()) rewards += '|';
        rewards += std::to_string(drawn->RewardType) + ":" + std::to_string(drawn->RewardId) + ":" +
                   std::to_string(drawn->RewardCount);
    }
    return rewards;
}

std::optional<Prizes::StarPrice> Prizes::NextStarPrice(int club, int star) {
    const auto* const row = ConfTable<ConfPvpClubStar>().GetByID(star + 1);
    if (!row) return std::nullopt;
    return StarPrice{ConfTable<ConfPvpClub>().Need(club).ChipId, row->StuffCost, row->GoldCost};
}

std::optional<Prizes::Costs> Prizes::ReadPrice(const std::string& price) {
    Costs costs;
    for (const std::string& entry : Split(price, "|")) {
        const auto fields = Split(entry, ":");
        int type = 0, id = 0, count = 1;
        if (fields.size() < 2 || fields.size() > 3 || !TryParse(fields[0], type) || !TryParse(fields[1], id) ||
            (fields.size() == 3 && !TryParse(fields[2], count)) || count < 0 || count > kMaxCost ||
            !IsCurrency(type, id)) {
            return std::nullopt;
        }
        const auto same =
            std::find_if(costs.begin(), costs.end(), [&](auto& cost) { return cost[0] == type && cost[1] == id; });
        if (same == costs.end()) {
            costs.push_back({type, id, count});
        } else if (((*same)[2] += count) > kMaxCost) {
            return std::nullopt;
        }
    }
    return costs;
}
