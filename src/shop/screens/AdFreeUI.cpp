/*
 * Shows the price of the row SHOP_ADFREE_ID when the window gets its properties, and sends a click
 * on buyBtn to PurchaseManager with that same row.
 */
#include "shop/screens/AdFreeUI.h"

#include "data/conf/ConfConst.h"
#include "shop/PurchaseManager.h"
#include "ui/common/UIUtil.h"

void AdFreeUI::OnPropertiesSet() {
    priceText->text = PurchaseManager::GetPriceStr(PurchaseConfigEnum::Shop, ConfConst::SHOP_ADFREE_ID);
}

void AdFreeUI::AddListeners() {
    On(closeBtn, UIUtil::PlayClickAndHidePanel<AdFreeUI>);
    On(buyBtn, [] {
        UIUtil::PlayClick();
        PurchaseManager::Purchase(PurchaseConfigEnum::Shop, ConfConst::SHOP_ADFREE_ID);
    });
}
