#include "league/screens/LGNpcUI.h"

#include "ui/common/UIUtil.h"

void LGNpcUI::OnPropertiesSet() {
    darkImage->SetActive(!Properties().HideDarkImage);
    enterBtn->GetNode()->SetActive(false);
}

void LGNpcUI::AfterActive() {
    anim->PlayShowAnim([this] { enterBtn->GetNode()->SetActive(true); }, Properties().Dialog);
}

void LGNpcUI::AddListeners() {
    On(enterBtn, [this] { OnClickEnterBtn(); });
}

void LGNpcUI::OnClickEnterBtn() {
    const auto callback = std::exchange(Properties().callback, nullptr);
    UIUtil::ClickToHide<LGNpcUI>();
    if (callback) callback();
}
