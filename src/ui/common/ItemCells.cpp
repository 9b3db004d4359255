/*
 * Fills the cells that show rewards, prices and possessions. A panel stores its list first and
 * then has ShowCells reuse or copy cells, each of which takes its own copy of its item. Cells
 * subscribe to clicks and change events in OnEnable, and later events refresh just the text or
 * colour concerned. Work put off to the next frame holds a Ref and checks it, because the widget
 * may be gone by then.
 */
#include "ui/common/ItemCells.h"

#include <algorithm>

#include "core/ActionManager.h"
#include "core/FibraUtil.h"
#include "core/Utility.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/Role.h"
#include "engine/canvas/Layout.h"
#include "engine/scene/Tween.h"
#include "facade/RewardUtil.h"
#include "services/BuglyLogManager.h"
#include "ui/common/Extensions.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

namespace {
// Shows a cell for each item. Adds missing cells and hides those that are left over. Without any items, it only makes
// the panel transparent, also for touches, and returns false.
template <class Cell, class Fill>
bool ShowCells(Node* panel, Node* container, const Cell* cellTemplate, std::vector<Ref<Cell>>& cells,
               const std::vector<ItemData>& items, Fill fillCell) {
    Group* const group = Group::Of(panel);
    group->alpha = items.empty() ? 0 : 1;
    group->takesTouches = !items.empty();
    // The cells keep their old contents here; the transparent group is what hides them.
    if (items.empty()) return false;
    while (cells.size() < items.size()) cells.push_back(cellTemplate->GetNode()->Copy(container)->template Get<Cell>());
    // Runs over all cells, not just the items: with 5 cells and 3 items, cells 3 and 4 are
    // switched off.
    for (std::size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetNode()->SetActive(i < items.size());
        if (i < items.size()) fillCell(*cells[i], i);
    }
    return true;
}
}  // namespace

// ── rewards ──

void RewardItem::SetData(const IItemData& itemData, int state, bool needX) {
    // Keeps its own copy, because clicks and language changes need the item long after this call.
    // The fields below are checked one by one, so a template may leave out those it doesn't show.
    itemData_ = itemData.Copy();
    if (bg) bg->sprite = IconUtil::GetItemBg(itemData.Tier());
    if (countText) countText->text = (needX ? "x" : "") + Utility::ChangeThousandsSeparator(itemData.Count());
    if (icon) icon->sprite = IconUtil::GetItemIcon(itemData);
    if (nameText) nameText->text = itemData.ItemName();
    for (Image* image : {icon.Get(), bg.Get()}) {
        // Any state other than 0 greys out both the icon and its background.
        if (image) ImageExtensions::SetGrey(image, state != 0);
    }
}

void RewardItem::OnEnable() {
    if (Button* button = GetNode()->Get<Button>()) listeners_.Add(button->onClick, this, &RewardItem::OnClick);
    // The name is fetched again when a language file loads. Before SetData there is no item, hence
    // the check.
    listeners_.Add(ActionManager::I18n::OnLoadLanguageI18nFile, [this] {
        if (nameText && itemData_) nameText->text = itemData_->ItemName();
    });
}

void RewardItem::OnClick() {
    UIUtil::PlayClick();
    BuglyLogManager::LogButtonTrig("OnClick", "RewardItem");
    UIUtil::ShowGoodsTip(itemData_.get());
}

// Unlike RewardItem, this uses its fields without checking them, so the template must contain all
// three.
void RewardItemEmail::SetData(const ItemData& itemData, bool hasGet) {
    countText->text = Utility::ChangeThousandsSeparator(itemData.count);
    icon->sprite = IconUtil::GetItemIcon(itemData);
    getImage->GetNode()->SetActive(hasGet);
}

void RewardUtil::FillRewardItems(Node* cells, const std::vector<ItemData>& itemDataList, bool isNeedX) {
    Extensions::FillChildren<RewardItem>(cells, itemDataList.size(), [&](RewardItem& cell, int i) {
        // State 0 shows the rewards in full colour.
        cell.SetData(itemDataList[static_cast<std::size_t>(i)], 0, isNeedX);
    });
}

