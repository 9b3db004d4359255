/*
 * Picks a normal and a special offer from the trigger shop table, draws them and starts their
 * purchase. The chosen indices are kept in UIController, where the panel and its items share them.
 * A clicked item only raises OnChangeSelect; the panel then changes the set and makes the items
 * redraw their marks. Each time the choice becomes complete, it is also saved through Role, so
 * that it is stored before PurchaseManager is called with nothing but the row's id.
 */
#include "shop/screens/ChooseGiftUI.h"

#include <algorithm>

#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "core/Text.h"
#include "core/Utility.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "facade/Golfers.h"
#include "facade/Refusal.h"
#include "facade/RewardUtil.h"
#include "services/BuglyLogManager.h"
#include "shop/PurchaseManager.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

namespace {
// Compared with the highest starCount2 of the clubs: 29 still gives the first row, 30 the large
// offer.
constexpr int kMaxStarsForSmallOffer = 29;
constexpr double kMinLargeOfferPrice = 99;

// Returns the shared set itself, not a copy, so a change is seen by the panel and its items alike.
std::set<int>& ChosenIndices() { return UIController::Instance().chooseGiftUISelectIndexSet; }
OrderedSet<int> OrderedChosenIndices() {
    OrderedSet<int> chosen;
    for (const int index : ChosenIndices()) chosen.Add(index);
    return chosen;
}

void ShowNumberTip(const char* key, int number) { UIUtil::ShowTip(Utility::SafeFormat(UIUtil::Local(key), number)); }

// Returns false if at least one item is useful. The others are then replaced with diamonds.
bool ShowTipIfUseless(const std::vector<ItemData>& items) {
    // An empty list must leave here: all_of is true for it, and front() below would have nothing
    // to read.
    if (items.empty() || !std::ranges::all_of(items, &Refusal::ReasonKeyIfUseless)) return false;
    UIUtil::ShowTip(UIUtil::Local(Refusal::ReasonKeyIfUseless(items.front())));
    return true;
}

// Keeps the order of the table, on which the daily choice and the use of front() depend. The
// pointers lead to the table's own rows.
std::vector<const ConfTriggerShop*> SaleOffers(bool forRealMoney) {
    std::vector<const ConfTriggerShop*> rows;
    for (const ConfTriggerShop& row : ConfTable<ConfTriggerShop>().GetList()) {
        const bool isSale = row.Type == ConfTriggerShopTypeEnum::GolfShaftSale;
        if (isSale && (row.IsPurchase != 0) == forRealMoney) rows.push_back(&row);
    }
    return rows;
}

// "$99.99" becomes 99.99. A price that can't be read becomes 0 and so never counts as large.
double ParseDollars(std::string price) {
    std::erase(price, '$');
    float number = 0;
    return TryParse(price, number) ? number : 0;
}

// A fragment is shown as the club that it belongs to.
SpritePtr GetChipSprite(const ItemData& item) {
    for (const ConfGolfShaftInfo& club : ConfTable<ConfGolfShaftInfo>().GetList()) {
        if (club.ChipId == item.id) return IconUtil::GetGolfShaftIconWhite(club.Icon);
    }
    GolfDebug::LogError("ChooseGiftUI , GetChipSprite , no club for the item ", item.id);
    return IconUtil::GetItemIcon(item);
}

template <class Cell>
void ShowItem(Cell& cell, const ItemData& item) {
    cell.goodsImage->sprite = GetChipSprite(item);
    cell.goodsNameText->text = item.ItemName();
    cell.goodsNumText->text = "x" + std::to_string(item.count);
}
}  // namespace

// ── items ──

void ChooseGiftUINormalItem::SetData(const ItemData& item) { ShowItem(*this, item); }

void ChooseGiftUISpecialItem::SetData(int index, const ItemData& item) {
    // Set before RefreshCheck, which looks this index up in the chosen set.
    index_ = index;
    ShowItem(*this, item);
    RefreshCheck();
}

void ChooseGiftUISpecialItem::RefreshCheck() { checkImage->SetActive(ChosenIndices().contains(index_)); }

