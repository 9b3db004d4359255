#include "league/economy/PassLevels.h"

#include <algorithm>
#include <map>

#include "core/Numbers.h"
#include "core/Text.h"
#include "core/Utility.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfigManger.h"
#include "data/conf/GoalRules.h"

PassLevels::PassLevels(int round, std::int64_t points) {
    for (const auto& row : ConfTable<ConfPvpBattlePassReward>().GetList()) {
        if (row.Round == round) rewards.push_back(&row);
    }
    std::stable_sort(rewards.begin(), rewards.end(), [](auto* a, auto* b) { return a->Level < b->Level; });
    if (rewards.size() < 2) return;
    int level = 0, before = 0;
    for (const auto* row : rewards) {
        if (row->Level != ++level || row->Point <= before) return;
        before = row->Point;
    }
    valid = true;
    points = std::max<std::int64_t>(points, 0);
    stepPoint = rewards.back()->Point - rewards[rewards.size() - 2]->Point;
    if (const std::int64_t beyond = points - rewards.back()->Point; beyond >= 0) {
        currentLevel = ClampToInt(rewards.back()->Level + beyond / stepPoint);
        progressPoint = beyond % stepPoint;
        requiredPoint = stepPoint;
        return;
    }
    std::int64_t base = 0;
    for (const auto* row : rewards) {
        if (points < row->Point) {
            progressPoint = points - base;
            requiredPoint = row->Point - base;
            return;
        }
        currentLevel = row->Level;
        base = row->Point;
    }
}

int PassLevels::Price() const {
    return GoalRules::BattlePassLevelPrice(requiredPoint - progressPoint, ConfPvpConst::BATTLE_PASS_POINT_DIAMOND_COST);
}

int PassLevels::DueRewardCount(const ConfPvpBattlePassReward& row, int claimedLevel) const {
    if (!valid || currentLevel < row.Level) return 0;
    const int last = &row == rewards.back() ? currentLevel : row.Level;
    return std::max(0, last - std::max(row.Level - 1, claimedLevel));
}

std::string PassLevels::Due(std::string ConfPvpBattlePassReward::* side, int claimed) const {
    std::map<std::pair<int, int>, std::int64_t> counts;
    for (const auto* row : rewards) {
        const std::int64_t times = IsBlank(row->*side) ? 0 : DueRewardCount(*row, claimed);
        if (times == 0) continue;
        for (const auto& [type, id, count] : Utility::SplitToItems(row->*side, "|", ":"))
            counts[{type, id}] += count * times;
    }
    std::string due;
    for (const auto& [kind, count] : counts) {
        due += (due.empty() ? "" : "|") + std::to_string(kind.first) + ":" + std::to_string(kind.second) + ":" +
               std::to_string(ClampToInt(count));
    }
    return due;
}
