// Diamonds for one thing: sponsors give money, lucky balls bring more experience for some rounds.
#pragma once

#include <span>

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "facade/Items.h"
#include "ui/framework/Screen.h"

struct ConfExchange;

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
    virtual void OnBought(const ItemData& reward) = 0;  // the page has closed

private:
    void Buy(int id);
    std::span<const int> offerIds_;
    ItemChangeReason reason_;
};

class SponsorUI final : public OfferUI {
public:
    SponsorUI();

protected:
    void OnBought(const ItemData& reward) override;
};

class LuckyBallUI final : public OfferUI {
public:
    LuckyBallUI();

protected:
    void OnBought(const ItemData& reward) override;
};

void ShowLuckyBall();  // the boost that runs, else the offers

// One boost: its picture, what it adds and for how long, its name.
class LuckyBallBoostItem final : public Component {
public:
    Field<Image> icon{this, "icon"};
    Field<Text> effectText{this, "effectText"}, nameText{this, "nameText"};
    void SetData(const ItemData& boost, const std::string& name);
};

// The boost that runs, and the way to a stronger one.
class LuckyBallWorkingUI final : public APanelController<> {
public:
    Field<Text> lastRoundText{this, "lastRoundText"}, upgradeCostText{this, "upgradeCostText"};
    Field<Button> closeBtn{this, "closeBtn"}, confirmBtn{this, "confirmBtn"}, upgradeBtn{this, "upgradeBtn"};
    Field<LuckyBallBoostItem> nowCheerItem{this, "nowCheerItem"}, nextCheerItem{this, "nextCheerItem"};
    Field<Image> arrow{this, "arrow"};  // between them; without a stronger one, the first stands alone
    Value<Color> enoughColor{this, "enoughColor"}, notEnoughColor{this, "notEnoughColor"};

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    void OnClickUpgrade();
};
