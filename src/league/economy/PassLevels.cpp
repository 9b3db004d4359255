#include "league/economy/PassLevels.h"

#include <algorithm>
#include <limits>

#include "core/Numbers.h"
#include "core/Text.h"
#include "data/conf/ConfigManger.h"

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
        currentLevel = Capped(rewards.back()->Level + beyond / stepPoint);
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

int PassLevels::Owed(const ConfPvpBattlePassReward& row, int claimed) const {
    if (!valid || currentLevel < row.Level) return 0;
    const int last = &row == rewards.back() ? currentLevel : row.Level;
    return std::max(0, last - std::max(row.Level - 1, claimed));
}

std::string PassLevels::Due(std::string ConfPvpBattlePassReward::*side, int claimed) const {
    std::string due;
    for (const auto* row : rewards) {
        if (IsBlank(row->*side)) continue;
        for (int i = Owed(*row, claimed); i > 0; --i) due += (due.empty() ? "" : "|") + row->*side;
    }
    return due;
}
