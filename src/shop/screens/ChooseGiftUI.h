// The sale of fragments for clubs. The normal offer costs diamonds and changes each day. The special one costs real
// money, and the player chooses its contents.
#pragma once

#include "core/ActionEvent.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/framework/Screen.h"

struct ConfTriggerShop;
class ItemData;

class ChooseGiftUINormalItem final : public Component {
public:
    Field<Image> goodsImage{this, "goodsImage"};
    Field<Text> goodsNameText{this, "goodsNameText"}, goodsNumText{this, "goodsNumText"};

    void SetData(const ItemData& item);
};

class ChooseGiftUISpecialItem final : public Component {
public:
    Field<Button> chooseGiftUISpecialItem{this, "chooseGiftUISpecialItem"};
    Field<Image> goodsImage{this, "goodsImage"};
    Field<Text> goodsNameText{this, "goodsNameText"}, goodsNumText{this, "goodsNumText"};
    Field<Node> checkImage{this, "checkImage"};

    void SetData(int index, const ItemData& item);
    void RefreshCheck();  // shows or hides the mark of a chosen item
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    int index_ = 0;  // index in the list of the offer's items
    ScopedListeners listeners_;
};

struct ChooseGiftUIProperties : PanelProperties {
    explicit ChooseGiftUIProperties(bool Is99 = false) : Is99(Is99) {}
    bool Is99;  // true: always shows the large special offer
};

class ChooseGiftUI final : public APanelController<ChooseGiftUIProperties> {
public:
    Field<Button> closeButton{this, "closeButton"};
    Field<Text> normalTitleText{this, "normalTitleText"}, specialTitleText{this, "specialTitleText"};
    Field<Text> specialTipText{this, "specialTipText"};
    FieldList<ChooseGiftUINormalItem> chooseGiftUINormalItemList{this, "chooseGiftUINormalItemList"};
    FieldList<ChooseGiftUISpecialItem> chooseGiftUISpecialItemList{this, "chooseGiftUISpecialItemList"};
    Field<Button> buyNormalButton{this, "buyNormalButton"}, buySpecialButton{this, "buySpecialButton"};
    Field<Text> normalCostText{this, "normalCostText"}, specialCostText{this, "specialCostText"};

    // These return null when the table has no such offer. That half of the screen is then hidden.
    const ConfTriggerShop* GetNormalConfig() const;   // depends on the device's date
    const ConfTriggerShop* GetSpecialConfig() const;  // the large offer with Is99, or if any club has 6 stars or more

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    void RefreshNormalInfo(const ConfTriggerShop& row);
    void RefreshSpecialInfo(const ConfTriggerShop& row);
    void OnChangeSelect(int index);
    void OnClickNormalPurchaseButton();
    void OnClickSpecialPurchaseButton();

    const ConfTriggerShop* shownNormalOffer_ = nullptr;  // the offer on the screen, which doesn't change at midnight
};
