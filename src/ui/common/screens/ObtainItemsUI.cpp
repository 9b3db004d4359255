#include "ui/common/screens/ObtainItemsUI.h"

#include <algorithm>

#include "core/AudioManager.h"
#include "ui/common/UIUtil.h"

void ObtainItemsUI::OnPropertiesSet() {
    closing_ = false;
    UIUtil::SetObtainItemsUIShow(true);
    AudioManager::Instance().PlaySound(SoundId::TIPS_POPUP);
    LayOutRewards();
}

void ObtainItemsUI::AddListeners() {
    On(closeBtn, [this] {
        if (std::exchange(closing_, true)) return;
        UIUtil::PlayClick();
        bgAnim->Clear(0);
        Start(Close());
    });
}

Steps ObtainItemsUI::Close() {
    co_await Wait::NextFrame();
    const auto callback = Properties().closeCallback;
    UIController::Instance().CloseWindow<ObtainItemsUI>();
    if (callback) callback();
}

void ObtainItemsUI::AfterActive() {
    bgAnim->Play("ObtainItemsUI/play");
    if (anim) anim->ShowAnim();
}

void ObtainItemsUI::WhileHiding() { UIUtil::SetObtainItemsUIShow(false); }

void ObtainItemsUI::LayOutRewards() {
    Node* parent = itemParent->GetNode();
    const auto& items = Properties().itemDatas;
    const int count = static_cast<int>(items.size());
    for (int i = 0; i < count; ++i) {
        const auto& cells = parent->Children();
        Node* cell = i < static_cast<int>(cells.size()) ? cells[i] : rewardItem->GetNode()->Copy(parent);
        cell->SetActive(true);
        cell->Need<RewardItem>()->SetData(*items[i], 0, false);
    }
    for (int i = count; i < static_cast<int>(parent->Children().size()); ++i) parent->Children()[i]->SetActive(false);

    const Grid& grid = *itemParent;
    const auto height = [&](int rows) {
        const float gap = grid.rowGap < 0 ? grid.gap : grid.rowGap;
        return grid.cell->y * static_cast<float>(rows) + gap * static_cast<float>(rows - 1) + grid.padding->top +
               grid.padding->bottom;
    };
    const float content = std::max(380.0f, height(std::max(2, (count + 3) / 4)));
    RectTransform::Of(parent)->SetSizeDelta({0, content});
    scrollView->GetNode()->GetOrAdd<LayoutItem>()->height = std::min(content, height(seenRows));
    Layout::Settle(parent);
    scrollView->SetVerticalPosition(1);
}
