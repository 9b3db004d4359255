/*
 * Closes the screen of the doubled result from either button, and moves on to the next result page
 * if its properties ask for that.
 */
#include "career/progression/screens/TrainSpecialDoubleUI.h"

#include "core/ActionManager.h"
#include "ui/common/UIUtil.h"

void TrainSpecialDoubleUI::AddListeners() {
    for (Button* button : {closeBtn.Get(), confirmBtn.Get()}) On(button, [this] { OnClose(); });
}

void TrainSpecialDoubleUI::OnClose() {
    UIUtil::PlayClick();
    UIController::Instance().HidePanel<TrainSpecialDoubleUI>();
    if (Properties().PopNextPanel) CheckNextPop();
    ActionManager::Common::RefreshRedDot.Raise();
}
