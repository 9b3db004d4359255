/*
 * Shows one question at a time and runs the callback of the chosen button. Both confirm buttons
 * lead to confirmAction, cancel and close to cancelAction. The window can be reused from within a
 * callback, which is why Answer compares question numbers before it closes anything.
 */
#include "ui/common/screens/SecondaryConfirmUI.h"

#include "data/save/DataManager.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/UIController.h"

void SecondaryConfirmUI::OnPropertiesSet() {
    ++questionNumber_;
    const auto& data = Properties();
    titleText->text = data.title;
    contentText->text = data.content;
    for (Button* button : {confirmBtn.Get(), destroyBtn.Get()}) {
        button->GetNode()->GetInChildren<Text>(true)->text = data.confirmText;
        // Exactly one of the two is active: if isIrreversible is true, destroyBtn shows and
        // confirmBtn hides.
        button->GetNode()->SetActive((button == destroyBtn.Get()) == data.isIrreversible);
    }
    cancelBtn->GetNode()->GetInChildren<Text>(true)->text = data.cancelText;
    cancelBtn->GetNode()->SetActive(!data.cancelText.empty());
    allResourceItem->moneyPanel->SetActive(data.needMoney);
    allResourceItem->diamondPanel->SetActive(data.needDiamond);
    // Before a golfer is chosen, there is no money to show.
    strip->SetActive((data.needMoney || data.needDiamond) && DataManager::Instance().roleData &&
                     DataManager::Instance().gameData);
}

void SecondaryConfirmUI::AddListeners() {
    for (Button* button : {confirmBtn.Get(), destroyBtn.Get()})
        On(button, [this] { Answer(&SecondaryConfirmUIProperties::confirmAction); });
    On(cancelBtn, [this] { Answer(&SecondaryConfirmUIProperties::cancelAction); });
    On(closeBtn, [this] { Answer(&SecondaryConfirmUIProperties::cancelAction); });
}

// `action` selects which callback of the properties to run; an empty one is skipped and the window
// just closes.
void SecondaryConfirmUI::Answer(std::function<void()> SecondaryConfirmUIProperties::* action) {
    UIUtil::PlayClick();
    // Keeps hold of this question, because the callback may replace the window's properties and
    // NeedCheckNextPop is read after it.
    const auto question = PropertiesPtr();
    const int questionNumber = questionNumber_;
    if (const auto callback = (*question).*action) callback();
    // The action may have asked another question, which this window shows by now.
    if (questionNumber == questionNumber_) {
        UIUtil::PlayClick();
        UIController::Instance().CloseWindow<SecondaryConfirmUI>();
    }
    if (question->NeedCheckNextPop) CheckNextPop();
}
