/*
 * Keeps the gold and diamond labels equal to the amounts in the player's bag while the widget is
 * enabled. A change of the user's data makes the numbers count, while enabling, disabling and
 * loading a language set them at once.
 */
#include "league/screens/LGAllResourceItem.h"

#include "core/ActionManager.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/LG.h"
#include "services/BuglyLogManager.h"
#include "ui/common/UIUtil.h"

class LGShopUI;

namespace {
std::int64_t AmountInBag(ConfPvpResourceEnum resource) { return LG::Bag().GetResourcesCount(resource); }

void OpenShop(const char* button) {
    UIUtil::PlayClick();
    BuglyLogManager::LogButtonTrig("LGAllResourceItem", button);
    UIController::Instance().ShowPanel<LGShopUI>();
}
}  // namespace

void LGAllResourceItem::UpdateResource() {
    CountTo(moneyText, AmountInBag(ConfPvpResourceEnum::GOLD));
    CountTo(diamondText, AmountInBag(ConfPvpResourceEnum::DIAMOND));
}

void LGAllResourceItem::UpdateResourceNoAnim() {
    SetMoney(AmountInBag(ConfPvpResourceEnum::GOLD));
    SetDiamond(AmountInBag(ConfPvpResourceEnum::DIAMOND));
}

void LGAllResourceItem::OnEnable() {
    // Changes made while the widget was disabled were not heard, so the labels are set first,
    // without counting.
    UpdateResourceNoAnim();
    listeners_.Add(ActionManager::UpdateData::RefreshUser, this, &LGAllResourceItem::UpdateResource);
    listeners_.Add(ActionManager::I18n::OnLoadLanguageI18nFile, this, &LGAllResourceItem::UpdateResourceNoAnim);
    // The press is connected only if the shop can open. This is decided anew each time the widget
    // is enabled.
    if (UIUtil::ShowPlusIfStoreCanOpen(addMoneyBtn, "LGShopUI"))
        listeners_.Add(addMoneyBtn->onClick, [] { OpenShop("OnClickAddMoneyButton"); });
    if (UIUtil::ShowPlusIfStoreCanOpen(addDiamondBtn, "LGShopUI"))
        listeners_.Add(addDiamondBtn->onClick, [] { OpenShop("OnClickAddDiamondButton"); });
}

void LGAllResourceItem::OnDisable() {
    listeners_.Clear();
    UpdateResourceNoAnim();
}
