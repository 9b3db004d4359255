/*
 * Both buttons end in Close, which hides the window and then calls CheckNextPop.
 */
#include "shop/screens/ChooseGiftEventUI.h"

#include "ui/common/UIUtil.h"
#include "ui/framework/UIController.h"

class ChooseGiftUI;

void ChooseGiftEventUI::AddListeners() {
    On(greenButtonMid21, [this] { UIUtil::PlayClick(), Close(); });
    On(greenButtonMid22, [this] {
        UIUtil::PlayClick();
        // Shown before Close, so the offers are requested before CheckNextPop runs.
        UIController::Instance().ShowPanel<ChooseGiftUI>();
        Close();
    });
}

void ChooseGiftEventUI::Close() {
    UIController::Instance().HidePanel<ChooseGiftEventUI>();
    CheckNextPop();
}
