/*
 * Fills the prize tables of a tour and the window of won prizes. TourRewardPanel turns a rule and
 * a start date into two prize groups and draws a row for each prize, and TourRewardUI only passes
 * its properties on to it. The window draws item cells instead of rows and hides a panel whose
 * list is empty.
 */
#include "career/tours/screens/TourRewards.h"

#include "career/sim/IndividualTours.h"
#include "core/ActionManager.h"
#include "data/conf/StepTables.h"
#include "engine/canvas/Layout.h"
#include "ui/common/Extensions.h"

namespace {
template <class Row>
void ShowPrizes(Node* content, int group) {
    const auto prizes = StepRows<Row>(group);
    Extensions::FillChildren<RewardRow>(content, prizes.size(), [&](RewardRow& row, int i) {
        const Row& prize = *prizes[static_cast<std::size_t>(i)];
        row.SetData(i, prize.Description, prize.Reward);
    });
}

void ShowWon(Node* panel, Node* content, const std::vector<ItemData>& items) {
    panel->SetActive(!items.empty());
    Extensions::FillChildren<RewardItem>(content, items.size(), [&](RewardItem& cell, int i) {
        cell.SetData(items[static_cast<std::size_t>(i)], 0, false);
    });
}
}  // namespace

void TourRewardPanel::SetData(const ConfIndividualTourRule& rule, Date startDate) {
    const auto [places, counts] = IndividualTours::GetPrizeGroups(rule, startDate);
    ShowPrizes<ConfIndividualTourStatsReward>(specialRewardContent, counts);
    ShowPrizes<ConfIndividualTourRankReward>(rankingRewardContent, places);
    // Comes before the scroll position, which depends on the height of the rows just added.
    Layout::Settle(rankingRewardContent);
    scrollView->SetVerticalPosition(1);
}

void TourRewardUI::OnPropertiesSet() {
    tourRewardPanel->SetData(Properties().confIndividualTourRule, Properties().startDate);
}

void TourRewardUI::AddListeners() {
    On(closeButton, [] {
        UIUtil::ClickToHide<TourRewardUI>();
        // TourUI answers this by asking for the tours again, so the list is brought up to date
        // when this page closes.
        ActionManager::Tour::OnRefreshList.Raise();
    });
}

void TourFightObtainItemsUI::OnPropertiesSet() {
    RewardWindow::OnPropertiesSet();
    ShowWon(rankPanel, rankContent, Properties().itemDataListRank);
    ShowWon(statePanel, stateContent, Properties().itemDataListState);
}
