/*
 * Shows a help text in a card that grows with it up to a limit, beyond which the text scrolls.
 */
#include "ui/common/screens/HelpTipsUI.h"

#include <cmath>

#include "engine/canvas/Layout.h"
#include "ui/common/UIUtil.h"

void HelpTipsUI::OnPropertiesSet() {
    titleText->text = Properties().title;
    contentText->text = Properties().content;
}

void HelpTipsUI::AddListeners() { On(closeBtn, UIUtil::PlayClickAndHidePanel<HelpTipsUI>); }

void HelpTipsUI::AfterActive() {
    // The scroll view is as high as its text, unless that makes the card higher than `greatestHeight`.
    Layout::RunNow(panelRect->GetNode());
    auto* view = scrollView->GetNode()->GetOrAdd<LayoutItem>();
    const float textHeight = std::ceil(contentText->PreferredHeight());
    contentText->Rect()->SetHeight(textHeight);
    view->height = textHeight;
    Layout::RunNow(panelRect->GetNode());
    // With a limit of 1000, a text of 1200 in a card of 1300 is 300 too high: the view shrinks to
    // 900, while the text keeps its 1200.
    if (const float excessHeight = panelRect->Height() - greatestHeight; excessHeight > 0) {
        view->height = textHeight - excessHeight;
        Layout::RunNow(panelRect->GetNode());
    }
    scrollView->SetVerticalNormalizedPosition(1);
}
