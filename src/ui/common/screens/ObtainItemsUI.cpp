#include "ui/common/screens/ObtainItemsUI.h"

#include <algorithm>

#include "ui/common/Extensions.h"

void ObtainItemsUI::OnPropertiesSet() {
    RewardWindow::OnPropertiesSet();
    UIUtil::SetObtainItemsUIShow(true);
    LayOutRewards();
}

void ObtainItemsUI::WhileHiding() { UIUtil::SetObtainItemsUIShow(false); }

void ObtainItemsUI::LayOutRewards() {
    Node* parent = itemParent->GetNode();
    const auto& items = Properties().itemDatas;
    Extensions::FillChildren<RewardItem>(parent, items.size(), [&](RewardItem& cell, int i) {
        cell.SetData(*items[static_cast<std::size_t>(i)], 0, false);
    });

    Grid& grid = *itemParent;
    const int rows = (static_cast<int>(items.size()) + 3) / 4;
    grid.columns = std::clamp(static_cast<int>(items.size()), 1, 4);
    grid.padding = Insets{12, 12, 12, 12};
    const auto height = [&](int rows) {
        const float gap = grid.rowGap < 0 ? grid.gap : grid.rowGap;
        return grid.cell->y * static_cast<float>(rows) + gap * static_cast<float>(rows - 1) + grid.padding->top +
               grid.padding->bottom;
    };
    const float content = std::max(380.0f, height(std::max(2, rows)));
    RectTransform::Of(parent)->SetSizeDelta({0, content});
    scrollView->GetNode()->GetOrAdd<LayoutItem>()->height = std::min(content, height(seenRows));
    if (rows < 2) grid.padding = Insets{12, (content - grid.cell->y) / 2, 12, 12};  // a few lie in the middle
    Layout::Settle(parent);
    scrollView->SetVerticalPosition(1);
}