void RewardRow::SetData(int index, const std::string& name, const std::string& reward) {
    stripes->SetLight(index % 2 != 0);
    rewardNameText->text = name;
    const std::vector<ItemData> items = RewardUtil::StrToRewardList(reward);
    const int count = static_cast<int>(items.size()), cells = rewardItemList.Count();
    // With fromEnd the items move to the last cells: 3 items in 5 cells start at cell 2, so cells
    // 2, 3 and 4 show items 0, 1 and 2. The max keeps the start at 0 when there are more items
    // than cells; 7 items in 5 cells show the first 5.
    const int firstCell = fromEnd ? std::max(0, cells - count) : 0;
    for (int i = 0; i < cells; ++i) {
        // Both bounds are needed: the first leaves out cells before the start, the second those
        // after the last item.
        const bool isFilled = i >= firstCell && i - firstCell < count;
        rewardItemList[i]->GetNode()->SetActive(isFilled);
        if (isFilled) rewardItemList[i]->SetData(items[static_cast<std::size_t>(i - firstCell)], 0, true);
    }
}

// ── prices ──

void CostPanelGoodsItem::SetData(const ItemData& item) {
    itemData = item;
    RefreshUI();
}

void CostPanelGoodsItem::RefreshUI() {
    iconImage->sprite = IconUtil::GetItemIcon(itemData);
    needCountText->text = Utility::ChangeThousandsSeparator(itemData.count);
    RefreshColor();
}

// The price stays the same when the player's possessions change, so the change events need to
// update just the colour.
void CostPanelGoodsItem::RefreshColor() { needCountText->color = itemData.IsEnough() ? enoughColor : needMoreColor; }

void CostPanelGoodsItem::OnEnable() {
    listeners_.Add(costPanelGoodsItem->onClick, this, &CostPanelGoodsItem::OnClick);
    listeners_.Add(ActionManager::Common::ResoucesChanged, this, &CostPanelGoodsItem::RefreshColor);
    listeners_.Add(ActionManager::Common::GoodsChanged, this, &CostPanelGoodsItem::RefreshColor);
}

void CostPanelGoodsItem::OnClick() {
    BuglyLogManager::LogButtonTrig("CostPanelGoodsItem", "");
    UIUtil::PlayClick();
    UIUtil::ShowGoodsTip(&itemData);
}

void CostPanel::SetData(std::vector<ItemData> items) {
    // Must be stored before RefreshUI, whose fillCell reads from this list by index.
    itemDataList = std::move(items);
    RefreshUI();
}

void CostPanel::RefreshUI() {
    const auto fillCell = [this](CostPanelGoodsItem& cell, std::size_t i) { cell.SetData(itemDataList[i]); };
    const bool hasItems = ShowCells(GetNode(), costPanel->GetNode(), costPanelGoodsItemTemplate.Get(),
                                    costPanelGoodsItemList, itemDataList, fillCell);
    if (!hasItems) return;
    // Lays out the container one frame after its cells were filled. The Ref is captured instead of
    // `this`, since the panel may be destroyed in between.
    FibraUtil::RunNextFrame([container = Ref<Image>(costPanel)] {
        if (container) Layout::RunNow(container->GetNode());
    });
}

// ── items that the player has ──

void OwnPanelGoodsItem::SetData(const ItemData& item, bool isEndItem) {
    // Stays null until the first SetData, which is why the other methods check it.
    itemData_ = std::make_unique<ItemData>(item);
    isEndItem_ = isEndItem;
    RefreshUI();
}

