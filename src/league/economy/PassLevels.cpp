/*
 * Turns a player's points into a level of the pass and lists the rewards that are due. The
 * constructor checks the round's rows and computes all fields once, and the other methods only
 * read them. DueRewards asks DueRewardCount how often each row is due and adds up equal items.
 */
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
    // The length of the last step is the difference between the last two rows.
    if (rewards.size() < 2) return;
    int level = 0, previousPoints = 0;
    for (const auto* row : rewards) {
        // Leaves `valid` false, though `rewards` stays filled. Rising points also guarantee that
        // stepPoint is above 0, which the divisions below need.
        if (row->Level != ++level || row->Point <= previousPoints) return;
        previousPoints = row->Point;
    }
    valid = true;
    points = std::max<std::int64_t>(points, 0);
    stepPoint = rewards.back()->Point - rewards[rewards.size() - 2]->Point;
    if (const std::int64_t pointsBeyondTable = points - rewards.back()->Point; pointsBeyondTable >= 0) {
        // If the last row is level 30 at 3000 points and the step is 100, then 3250 points give
        // level 32 with 50 of 100 points.
        currentLevel = ClampToInt(rewards.back()->Level + pointsBeyondTable / stepPoint);
        progressPoint = pointsBeyondTable % stepPoint;
        requiredPoint = stepPoint;
        return;
    }
    // With rows at 100 and 250, 180 points give level 1 with 80 of 150 points. Below the first row
    // the level stays 0. The loop always returns, since the points are fewer than the last row's.
    std::int64_t levelStart = 0;
    for (const auto* row : rewards) {
        if (points < row->Point) {
            progressPoint = points - levelStart;
            requiredPoint = row->Point - levelStart;
            return;
        }
        currentLevel = row->Level;
        levelStart = row->Point;
    }
}

int PassLevels::NextLevelPrice() const {
    return GoalRules::BattlePassLevelPrice(requiredPoint - progressPoint, ConfPvpConst::BATTLE_PASS_POINT_DIAMOND_COST);
}

int PassLevels::DueRewardCount(const ConfPvpBattlePassReward& row, int claimedLevel) const {
    if (!valid || currentLevel < row.Level) return 0;
    // Compares addresses, so `row` has to be the table's own row; a copy of the last one would be
    // granted only once.
    const int last = &row == rewards.back() ? currentLevel : row.Level;
    // If the last row is level 30, the player is at 33 and has claimed up to 31, the reward is due
    // 33 - 31 = 2 times. An earlier row gives 1, or 0 once claimed.
    return std::max(0, last - std::max(row.Level - 1, claimedLevel));
}

std::string PassLevels::DueRewards(std::string ConfPvpBattlePassReward::* column, int claimedLevel) const {
    // The key merges equal items from different levels and puts them in order of type and id.
    // Counts are added in 64 bits and limited to an int only when written.
    std::map<std::pair<int, int>, std::int64_t> counts;
    for (const auto* row : rewards) {
        const std::int64_t times = IsBlank(row->*column) ? 0 : DueRewardCount(*row, claimedLevel);
        if (times == 0) continue;
        for (const auto& [type, id, count] : Utility::SplitToItems(row->*column, "|", ":"))
            counts[{type, id}] += count * times;
    }
    std::string dueRewards;
    for (const auto& [kind, count] : counts) {
        dueRewards += (dueRewards.empty() ? "" : "|") + std::to_string(kind.first) + ":" + std::to_string(kind.second) +
                      ":" + std::to_string(ClampToInt(count));
    }
    return dueRewards;
}
