/*
 * Fills the table of prizes: collects the rows of the config, sorts them by their Order and makes
 * one RewardRow for each.
 */
#include "career/pairs/screens/CrossStarRewardUI.h"

#include <algorithm>

#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "ui/common/Extensions.h"
#include "ui/common/ItemCells.h"
#include "ui/common/UIUtil.h"

void CrossStarRewardUI::OnPropertiesSet() {
    std::vector<const ConfCelebrityRankReward*> tiers;
    for (const auto& row : ConfTable<ConfCelebrityRankReward>().GetList()) tiers.push_back(&row);
    std::ranges::stable_sort(tiers, {}, &ConfCelebrityRankReward::Order);
    // `i` is the place after sorting, so the first row shown has index 0 whatever its Order is.
    Extensions::FillChildren<RewardRow>(rankRewardContent, tiers.size(), [&](RewardRow& row, int i) {
        const auto& tier = *tiers[static_cast<std::size_t>(i)];
        row.SetData(i, tier.Description, tier.Reward);
    });
}

void CrossStarRewardUI::AddListeners() { On(closeButton, UIUtil::PlayClickAndHidePanel<CrossStarRewardUI>); }
