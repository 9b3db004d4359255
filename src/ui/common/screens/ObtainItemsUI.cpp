/*
 * Fills the reward window and fits its grid to the number of items. OnPropertiesSet reports the
 * window as shown and WhileHiding reports the opposite, so keep the two calls paired.
 * LayOutRewards creates the cells first, then derives columns, heights and padding from the same
 * item list.
 */
#include "ui/common/screens/ObtainItemsUI.h"

#include <algorithm>

#include "ui/common/Extensions.h"

void ObtainItemsUI::OnPropertiesSet() {
    RewardWindow::OnPropertiesSet();
    UIUtil::OnObtainItemsUIToggled(true);
    const std::string& occasion = Properties().occasion;
    occasionText->GetNode()->SetActive(!occasion.empty());
    if (!occasion.empty()) occasionText->text = UIUtil::Local(occasion);
    LayOutRewards();
}

void ObtainItemsUI::WhileHiding() { UIUtil::OnObtainItemsUIToggled(false); }

void ObtainItemsUI::LayOutRewards() {
    Node* parent = itemParent->GetNode();
    const auto& items = Properties().itemDatas;
    Extensions::FillChildren<RewardItem>(parent, items.size(), [&](RewardItem& cell, int i) {
        cell.SetData(*items[static_cast<std::size_t>(i)], 0, false);
    });

    Grid& grid = *itemParent;
    // Rounds up to whole rows of four: 5 items give (5 + 3) / 4 = 2.
    const int rows = (static_cast<int>(items.size()) + 3) / 4;
    grid.columns = std::clamp(static_cast<int>(items.size()), 1, 4);
    constexpr float kGridPadding = 12;
    const auto heightOfRows = [&](int rows) {
        // Between n rows lie n - 1 gaps, hence one gap less.
        return static_cast<float>(rows) * (grid.cell->y + grid.gap) - grid.gap + 2 * kGridPadding;
    };
    const float contentHeight = std::max(380.0f, heightOfRows(std::max(2, rows)));
    RectTransform::Of(parent)->SetSizeDelta({0, contentHeight});
    scrollView->GetNode()->GetOrAdd<LayoutItem>()->height = std::min(contentHeight, heightOfRows(seenRows));
    const float topPadding =
        rows < 2 ? (contentHeight - grid.cell->y) / 2 : kGridPadding;  // a single row lies in the middle
    grid.padding = Insets{kGridPadding, topPadding, kGridPadding, kGridPadding};
    // The scroll position is relative to the content's height, so the new layout must be applied
    // first.
    Layout::RunPendingAncestors(parent);
    scrollView->SetVerticalNormalizedPosition(1);
}