void ChooseGiftUISpecialItem::OnEnable() {
    // Added at each enabling and cleared in OnDisable, so that one click raises the event once.
    listeners_.Add(chooseGiftUISpecialItem->onClick, [this] {
        UIUtil::PlayClick();
        BuglyLogManager::LogButtonTrig("ChooseGiftUISpecialItem", "OnClickCheck");
        // The item leaves the set alone, because the panel may refuse the choice when enough items
        // are chosen.
        ActionManager::ChooseGift::OnChangeSelect.Raise(index_);
    });
}

// ── the offers ──

const ConfTriggerShop* ChooseGiftUI::GetNormalConfig() const {
    const auto rows = SaleOffers(false);
    if (rows.empty()) return nullptr;
    // The date as one number, which grows by 1 a day within a month. With 3 rows, a remainder of 2
    // today shows rows[2], and tomorrow's remainder of 0 shows rows[0].
    const int date = std::stoi(DateTime::Now().ToString("yyyyMMdd"));
    return rows[static_cast<std::size_t>(date) % rows.size()];
}

const ConfTriggerShop* ChooseGiftUI::GetSpecialConfig() const {
    const auto rows = SaleOffers(true);
    if (rows.empty()) return nullptr;
    int stars = 0;
    for (const auto& [id, club] : FastLink::GameData().golfShaft.allShaft) stars = std::max(stars, club.starCount2);
    if (stars <= kMaxStarsForSmallOffer && !Properties().Is99) return rows.front();
    // Uses the price in the table, not the store's, so the player's currency has no influence. If
    // no row costs 99 or more, the first one is used.
    const auto large = std::ranges::find_if(
        rows, [](const ConfTriggerShop* row) { return ParseDollars(row->Price) >= kMinLargeOfferPrice; });
    return large == rows.end() ? rows.front() : *large;
}

void ChooseGiftUI::OnPropertiesSet() {
    const ConfTriggerShop *const normal = shownNormalOffer_ = GetNormalConfig(), *const special = GetSpecialConfig();
    if (!normal || !special) GolfDebug::LogError("ChooseGiftUI , OnPropertiesSet , an offer has no row");
    // Hides the button's parent node, so each half of the screen needs its own parent.
    buyNormalButton->GetNode()->Parent()->SetActive(normal);
    buySpecialButton->GetNode()->Parent()->SetActive(special);
    if (normal) RefreshNormalInfo(*normal);
    if (special) RefreshSpecialInfo(*special);
}

void ChooseGiftUI::RefreshNormalInfo(const ConfTriggerShop& row) {
    const std::vector<ItemData> items = RewardUtil::StrToRewardList(row.Reward);
    // The code fills exactly two cells. With another number of items, the title and cells stay as
    // they were, but the cost below is still updated.
    if (items.size() != 2) {
        GolfDebug::LogError("ChooseGiftUI , RefreshNormalInfo , itemDataList.Count != 2 , normalCfg.Reward = ",
                            row.Reward);
    } else {
        normalTitleText->text = row.Name.Text();
        for (int i = 0; i < 2; ++i) chooseGiftUINormalItemList[i]->SetData(items[static_cast<std::size_t>(i)]);
    }
    // The price is written like a reward list. Only its first entry is shown, and an empty list
    // shows "x0".
    const auto cost = RewardUtil::StrToRewardList(row.Price);
    normalCostText->text = "x" + std::to_string(cost.empty() ? 0 : cost.front().count);
}

