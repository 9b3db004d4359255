#include "league/screens/LGAllResourceItem.h"

#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/Utility.h"
#include "league/LG.h"
#include "league/LGItemData.h"
#include "services/BuglyLogManager.h"
#include "ui/common/UIUtil.h"

class LGShopUI;

namespace {
constexpr float kCountTime = 1.5f;

std::int64_t Held(ConfPvpResourceEnum resource) { return LG::Bag().GetResourcesCount(resource); }

void OpenShop(const char* button, ConfPvpResourceEnum resource) {
    AudioManager::Instance().PlaySound(SoundId::NORMAL_BTN_CLICK);
    BuglyLogManager::LogButtonTrig("LGAllResourceItem", button);
    const LGItemData item(ConfPvpItemTypeEnum::RESOURCE, static_cast<int>(resource), 0);
    if (UIUtil::IsThere<LGShopUI>(item.itemName)) UIController::Instance().ShowPanel<LGShopUI>();
}
}  // namespace

void LGAllResourceItem::Set(Counter& counter, std::int64_t value) {
    counter.counting.Kill();
    counter.shown = value;
    counter.text->text = Utility::ChangeThousandsSeparator(value);
}

void LGAllResourceItem::Count(Counter& counter, std::int64_t value) {
    counter.counting.Kill();
    if (counter.shown == value) return;
    counter.counting = Tweens::To(
        this, [&counter] { return counter.shown; },
        [&counter](std::int64_t now) {
            counter.shown = now;
            counter.text->text = Utility::ChangeThousandsSeparator(now);
        },
        value, kCountTime);
}

void LGAllResourceItem::UpdateResource() {
    Count(money_, Held(ConfPvpResourceEnum::GOLD));
    Count(diamond_, Held(ConfPvpResourceEnum::DIAMOND));
}

void LGAllResourceItem::UpdateResourceNoAnim() {
    SetMoney(Held(ConfPvpResourceEnum::GOLD));
    SetDiamond(Held(ConfPvpResourceEnum::DIAMOND));
}

void LGAllResourceItem::OnEnable() {
    money_.text = moneyText.Get();
    diamond_.text = diamondText.Get();
    UpdateResourceNoAnim();
    listening_.Add(ActionManager::UpdateData::RefreshUser, this, &LGAllResourceItem::UpdateResource);
    listening_.Add(addMoneyBtn->onClick, [] { OpenShop("OnClickAddMoneyButton", ConfPvpResourceEnum::GOLD); });
    listening_.Add(addDiamondBtn->onClick, [] { OpenShop("OnClickAddDiamondButton", ConfPvpResourceEnum::DIAMOND); });
}

void LGAllResourceItem::OnDisable() {
    listening_.Clear();
    UpdateResourceNoAnim();
}
