#include "league/lobby/screens/LGMainUI.h"

#include "core/ActionManager.h"
#include "core/Utility.h"
#include "league/LG.h"
#include "services/BuglyLogManager.h"
#include "shop/PurchaseManager.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

class LGSettingUI;
class LoadingUI;

namespace {
void Click(const char* button) {
    UIUtil::PlayClick();
    BuglyLogManager::LogButtonTrig("LGMainUI", button);
}
}  // namespace

void LGMainUI::OnPropertiesSet() {
    RefreshPlayerInfo();
    modes->Refresh();
    PurchaseManager::InitPurchase();
}

void LGMainUI::AddListeners() {
    On(settingButton, [this] { OnClickSettingButton(); });
    On(returnBtn, [this] { OnClickReturnBtn(); });
    On(changeModeBtn, [this] { OnClickChangeModeBtn(); });
    On(ActionManager::UpdateData::RefreshRole, [this] { RefreshPlayerInfo(); });
}

void LGMainUI::RefreshPlayerInfo() {
    const proto::Role& role = LG::Data().UpdateData().role();
    palyerName->text = role.name();
    playerIcon->sprite = IconUtil::GetRoleIcon(role.icon());
    nationalIcon->sprite = IconUtil::GetCountryIcon(role.country());
    myCupNumText->text = Utility::ChangeThousandsSeparator(role.cup());
}

void LGMainUI::OnClickSettingButton() {
    Click("OnClickSettingButton");
    if (UIUtil::IsThere<LGSettingUI>(UIUtil::Local("cs_home_settings")))
        UIController::Instance().ShowPanel<LGSettingUI>();
}

void LGMainUI::OnClickReturnBtn() {
    Click("OnClickReturnBtn");
    LG::Login().GoToLoading();
}

// The line stays open: the way back is a short one.
void LGMainUI::OnClickChangeModeBtn() {
    Click("OnClickChangeModeBtn");
    UIUtil::ShowSecondaryConfirm(
        UIUtil::Local("cs_main_change_mode_confirm_to_career"),
        [] {
            UIController::Instance().CloseAll();
            UIController::Instance().ShowPanel<LoadingUI>();
        },
        nullptr);
}
