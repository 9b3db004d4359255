/*
 * Makes the shop's windows and cells known to the templates, connects the local store windows and
 * adds previews. RegisterShopScreens is the entry point and calls the other two registrations
 * itself.
 */
#include "shop/screens/ShopScreens.h"

#include "data/conf/ConfCalendarEnums.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/scene/Scene.h"
#include "engine/template/Templates.h"
#include "shop/PurchaseManager.h"
#include "shop/screens/AdFreeUI.h"
#include "shop/screens/ChooseGiftEventUI.h"
#include "shop/screens/ChooseGiftUI.h"
#include "shop/screens/GrowthPackUI.h"
#include "shop/screens/LocalStoreUI.h"
#include "shop/screens/ShopUI.h"
#include "ui/common/ScreenPreviews.h"

void RegisterShopScreens() {
    Templates::Add<ShopUI>();
    Templates::Add<ShopDiamondItem>();
    Templates::Add<ShopDailyItem>();
    Templates::Add<ShopDailyAdItem>();
    Templates::Add<ChooseGiftUI>();
    Templates::Add<ChooseGiftUINormalItem>();
    Templates::Add<ChooseGiftUISpecialItem>();
    Templates::Add<ChooseGiftEventUI>();
    Templates::Add<GrowthPackUI>();
    Templates::Add<AdFreeUI>();
    Templates::Add<LocalStoreUI>();
    Templates::Add<LocalVideoUI>();
    Templates::Add<LocalInspectorUI>();
    // The hooks set here make their windows from templates by type name, so the three Local
    // templates above must be registered before a hook is called.
    RegisterLocalServiceWindows();
    RegisterShopScreenPreviews();
}

void RegisterShopScreenPreviews() {
    // These four screens need only a golfer and initialized purchases, so they share one
    // preparation.
    for (const char* const screen : {"ShopUI", "ChooseGiftUI", "GrowthPackUI", "AdFreeUI"}) {
        ScreenPreviews::Add(screen, [] {
            ScreenPreviews::CreateGolferIfMissing();
            PurchaseManager::InitPurchase();
            return nullptr;
        });
    }
    ScreenPreviews::Add("ShopUI:rich", [] {  // a professional, because only they see the offers of balls
        ScreenPreviews::CreateGolferIfMissing();
        PurchaseManager::InitPurchase();
        // The golfer must exist before this point, as the lines from here on overwrite values in
        // the saved data. The large sums show whether long numbers fit.
        FastLink::RoleMiniData().matchId = ConfMatchEnum::Tier_S;
        FastLink::RoleData().money = 1'234'567'890;
        FastLink::GameData().SetDiamond(1'234'567'890);
        return nullptr;
    });
    ScreenPreviews::Add("LocalStoreUI", [] {
        Scene::Find<LocalStoreUI>()->AskToBuy({"A glove full", "shop_diamonds_2", "CHF 109.00"}, [](bool) {});
        return nullptr;
    });
    // Play returns void, so the comma operator is used to call it and still return nullptr.
    ScreenPreviews::Add("LocalVideoUI", [] { return Scene::Find<LocalVideoUI>()->Play([](bool) {}), nullptr; });
}
