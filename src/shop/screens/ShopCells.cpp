/*
 * Fills the shop's cells and handles what happens when they are touched. ShopCell connects the
 * buttons to the virtual OnClickBuyBtn while the cell is enabled. Diamonds go through
 * PurchaseManager, the day's offers are exchanged for other items, and the free bag is opened
 * after a video. SetData must come before a cell is used, as it stores the row or sets the buttons
 * that fit the current state. Callbacks that come later hold a Ref to the cell, because it may be
 * gone by then.
 */
#include "shop/screens/ShopCells.h"

#include "core/Utility.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfItems.h"
#include "facade/AdManager.h"
#include "facade/Belongings.h"
#include "facade/Golfers.h"
#include "facade/Refusal.h"
#include "facade/RewardUtil.h"
#include "facade/ScopedSave.h"
#include "services/BuglyLogManager.h"
#include "shop/PurchaseManager.h"
#include "ui/common/IconUtil.h"
#include "ui/common/PopUpData.h"
#include "ui/common/UIUtil.h"

class BallBagOpenUI;

namespace {
// A reward that can't be parsed is shown as 0.
std::string FormatCount(const std::string& reward) {
    const auto item = RewardUtil::StrToReward(reward);
    return Utility::SafeFormat("{0:N0}", item ? item->count : 0);
}
}  // namespace

void ShopCell::OnEnable() {
    for (Button* const button : GetNode()->GetAllInChildren<Button>(true)) {
        // OnDisable clears these listeners; otherwise a cell that is enabled again would handle
        // each click twice.
        listeners_.Add(button->onClick, [this] {
            UIUtil::PlayClick();
            OnClickBuyBtn();
        });
    }
}

// ── diamonds ──

void ShopDiamondItem::SetData(const ConfShop& row) {
    confShop_ = &row;
    count->text = "+" + FormatCount(row.Reward);
    price->text = PurchaseManager::GetPriceStr(PurchaseConfigEnum::Shop, row.Id);
    icon->sprite = IconUtil::GetShopDiamondIcon(row.Icon);
}

void ShopDiamondItem::OnClickBuyBtn() {
    BuglyLogManager::LogButtonTrig("ShopDiamondItem", "OnClickBuyBtn" + count->text.Get());
    if (confShop_) PurchaseManager::Purchase(PurchaseConfigEnum::Shop, confShop_->Id);
}

// ── the day's offers ──

void ShopDailyItem::SetData(const ConfShop& row) {
    confShop_ = &row;
    off->SetActive(row.Discount != 0);
    dicsountPec->text = std::to_string(row.Discount) + "%OFF";
    icon->sprite = IconUtil::GetShopDiamondIcon(row.Icon);
    const auto reward = RewardUtil::StrToReward(row.Reward), cost = RewardUtil::StrToReward(row.Price);
    // The `id` of a boost is its percentage, the `count` its number of rounds.
    const bool isBoost = reward && reward->type == ConfItemTypeEnum::EXP_BUFF;
    itemName->text = isBoost ? Utility::SafeFormat(UIUtil::Local("cs_exp_add_percent"), reward->id) : row.Name.Text();
    itemCount->text = isBoost ? Utility::SafeFormat(UIUtil::Local("cs_exp_last_round"), reward->count)
                              : std::to_string(reward ? reward->count : 0);
    price->text = "x" + FormatCount(row.Price);
    // If the price can't be parsed, the icon stays as it was, and OnClickBuyBtn later refuses the
    // purchase.
    if (cost) costIcon->sprite = IconUtil::GetGoodsIcon(cost->id);
    RefreshLimit();
}

// Needs the row from SetData, as confShop_ is used without a check. OnClickBuyBtn tests it for
// null first.
bool ShopDailyItem::IsSoldOut() const {
    return GameLogic::Game().CheckShopLimit(confShop_->Id, confShop_->DailyLimit, 1);
}

