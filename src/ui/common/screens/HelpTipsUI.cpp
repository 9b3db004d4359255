#include "ui/common/screens/HelpTipsUI.h"

#include <cmath>

#include "engine/canvas/Layout.h"
#include "ui/common/UIUtil.h"

void HelpTipsUI::OnPropertiesSet() {
    titleText->text = Properties().title;
    contentText->text = Properties().content;
}

void HelpTipsUI::AddListeners() { On(closeBtn, UIUtil::PlayClickAndHide<HelpTipsUI>); }

void HelpTipsUI::AfterActive() {
    // The scroll view is as high as its text, unless that makes the card higher than `greatestHeight`.
    Layout::Now(titleText->GetNode());
    auto* view = scrollView->GetNode()->GetOrAdd<LayoutItem>();
    const float text = std::ceil(contentText->PreferredHeight());
    contentText->Rect()->SetHeight(text);
    view->height = text;
    Layout::Now(panelRect->GetNode());
    if (const float over = panelRect->Height() - greatestHeight; over > 0) {
        view->height = text - over;
        Layout::Now(panelRect->GetNode());
    }
    scrollView->SetVerticalNormalizedPosition(1);
}
