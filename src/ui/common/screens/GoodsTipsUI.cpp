/*
 * Fills a card with an item's name, icon, count and description and fits the card to them. The
 * layout runs when the window becomes active and again one frame later, for sizes that were not
 * final the first time.
 */
#include "ui/common/screens/GoodsTipsUI.h"

#include <algorithm>

#include "core/Utility.h"
#include "engine/canvas/Layout.h"
#include "engine/template/LocalText.h"
#include "ui/common/IconUtil.h"
#include "ui/common/RectTransformExtensions.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/UIController.h"

void GoodsTipsUI::OnPropertiesSet() {
    const IItemData* item = Properties().iItemData.get();
    if (!item) return;
    nameText->text = item->ItemName();
    iconImage->sprite = IconUtil::GetItemIcon(*item);
    havePanel->GetNode()->SetActive(item->CanBeOwned());
    // For other items the old number may stay, as its panel is hidden.
    if (item->CanBeOwned()) haveNumText->text = Utility::SafeFormat("{0:N0}", item->GetNowCount());
    contentText->text = item->ItemDesc();
}

void GoodsTipsUI::AddListeners() {
    On(closeBtn, [] {
        UIUtil::PlayClick();
        UIController::Instance().CloseWindow<GoodsTipsUI>();
    });
}

void GoodsTipsUI::AfterActive() {
    LayOut();
    StartCoroutine(LayOutInNextFrame());
}

Coroutine GoodsTipsUI::LayOutInNextFrame() {
    co_await Wait::NextFrame();
    LayOut();
}

void GoodsTipsUI::LayOut() {
    // The title needs its final text before its width is measured.
    if (auto* title = haveTitleText->GetNode()->Get<LocalText>()) title->UpdateText();
    // The count begins right after its title and may use the rest of the line.
    const float width = haveTitleText->PreferredWidth();
    RectTransformExtensions::SetAnchoredPositionX(haveNumText->Rect(), width);
    // In a panel 300 wide, a title of 90 leaves 210 for the count.
    haveNumText->Rect()->SetWidth(havePanel->Width() - width);
    Layout::RunNow(contentText->GetNode());
    // The shorter the description, the more space below it, so that the cards have similar heights.
    const float space = std::clamp(110 - contentText->PreferredHeight(), 20.0f, 80.0f);
    bottomSpace->GetNode()->GetOrAdd<LayoutItem>()->height = space;
    Layout::RunNow(bgLayout->GetNode());
}
