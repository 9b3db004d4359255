/*
 * Turns a row of a shop table into two functions: `add` changes the save records, and `show` opens
 * the pop-up and refreshes the screens. PurchaseGoods::Of chooses a helper by the row's table, and
 * the helper chooses the goods by the row's type. The caller has to run `add` before `show`,
 * because some of the `show` functions read what `add` has left. A row that leads to no goods
 * gives an empty result and an error in the log.
 */
#include "shop/PurchaseGoods.h"

#include "core/ActionManager.h"
#include "core/AppCallbacks.h"
#include "core/GolfDebug.h"
#include "core/IScreens.h"
#include "core/i18nManager.h"
#include "data/conf/ConfItemEnums.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "facade/Belongings.h"
#include "facade/Goals.h"
#include "facade/Golfers.h"
#include "facade/Refusal.h"
#include "facade/RewardUtil.h"

namespace {
using Items = std::vector<ItemData>;

void AddItems(const Items& items) { GameLogic::Item().AddItem(items, ItemChangeReason::ProcessPurchase, true); }
void HideIfShown(const char* screen) {
    // A payment may arrive late, when the player has already left the screen.
    if (TheScreens().IsPanelShow(screen)) TheScreens().HidePanel(screen);
}
void ShowTip(const char* key) { TheAppCallbacks().ShowTip(i18nManager::i18n(key)); }

PurchaseGoods Diamonds(const Items& items) {
    // Each function holds its own copy of the items, as the caller's list is gone by the time they
    // run.
    return {[items] { AddItems(items); },
            [items] {
                ActionManager::Common::RefreshMainUI.Raise();
                RewardUtil::ShowRewardsCallback()(items);
            }};
}

PurchaseGoods AdFree() {
    // Read while the goods are being built, before `add` sets the flag. Inside `show` it would
    // always be true, and the tip would never appear.
    const bool wasAdFree = DataManager::Instance().gameData && GameLogic::Game().IsAdFree();
    return {[] { GameLogic::Game().SetAdFree(); },
            [wasAdFree] {
                if (wasAdFree) return;  // the store sends this purchase again at each start
                HideIfShown("AdFreeUI");
                ActionManager::Common::RefreshMainUI.Raise();
                ShowTip("cs_remove_ad_tip");
            }};
}

// `paidPasses` is read only when `show` runs, so the tip depends on the records as `add` has left
// them.
PurchaseGoods BattlePass(const Items& items) {
    return {[items] {
                AddItems(items);
                GameLogic::BattlePass().UnlockBattlePassPremium();
            },
            [items] {
                RewardUtil::ShowRewardsCallback()(items);
                ActionManager::BattlePass::OnPointChange.Raise();
                ActionManager::BattlePass::AfterBuyLevel.Raise();
                // If the payment arrives late, it may count for the next pass.
                const bool countsForNextPass = FastLink::GameData().battlePassData.paidPasses > 0;
                ShowTip(countsForNextPass ? "cs_battlepass_next_paid" : "cs_battlepass_already_purchase");
            }};
}

PurchaseGoods FestivalPack(const Items& items) {
    return {[items] {
                AddItems(items);
                FastLink::RoleData().XmasGiftBought = true;
                SaveData(FastLink::RoleData());
            },
            [items] {
                RewardUtil::ShowRewardsCallback()(items);
                ActionManager::ChristmasTreeUI::AfterPurchasePack.Raise();
                ActionManager::Common::RefreshRedDot.Raise();
            }};
}

// The items may depend on what the player has chosen, so they are known only once they have been added.
PurchaseGoods TriggerGift(int id, const char* screen, const std::function<void()>& alsoAdd) {
    // Shared by both functions: `add` fills the list and `show` reads it. If each had a copy of
    // its own, `show` would get an empty list.
    const auto items = std::make_shared<Items>();
    return {[=] {
                *items = GameLogic::Role().BuyTriggerGift(id);
                // Thrown before `alsoAdd`, so an offer without goods doesn't record a purchase
                // time either.
                if (items->empty()) throw std::runtime_error("an offer without goods");
                if (alsoAdd) alsoAdd();
            },
            [=] {
                RewardUtil::ShowRewardsCallback()(*items);
                HideIfShown(screen);
                ActionManager::Common::RefreshMainMessage.Raise();
            }};
}

std::optional<PurchaseGoods> GoodsOfShopRow(const ConfShop& row) {
    const auto type = static_cast<PurchaseType>(row.PurchaseType);
    // Has to come before the test for empty items, as this product is a flag in the save data and
    // needs no Reward in its row.
    if (type == PurchaseType::BuyAdFree) return AdFree();
    // Replaced once, before the functions are built, so that the pop-up shows the same items that
    // are added.
    const Items items = Refusal::ReplaceUnusableWithDiamonds(RewardUtil::StrToRewardList(row.Reward));
    if (items.empty()) return std::nullopt;
    switch (type) {
        case PurchaseType::BuyDiamond: return Diamonds(items);
        case PurchaseType::BuyBattlePass: return BattlePass(items);
        case PurchaseType::FestivalPack: return FestivalPack(items);
        default: return std::nullopt;
    }
}

// Only rows that are sold for money have goods here. Types without a case of their own fall out of
// the switch and give none.
std::optional<PurchaseGoods> GoodsOfTriggerShopRow(const ConfTriggerShop& row) {
    if (!row.IsPurchase) return std::nullopt;
    switch (row.Type) {
        case ConfTriggerShopTypeEnum::GolfShaftSale: return TriggerGift(row.Id, "ChooseGiftUI", nullptr);
        case ConfTriggerShopTypeEnum::Growth:
            return TriggerGift(row.Id, "GrowthPackUI", [] { GameLogic::Game().SaveGrowthGiftPackBuyTime(); });
    }
    return std::nullopt;
}
}  // namespace

std::optional<PurchaseGoods> PurchaseGoods::Of(const PurchaseData& product) {
    std::optional<PurchaseGoods> goods;
    // `As` gives the row only if the product comes from that table. A product from a table that
    // isn't asked for here ends in the error below.
    if (const auto* const row = product.As<ConfShop>()) goods = GoodsOfShopRow(*row);
    if (const auto* const row = product.As<ConfTriggerShop>()) goods = GoodsOfTriggerShopRow(*row);
    if (!goods) {
        GolfDebug::LogError("PurchaseManager , OnPurchaseProcess , nothing can be granted for ",
                            product.purchaseConfigEnum, " ", product.purchaseConfigId);
    }
    return goods;
}
