#include "shop/screens/AdFreeUI.h"

#include "shop/PurchaseManager.h"
#include "ui/common/UIUtil.h"

namespace {
constexpr int kNoAds = 1001;  // ConfShop
}  // namespace

void AdFreeUI::OnPropertiesSet() { priceText->text = PurchaseManager::GetPriceStr(PurchaseConfigEnum::Shop, kNoAds); }

void AdFreeUI::AddListeners() {
    On(closeBtn, UIUtil::ClickToHide<AdFreeUI>);
    On(buyBtn, [] {
        UIUtil::PlayClick();
        PurchaseManager::Purchase(PurchaseConfigEnum::Shop, kNoAds);
    });
}
