#include "ui/common/screens/GameUpdateUI.h"

#include "core/AudioManager.h"
#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/UIController.h"

namespace {
// The address comes from the backend, and the system opens it: only web pages and stores are allowed.
bool IsAllowedUrl(const std::string& url) {
    return url.starts_with("https://") || url.starts_with("http://") || url.starts_with("market://");
}
}  // namespace

void GameUpdateUI::OnPropertiesSet() {
    AudioManager::Instance().PlaySound(SoundId::PANEL_POPUP);
    desText->text = Properties().content;
    // The player can decline an update unless it is forced.
    const bool isForced = Properties().updateType == GameUpdateType::ForceUpdate;
    confirmBtn->GetNode()->SetActive(!isForced);
    cancelBtn->GetNode()->SetActive(!isForced);
    confirmBtnSingle->GetNode()->SetActive(isForced);
}

void GameUpdateUI::AddListeners() {
    for (Button* button : {confirmBtn.Get(), confirmBtnSingle.Get()}) {
        On(button, [this] {
            UIUtil::PlayClick();
            const std::string& url = Properties().appUrl;
            IsAllowedUrl(url) ? Device::OpenUrl(url) : Log::Warning("no address to open: " + url);
        });
    }
    On(cancelBtn, [] {
        UIUtil::PlayClick();
        UIController::Instance().CloseWindow<GameUpdateUI>();
    });
}
