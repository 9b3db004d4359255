/*
 * Fills the two prize lists of a tour. The rule and the start date give one prize group for places
 * and one for birdies, and ShowPrizes makes a row for each config row of a group.
 */
#include "career/tours/screens/TourRewardPanel.h"

#include "career/sim/IndividualTours.h"
#include "data/conf/OrderedRows.h"
#include "engine/canvas/Layout.h"
#include "ui/common/Extensions.h"
#include "ui/common/ItemCells.h"

namespace {
template <class Row>
void ShowPrizes(Node* content, int group) {
    const auto prizes = ConfigRowsByOrder<Row>(group);
    Extensions::FillChildren<RewardRow>(content, prizes.size(), [&](RewardRow& row, int i) {
        const Row& prize = *prizes[static_cast<std::size_t>(i)];
        row.SetData(i, prize.Description, prize.Reward);
    });
}
}  // namespace

void TourRewardPanel::SetData(const ConfIndividualTourRule& rule, Date startDate) {
    const auto [rankGroup, statsGroup] = IndividualTours::GetPrizeGroups(rule, startDate);
    ShowPrizes<ConfIndividualTourStatsReward>(specialRewardContent, statsGroup);
    ShowPrizes<ConfIndividualTourRankReward>(rankingRewardContent, rankGroup);
    // Has to come before the scroll position, which is relative to the height of the content. The
    // 1 below is the top.
    Layout::RunPendingAncestors(rankingRewardContent);
    scrollView->SetVerticalNormalizedPosition(1);
}