void ShopDailyItem::RefreshLimit() {
    const bool soldOut = IsSoldOut();
    darkBtn->GetNode()->SetActive(soldOut);
    buyBtn->GetNode()->SetActive(!soldOut);
}

void ShopDailyItem::OnClickBuyBtn() {
    BuglyLogManager::LogButtonTrig("ShopDailyItem", "OnClickBuyBtn");
    if (!confShop_) return;
    // The sold-out button leads here as well, so the limit is checked again at the click.
    if (IsSoldOut()) return UIUtil::ShowTip(UIUtil::Local("cs_shop_daily_limit"));
    const auto reward = RewardUtil::StrToReward(confShop_->Reward), cost = RewardUtil::StrToReward(confShop_->Price);
    if (!reward || !cost) return UIUtil::ShowTip(UIUtil::Local("cs_claim_fail"));
    const std::string lossWarning = Refusal::LossWarning(*reward);
    // The question is asked only if the purchase could succeed and would waste something. If the
    // player can't pay or the reward is useless, Buy is called directly, since it shows the reason
    // for the refusal.
    if (lossWarning.empty() || !cost->IsEnough() || Refusal::ReasonKeyIfUseless(*reward)) return Buy(*cost, *reward);
    // The confirmation comes after this method has returned, so cost and reward are captured as
    // copies.
    const auto buy = [cell = Ref(this), row = confShop_, cost = *cost, reward = *reward] {
        if (cell && cell->confShop_ == row) cell->Buy(cost, reward);  // after midnight the cell may show another offer
    };
    UIUtil::ShowSecondaryConfirm(lossWarning, buy, nullptr);
}

void ShopDailyItem::Buy(const ItemData& cost, const ItemData& reward) {
    // If there was a warning, the player has agreed to lose what they cannot use.
    const auto items = Refusal::LossWarning(reward).empty() ? Refusal::ReplaceUnusableWithDiamonds({reward})
                                                            : Refusal::UsableItems({reward});
    {
        // The exchange and the count toward the daily limit share one ScopedSave, which ends with
        // this block, before the rewards are shown.
        const ScopedSave scopedSave;
        if (Refusal::ReasonKeyIfUseless(reward) ||
            !GameLogic::Item().ExchangeItem({cost}, items, ItemChangeReason::BuyShop))
            return UIUtil::ShowTip(Refusal::ReasonText(cost, reward));
        // Only offers with a limit above 0 are counted.
        if (confShop_->DailyLimit > 0) GameLogic::Game().AddShopLimit(confShop_->Id, 1, true);
    }
    UIUtil::ShowRewards(items);
    // This purchase may have been the last one allowed today, so the buttons are switched again.
    RefreshLimit();
}

// ── the free bag ──

void ShopDailyAdItem::SetData() {
    const bool isFree = GameLogic::Game().IsHaveFreeBallBox();
    adBtn->GetNode()->SetActive(isFree);
    redDot->SetActive(isFree);
    darkBtn->GetNode()->SetActive(!isFree);
}

void ShopDailyAdItem::OnClickBuyBtn() {
    BuglyLogManager::LogButtonTrig("ShopDailyAdItem", "OnClickBuyBtn");
    if (!GameLogic::Game().IsHaveFreeBallBox()) return UIUtil::ShowTip(UIUtil::Local("cs_shop_daily_limit"));
    AdManager::ShowRewardAd(VideoId::OPEN_SHOP_FREE_BALL_BOX, [cell = Ref(this)] {
        // The box is opened whether or not the cell still exists, so leaving the shop during the
        // video doesn't cost the player the bag. Only the refresh below needs the cell.
        const auto items = GameLogic::Game().OpenFreeBallBox();  // none if another video has already opened the box
        if (items) {
            UIController::Instance().OpenWindow<BallBagOpenUI>(
                std::make_shared<BallBagOpenUIProperties>(*items, nullptr));
        }
        if (cell) cell->SetData();
    });
}
