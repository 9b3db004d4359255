#include "league/screens/LGAllResourceItem.h"

#include "core/ActionManager.h"
#include "league/LG.h"
#include "services/BuglyLogManager.h"
#include "ui/common/UIUtil.h"

class LGShopUI;

namespace {
std::int64_t Held(ConfPvpResourceEnum resource) { return LG::Bag().GetResourcesCount(resource); }

void OpenShop(const char* button) {
    UIUtil::PlayClick();
    BuglyLogManager::LogButtonTrig("LGAllResourceItem", button);
    UIController::Instance().ShowPanel<LGShopUI>();
}
}  // namespace

void LGAllResourceItem::UpdateResource() {
    CountTo(moneyText, Held(ConfPvpResourceEnum::GOLD));
    CountTo(diamondText, Held(ConfPvpResourceEnum::DIAMOND));
}

void LGAllResourceItem::UpdateResourceNoAnim() {
    SetMoney(Held(ConfPvpResourceEnum::GOLD));
    SetDiamond(Held(ConfPvpResourceEnum::DIAMOND));
}

void LGAllResourceItem::OnEnable() {
    UpdateResourceNoAnim();
    listening_.Add(ActionManager::UpdateData::RefreshUser, this, &LGAllResourceItem::UpdateResource);
    listening_.Add(ActionManager::I18n::OnLoadLanguageI18nFile, this, &LGAllResourceItem::UpdateResourceNoAnim);
    if (UIUtil::UpdatePlusButton(addMoneyBtn, "LGShopUI"))
        listening_.Add(addMoneyBtn->onClick, [] { OpenShop("OnClickAddMoneyButton"); });
    if (UIUtil::UpdatePlusButton(addDiamondBtn, "LGShopUI"))
        listening_.Add(addDiamondBtn->onClick, [] { OpenShop("OnClickAddDiamondButton"); });
}

void LGAllResourceItem::OnDisable() {
    listening_.Clear();
    UpdateResourceNoAnim();
}
