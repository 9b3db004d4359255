// Base of screens that sell items for diamonds, with a card for each offer.
#pragma once

#include <span>
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "facade/Items.h"
#include "ui/framework/Screen.h"

struct ConfExchange;

std::string OfferEffectText(const ItemData& item);  // the amount or, for a boost, its percentage and its rounds

// Buys the item. If that is refused, shows a tip that says why and returns false.
bool BuyForDiamonds(int diamonds, const ItemData& reward, ItemChangeReason reason);

class OfferItem final : public Component {
public:
    Field<Button> btn{this, "btn"};
    Field<Image> icon{this, "icon"};
    Field<Text> itemName{this, "itemName"}, diamondValue{this, "diamondValue"}, effectText{this, "effectText"};
    void SetData(const ConfExchange& offer, const ItemData& reward);
};

class OfferUI : public APanelController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    FieldList<OfferItem> offerItems{this, "offerItems"};

    void OnPropertiesSet() override;
    void AddListeners() override;

protected:
    OfferUI(std::span<const int> offerIds, ItemChangeReason reason) : offerIds_(offerIds), reason_(reason) {}
    virtual void OnBought(const ItemData& reward) = 0;  // called after the page has closed

private:
    void Buy(int id);
    std::span<const int> offerIds_;
    ItemChangeReason reason_;
};
