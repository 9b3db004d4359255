/*
 * Shows the invitation text, hides the button until the letter's show animation calls back, and
 * then replaces itself with the team choice.
 */
#include "career/lobby/screens/TeamInviteUI.h"

#include "core/i18nManager.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/UIController.h"

void TeamInviteUI::OnPropertiesSet() {
    desc->text = i18nManager::i18n("cs_team_invite_desc");
    enterBtn->GetNode()->SetActive(false);
}

void TeamInviteUI::AddListeners() {
    On(enterBtn, [this] {
        UIUtil::PlayClick();
        UIController::Instance().HidePanel<TeamInviteUI>();
        // Passes on the choices made so far, from which TeamSelectUI creates the golfer.
        UIController::Instance().ShowPanel<TeamSelectUI>(PropertiesPtr());
    });
}

void TeamInviteUI::AfterActive() {
    anim->PlayShowAnim([this] {
        enterBtn->GetNode()->SetActive(true);
        UIAnimUtil::FadeShowBottomBtn(enterBtn, 0, 0.3f);
    });
}