void ChooseGiftUI::RefreshSpecialInfo(const ConfTriggerShop& row) {
    // Emptied first, since the set may still hold the choice made for another row.
    ChosenIndices().clear();
    for (const int index : GameLogic::Role().GetTriggerGiftIndexSet(row.Id)) ChosenIndices().insert(index);
    // A missing or short saved choice is replaced by the first items: with SelfCount 3 these are
    // 0, 1 and 2. They are saved at once, so the player can buy without choosing anything.
    if (static_cast<int>(ChosenIndices().size()) < row.SelfCount) {
        ChosenIndices().clear();
        for (int i = 0; i < row.SelfCount; ++i) ChosenIndices().insert(i);
        GameLogic::Role().SelectTriggerGiftItem(row.Id, OrderedChosenIndices());
    }

    specialTitleText->text = row.Name.Text();
    specialTipText->text = Utility::SafeFormat(UIUtil::Local("cs_choose_gift_special_tip"), row.SelfCount);
    specialCostText->text = PurchaseManager::GetPriceStr(PurchaseConfigEnum::TriggerShop, row.Id);
    const std::vector<ItemData> items = RewardUtil::StrToRewardList(row.Reward);
    for (int i = 0; i < chooseGiftUISpecialItemList.Count(); ++i) {
        // Cells without an item are hidden, and items beyond the last cell are not shown.
        const bool hasItem = i < static_cast<int>(items.size());
        chooseGiftUISpecialItemList[i]->GetNode()->SetActive(hasItem);
        if (hasItem) chooseGiftUISpecialItemList[i]->SetData(i, items[static_cast<std::size_t>(i)]);
    }
}

void ChooseGiftUI::AddListeners() {
    On(closeButton, UIUtil::PlayClickAndHidePanel<ChooseGiftUI>);
    On(buyNormalButton, [this] { UIUtil::PlayClick(), OnClickNormalPurchaseButton(); });
    On(buySpecialButton, [this] { UIUtil::PlayClick(), OnClickSpecialPurchaseButton(); });
    On(ActionManager::ChooseGift::OnChangeSelect, [this](int index) { OnChangeSelect(index); });
}

void ChooseGiftUI::OnChangeSelect(int index) {
    const ConfTriggerShop* const row = GetSpecialConfig();
    if (!row) return;
    // Counted before erase, so this is the number before the click.
    const int chosenCount = static_cast<int>(ChosenIndices().size());
    // erase returns 1 for a chosen item, which is thereby removed. Removal isn't saved: Role keeps
    // the last complete choice until a new one is complete. With SelfCount 3, going from 3 to 2
    // saves nothing, and choosing another item saves the new three.
    if (ChosenIndices().erase(index) == 0) {
        if (chosenCount >= row->SelfCount)
            return ShowNumberTip("cs_choose_gift_special_can_not_select_more_tip", row->SelfCount);
        ChosenIndices().insert(index);
        if (chosenCount + 1 == row->SelfCount) GameLogic::Role().SelectTriggerGiftItem(row->Id, OrderedChosenIndices());
    }
    for (int i = 0; i < chooseGiftUISpecialItemList.Count(); ++i) chooseGiftUISpecialItemList[i]->RefreshCheck();
}

void ChooseGiftUI::OnClickNormalPurchaseButton() {
    if (!shownNormalOffer_ || ShowTipIfUseless(RewardUtil::StrToRewardList(shownNormalOffer_->Reward))) return;
    // An empty result means that nothing was bought, and is shown as a lack of diamonds. The
    // window then stays open.
    const std::vector<ItemData> items = GameLogic::Role().BuyTriggerGift(shownNormalOffer_->Id);
    if (items.empty()) return UIUtil::ShowTip(UIUtil::Local("cs_lack_diamond"));
    UIController::Instance().HidePanel<ChooseGiftUI>();
    UIUtil::ShowRewards(items);
    ActionManager::Common::RefreshMainMessage.Raise();
}

void ChooseGiftUI::OnClickSpecialPurchaseButton() {
    const ConfTriggerShop* const row = GetSpecialConfig();
    if (!row) return;
    if (static_cast<int>(ChosenIndices().size()) < row->SelfCount)
        return ShowNumberTip("cs_choose_gift_special_need_select_more_tip", row->SelfCount);
    const std::vector<ItemData> items = RewardUtil::StrToRewardList(row->Reward);
    std::vector<ItemData> chosenItems;
    // at() throws if a saved index lies beyond the row's reward list, and the purchase is then not
    // started.
    for (const int index : ChosenIndices()) chosenItems.push_back(items.at(static_cast<std::size_t>(index)));
    // Checked before paying: the purchase is refused only if all chosen items are useless.
    if (ShowTipIfUseless(chosenItems)) return;
    PurchaseManager::Purchase(PurchaseConfigEnum::TriggerShop, row->Id);
}
