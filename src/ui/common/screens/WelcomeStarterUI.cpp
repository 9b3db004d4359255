/*
 * Hands the card's text to its entrance and, when the button is pressed, hides the card, looks for
 * the next pop-up and runs the follow-up action last.
 */
#include "ui/common/screens/WelcomeStarterUI.h"

#include "ui/common/UIUtil.h"
#include "ui/framework/UIController.h"

void WelcomeStarterUI::OnPropertiesSet() {
    if (anim) anim->PlayShowAnim(Properties().Desc, Properties().IsNeedAnimDark);
}

void WelcomeStarterUI::AddListeners() {
    On(enterBtn, [this] {
        UIUtil::PlayClick();
        // CheckNextPop may show this card again, with other data.
        const auto action = Properties().ActionAfterCloseWindow;
        UIController::Instance().HidePanel<WelcomeStarterUI>();
        CheckNextPop();
        if (action) action();
    });
}
