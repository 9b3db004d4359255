#include "career/tours/screens/TourFightObtainItemsUI.h"

#include "ui/common/ItemCells.h"

namespace {
void ShowWon(Node* panel, Node* content, const std::vector<ItemData>& items) {
    panel->SetActive(!items.empty());
    RewardUtil::FillRewardItems(content, items, false);
}
}  // namespace

void TourFightObtainItemsUI::OnPropertiesSet() {
    RewardWindow::OnPropertiesSet();
    ShowWon(rankPanel, rankContent, Properties().itemDataListRank);
    ShowWon(statePanel, stateContent, Properties().itemDataListState);
}
