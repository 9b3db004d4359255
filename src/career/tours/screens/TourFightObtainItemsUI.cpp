/*
 * Fills the window of won prizes with two lists, one for the place and one for birdies, and hides
 * the panel of a list that is empty.
 */
#include "career/tours/screens/TourFightObtainItemsUI.h"

#include "ui/common/ItemCells.h"

namespace {
void ShowWonItems(Node* panel, Node* content, const std::vector<ItemData>& items) {
    panel->SetActive(!items.empty());
    RewardUtil::FillRewardItems(content, items, false);
}
}  // namespace

void TourFightObtainItemsUI::OnPropertiesSet() {
    RewardWindow::OnPropertiesSet();
    ShowWonItems(rankPanel, rankContent, Properties().itemDataListRank);
    ShowWonItems(statePanel, stateContent, Properties().itemDataListState);
}
