/*
 * Fills the prize list, brings the player's row into view and then plays the list's reverse
 * animation.
 */
#include "career/pro/screens/BonusPoolUI.h"

#include "ui/common/AnimationExtensions.h"

void BonusPoolUI::AddListeners() {
    ResultScreen::AddListeners();
    On(helpButton, [] {
        UIUtil::PlayClick();
        UIUtil::ShowHelpTip(UIUtil::Local("cs_bonus_pool_help_title"), UIUtil::Local("cs_bonus_pool_help_desc"));
    });
}

void BonusPoolUI::AfterActive() {
    // The list is initialised before it gets data or is moved.
    bonusChampionOSA->InitIfNeeded();
    bonusChampionOSA->SetData(Properties().playerDatas);
    OSAAnim::MoveToPlayerRow(bonusChampionOSA.Get());
    bonusChampionOSA->PlayReverseAnim();
}
