/*
 * Fills the shop's sections when the panel opens and keeps the day's offers current while it stays
 * open. The daily lists come from the saved shop data, the lucky bag and diamonds from fixed ids
 * in the tables. Buying a bag takes effect at once; its rewards are only shown later, when the
 * opening animation has played. A flag blocks further bags until then.
 */
#include "shop/screens/ShopUI.h"

#include "core/ActionManager.h"
#include "core/GameConst.h"
#include "core/Utility.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "facade/Belongings.h"
#include "facade/Golfers.h"
#include "services/BuglyLogManager.h"
#include "ui/common/UIUtil.h"

namespace {
// The time between the start of the bag's animation and the display of the rewards.
constexpr float kBagOpeningSeconds = 0.6666667f;

// Hides cells without an offer. Reports an error when there are not as many offers as cells.
void SetOffers(const std::vector<int>& ids, const FieldList<ShopDailyItem>& cells, const std::string& list,
               const std::string& cellList) {
    const int offers = static_cast<int>(ids.size());
    if (offers != cells.Count()) {
        const std::string name = "dailyShopData." + list + ".Count";
        BuglyLogManager::AddCrashException(std::runtime_error(
            "ShopUI , SetDailyShop , " + name + " != " + cellList + ".Length , " + name + " = " +
            std::to_string(offers) + " , " + cellList + ".Length = " + std::to_string(cells.Count())));
    }
    // The loop runs over the cells, so surplus offers are left out. A cell is also hidden if its
    // id has no row in the table.
    for (int i = 0; i < cells.Count(); ++i) {
        const ConfShop* const row = i < offers ? ConfTable<ConfShop>().GetByID(ids[i]) : nullptr;
        cells[i]->GetNode()->SetActive(row);
        if (row) cells[i]->SetData(*row);
    }
}
}  // namespace

void ShopUI::OnPropertiesSet() {
    scrollView->SetVerticalNormalizedPosition(1);
    SetBoxInfo();
    SetDailyShop();
    SetDailyBallShop();
    SetDiamondShop();
    fragmentAmin_.Kill();
    // Killing the sequence also drops the callback that would clear this flag. If it stayed true,
    // BuyFragment would refuse every click after the panel is opened again.
    isPlayingFragmentAmin_ = false;
    bagSpine->Play("ShopUI/std", true);
}

void ShopUI::AddListeners() {
    const auto click = [] { UIUtil::PlayClick(); };
    On(returnBtn, [click] {
        click();
        UIController::Instance().HidePanel<ShopUI>();
    });
    On(buyOneBtn, [this, click] { click(), BuyFragment(false); });
    On(buyTenBtn, [this, click] { click(), BuyFragment(true); });
    On(ActionManager::Update::OnSecondUpdate, [this] {  // at midnight the offers change
        // Runs each second but does nothing while the expiry time is the one on the screen.
        // SetDailyShop stores the new time, so one change leads to one refill.
        if (GameLogic::Game().GetDailyShopData()->expiredTime == offersExpireAt_) return;
        SetDailyShop();
        SetDailyBallShop();
    });
}

void ShopUI::SetBoxInfo() {
    const ConfShopBox* const box = ConfTable<ConfShopBox>().GetByID(GameConst::BOX_ID);
    if (!box) return;
    onePrice->text = Utility::SafeFormat("x{0:N0}", box->Diamond);
    tenPrice->text = Utility::SafeFormat("x{0:N0}", box->TenDiamond);
    // Compares ten bags at the bundle price with ten single ones. With prices of 100 and 900 this
    // gives 90, shown as "10%OFF". The division drops the fraction, so 955 gives 95 and "5%OFF". A
    // single price of 0 would divide by zero and counts as no discount.
    const int pricePercent = box->Diamond > 0 ? box->TenDiamond * 100 / (box->Diamond * 10) : 100;
    tenDicsountPec->text = std::to_string(100 - pricePercent) + "%OFF";
}

void ShopUI::SetDailyShop() {
    const DailyShopData& dailyShop = *GameLogic::Game().GetDailyShopData();
    offersExpireAt_ = dailyShop.expiredTime;
    SetOffers(dailyShop.shopIds, shopDailyItems, "shopIds", "shopDailyItems");
}

void ShopUI::SetDailyBallShop() {
    const bool isUnlocked = GameLogic::Ball().IsBallUnlock();
    golfBall->SetActive(isUnlocked);
    // While balls are locked, their cells are hidden with the container and needn't be filled.
    if (!isUnlocked) return;
    dailyBallBoxAdItem->SetData();
    SetOffers(GameLogic::Game().GetDailyShopData()->ballShopIds, shopDailyBoxItems, "ballShopIds", "shopDailyBoxItems");
}

void ShopUI::SetDiamondShop() {
    int cell = 0;
    for (const int id : GameConst::DIAMOND_ITEM_IDS) {
        const ConfShop* const row = ConfTable<ConfShop>().GetByID(id);
        // The cell index advances only when a row is found, so a missing id leaves no gap between
        // the cells.
        if (row && cell < shopDiamondItems.Count()) shopDiamondItems[cell++]->SetData(*row);
    }
}

void ShopUI::BuyFragment(bool isTen) {
    if (isPlayingFragmentAmin_) return;
    std::vector<ItemData> items;
    // An empty string means that the purchase went through and `items` holds the rewards. The flag
    // is set only after that, so a refusal leaves both buttons usable.
    const std::string refusal = GameLogic::Item().BuyShopBox(items, isTen, false, GameConst::BOX_ID);
    if (!refusal.empty()) return UIUtil::ShowTip(refusal);
    isPlayingFragmentAmin_ = true;
    bagSpine->Play("ShopUI/play");
    bagSpine->Queue("ShopUI/std", true);
    fragmentAmin_.Kill();
    fragmentAmin_ = Tweens::NewSequence();
    fragmentAmin_.SetLookupKey(this);
    // `items` is captured by copy, because the local list is gone when the callback runs.
    fragmentAmin_.AppendInterval(kBagOpeningSeconds).AppendCallback([this, items] {
        isPlayingFragmentAmin_ = false;
        UIUtil::ShowRewards(items);
    });
}
