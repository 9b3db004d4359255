/*
 * Tells the player why there is no entry, names a mail address to write to, and ends the program
 * on either button.
 */
#include "ui/common/screens/ForbidAccountUI.h"

#include "core/AudioManager.h"
#include "data/conf/ConfConst.h"
#include "engine/base/Application.h"
#include "services/Settings.h"
#include "ui/common/UIUtil.h"

void ForbidAccountUI::OnPropertiesSet() {
    AudioManager::Instance().PlaySound(SoundId::PANEL_POPUP);
    const std::string& mail = TheSettings().supportMail;
    // The address from the settings comes first; ConfConst::SERVER_MAIL is used when that one is
    // empty.
    txtTip->text = Utility::SafeFormat(UIUtil::Local(Properties().IsChineseIp ? "cs_forbid_ip" : "cs_forbid_account"),
                                       mail.empty() ? ConfConst::SERVER_MAIL : mail);
}

void ForbidAccountUI::AddListeners() {
    for (Button* button : {closeBtn.Get(), confirmBtn.Get()}) {
        On(button, [] {
            UIUtil::PlayClick();
            Application::Quit();
        });
    }
}
