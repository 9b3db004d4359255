#include "ui/common/screens/SecondaryConfirmUI.h"

#include "data/save/DataManager.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/UIController.h"

void SecondaryConfirmUI::OnPropertiesSet() {
    ++showing_;
    const auto& data = Properties();
    titleText->text = data.title;
    contentText->text = data.content;
    for (Button* yes : {confirmBtn.Get(), destroyBtn.Get()}) {
        yes->GetNode()->GetInChildren<Text>(true)->text = data.confirmText;
        yes->GetNode()->SetActive((yes == destroyBtn.Get()) == data.isIrreversible);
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
    for (Button* yes : {confirmBtn.Get(), destroyBtn.Get()})
        On(yes, [this] { Answer(&SecondaryConfirmUIProperties::confirmAction); });
    On(cancelBtn, [this] { Answer(&SecondaryConfirmUIProperties::cancelAction); });
    On(closeBtn, [this] { Answer(&SecondaryConfirmUIProperties::cancelAction); });
}

void SecondaryConfirmUI::Answer(std::function<void()> SecondaryConfirmUIProperties::* action) {
    UIUtil::PlayClick();
    const auto answered = SharedProperties();
    const int showing = showing_;
    if (const auto run = (*answered).*action) run();
    // The action may have asked another question, which this window shows by now.
    if (showing == showing_) {
        UIUtil::PlayClick();
        UIController::Instance().CloseWindow<SecondaryConfirmUI>();
    }
    if (answered->NeedCheckNextPop) CheckNextPop();
}
