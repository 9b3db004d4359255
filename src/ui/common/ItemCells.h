// Cells that show items: rewards, prices, and items that the player has.
//     RewardUtil::SetItemDataListToFixRewardItemList(rewards, rewardItems, true);
//     costPanel->SetData(ItemDataExtensions::ToItemDataList(row->UnlockNeed));     if (costPanel->IsEnough()) ...
// Except in mails, a click on an item opens a card that explains it.
#pragma once

#include <memory>
#include <vector>

#include "core/ActionEvent.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "facade/Items.h"
#include "ui/common/SmallWidgets.h"

class RewardItem final : public Component {
public:
    Field<Image> icon{this, "icon", kOptional}, bg{this, "bg", kOptional};
    Field<Text> countText{this, "countText", kOptional}, nameText{this, "nameText", kOptional};

    void SetData(const IItemData& itemData, int state, bool needX);  // `state` 0: in colour, any other: grey
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    void OnClick();
    std::shared_ptr<const IItemData> itemData_;
    ScopedListeners listeners_;
};

// A reward in a mail: its count, and a mark once it is claimed.
class RewardItemEmail final : public Component {
public:
    Field<Image> icon{this, "icon"}, getImage{this, "getImage"};
    Field<Text> countText{this, "countText"};
    void SetData(const ItemData& itemData, bool hasGet);
};

namespace RewardUtil {
// Shows item i in cell i, its count behind an "x" if `isNeedX`, and hides the cells that are left over.
template <class Item>
void SetItemDataListToFixRewardItemList(const std::vector<Item>& itemDataList,
                                        const FieldList<RewardItem>& rewardItemList, bool isNeedX) {
    for (int i = 0; i < rewardItemList.Count(); ++i) {
        const bool isFilled = i < static_cast<int>(itemDataList.size());
        rewardItemList[i]->GetNode()->SetActive(isFilled);
        if (isFilled) rewardItemList[i]->SetData(itemDataList[i], 0, isNeedX);
    }
}

// The same for any number of items: adds missing cells.
void FillRewardItems(Node* cells, const std::vector<ItemData>& itemDataList, bool isNeedX);
}  // namespace RewardUtil

// A row in a table of prizes: what the prize is for, and its items. When there are more items than cells, the last ones
// are not shown.
class RewardRow final : public Component {
public:
    Field<DarkLightItem> stripes{this, "stripes"};
    Field<Text> rewardNameText{this, "rewardNameText"};
    FieldList<RewardItem> rewardItemList{this, "rewardItemList"};
    Value<bool> fromEnd{this, "fromEnd", false};  // with fewer items than cells, uses the last cells

    void SetData(int index, const std::string& name, const std::string& reward);
};

// An item of a price: its icon, and its count in another colour while the player has too few.
class CostPanelGoodsItem final : public Component {
public:
    Field<Button> costPanelGoodsItem{this, "costPanelGoodsItem"};
    Field<Image> iconImage{this, "iconImage"};
    Field<Text> needCountText{this, "needCountText"};
    Value<Color> enoughColor{this, "enoughColor"}, needMoreColor{this, "needMoreColor"};
    ItemData itemData;

    void SetData(const ItemData& item);
    void RefreshUI();
    void RefreshColor();
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    void OnClick();
    ScopedListeners listeners_;
};

// A price, with one cell for each item. Transparent when there are none.
class CostPanel final : public Component {
public:
    Field<Image> costPanel{this, "costPanel"};  // the parent of the cells
    Field<CostPanelGoodsItem> costPanelGoodsItemTemplate{this, "costPanelGoodsItemTemplate"};
    std::vector<Ref<CostPanelGoodsItem>> costPanelGoodsItemList;
    std::vector<ItemData> itemDataList;

    void SetData(std::vector<ItemData> items);
    void RefreshUI();
    bool IsEnough() const { return ItemDataExtensions::IsEnough(itemDataList); }
};

// Shows how many of an item the player has, and updates the count when it changes.
class OwnPanelGoodsItem final : public Component {
public:
    Field<Button> costPanelGoodsItem{this, "costPanelGoodsItem"};
    Field<Image> iconImage{this, "iconImage"}, lineImage{this, "lineImage", kOptional};  // `lineImage`: a separator
    Field<Text> ownCountText{this, "ownCountText"};

    void SetData(const ItemData& item, bool isEndItem);
    void RefreshUI();
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    void OnClick();
    void OnOwnedCountChanged();
    std::unique_ptr<ItemData> itemData_;
    bool isEndItem_ = false;
    bool needAnim_ = false;  // the count is updated in the next frame
    ScopedListeners listeners_;
};

// Shows how many the player has of each of several items.
class OwnPanel final : public Component {
public:
    Field<Image> ownPanel{this, "ownPanel"};  // the parent of the rows
    Field<OwnPanelGoodsItem> ownPanelGoodsItemTemplate{this, "ownPanelGoodsItemTemplate"};
    std::vector<Ref<OwnPanelGoodsItem>> ownPanelGoodsItemList;
    std::vector<ItemData> itemDataList;

    void SetData(std::vector<ItemData> items);
    void RefreshUI();
    void OnEnable() override { RefreshUI(); }
};

// Money and diamonds, at the top of the career home and of screens where the player spends or gets them.
class AllResourceItem final : public Component {
public:
    Field<Text> moneyText{this, "moneyText"}, diamondText{this, "diamondText"};
    Field<Button> addMoneyBtn{this, "addMoneyBtn"}, addDiamondBtn{this, "addDiamondBtn"};
    Field<Node> moneyPanel{this, "moneyPanel"}, diamondPanel{this, "diamondPanel"};  // a dialog may hide one

    void UpdateResource();
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    ScopedListeners listeners_;
};