void OwnPanelGoodsItem::RefreshUI() {
    if (!itemData_) return;
    Tweens::Kill(ownCountText.Get());
    // Cancels a refresh still waiting for the next frame; the count written below is already
    // current.
    needAnim_ = false;
    iconImage->sprite = IconUtil::GetItemIcon(*itemData_);
    // Shows how many the player has now, not the count stored in the item as CostPanelGoodsItem
    // does.
    ownCountText->text = Utility::ChangeThousandsSeparator(itemData_->GetNowCount());
    if (lineImage) lineImage->GetNode()->SetActive(!isEndItem_);
}

void OwnPanelGoodsItem::OnEnable() {
    listeners_.Add(costPanelGoodsItem->onClick, this, &OwnPanelGoodsItem::OnClick);
    listeners_.Add(ActionManager::Common::ResoucesChanged, this, &OwnPanelGoodsItem::OnOwnedCountChanged);
    listeners_.Add(ActionManager::Common::GoodsChanged, this, &OwnPanelGoodsItem::OnOwnedCountChanged);
}

// Several changes in one frame lead to a single refresh.
void OwnPanelGoodsItem::OnOwnedCountChanged() {
    // The first change finds false, sets the flag and schedules the refresh. Further changes find
    // true and leave.
    if (std::exchange(needAnim_, true)) return;
    FibraUtil::RunNextFrame([self = Ref<OwnPanelGoodsItem>(this)] {
        // Clears the flag so that the next change can schedule again. If RefreshUI has cleared it
        // already, there is nothing left to do.
        if (!self || !std::exchange(self->needAnim_, false) || !self->itemData_) return;
        self->ownCountText->text = Utility::ChangeThousandsSeparator(self->itemData_->GetNowCount());
    });
}

void OwnPanelGoodsItem::OnClick() {
    BuglyLogManager::LogButtonTrig("OwnPanelGoodsItem", "");
    UIUtil::PlayClick();
    if (itemData_) UIUtil::ShowGoodsTip(itemData_.get());
}

void OwnPanel::SetData(std::vector<ItemData> items) {
    itemDataList = std::move(items);
    RefreshUI();
}

void OwnPanel::RefreshUI() {
    const auto fillCell = [this](OwnPanelGoodsItem& row, std::size_t i) {
        // Marks the last row, which hides its line: with 3 items that is i = 2.
        row.SetData(itemDataList[i], i + 1 == itemDataList.size());
    };
    const bool hasItems = ShowCells(GetNode(), ownPanel->GetNode(), ownPanelGoodsItemTemplate.Get(),
                                    ownPanelGoodsItemList, itemDataList, fillCell);
    if (!hasItems) return;
    FibraUtil::RunNextFrame([container = Ref<Image>(ownPanel)] {
        if (container) Layout::RunNow(container->GetNode());
    });
}

// ── money and diamonds ──

void AllResourceItem::UpdateResource() {
    const DataManager& data = DataManager::Instance();
    // Either part of the data may be absent; its text then stays as it was.
    if (data.roleData) moneyText->text = Utility::ChangeThousandsSeparator(data.roleData->money);
    if (data.gameData) diamondText->text = Utility::ChangeThousandsSeparator(data.gameData->Diamond());
}

void AllResourceItem::OnEnable() {
    // Fills in the current amounts at once, as the listeners below react only to later events.
    UpdateResource();
    listeners_.Add(ActionManager::Common::ResoucesChanged, this, &AllResourceItem::UpdateResource);
    listeners_.Add(ActionManager::I18n::OnLoadLanguageI18nFile, this, &AllResourceItem::UpdateResource);
    const auto openStoreOnClick = [this](Button* plusButton, const char* store) {
        // When the store can't be opened, the button gets no listener.
        if (!UIUtil::ShowPlusIfStoreCanOpen(plusButton, store)) return;
        // Captures the pointer by value. Both callers pass literals, so it remains valid for as
        // long as the listener exists.
        listeners_.Add(plusButton->onClick, [store] {
            UIUtil::PlayClick();
            UIController::Instance().ShowPanel(store);
        });
    };
    openStoreOnClick(addMoneyBtn, "SponsorUI");
    openStoreOnClick(addDiamondBtn, "ShopUI");
}
