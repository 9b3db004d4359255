// The cells of the career's shop. The player buys by touching a cell anywhere.
#pragma once

#include "core/ActionEvent.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

class ItemData;
struct ConfShop;

// The base of all cells: every button in a cell calls OnClickBuyBtn.
class ShopCell : public Component {
public:
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

protected:
    virtual void OnClickBuyBtn() = 0;

private:
    ScopedListeners listeners_;
};

// Sells diamonds for real money.
class ShopDiamondItem final : public ShopCell {
public:
    Field<Button> buyBtn{this, "buyBtn"};
    Field<Text> count{this, "count"}, price{this, "price"};
    Field<Image> icon{this, "icon"};

    void SetData(const ConfShop& row);

private:
    void OnClickBuyBtn() override;
    const ConfShop* confShop_ = nullptr;
};

class ShopDailyItem final : public ShopCell {
public:
    Field<Button> buyBtn{this, "buyBtn"}, darkBtn{this, "darkBtn"};  // `darkBtn`: the offer is sold out for today
    Field<Node> off{this, "off"};
    Field<Text> dicsountPec{this, "dicsountPec"}, itemName{this, "itemName"}, itemCount{this, "itemCount"};
    Field<Text> price{this, "price"};
    Field<Image> icon{this, "icon"}, costIcon{this, "costIcon"};

    void SetData(const ConfShop& row);

private:
    bool IsSoldOut() const;
    void RefreshLimit();
    void OnClickBuyBtn() override;
    void Buy(const ItemData& cost, const ItemData& reward);
    const ConfShop* confShop_ = nullptr;
};

// The free bag of balls that players get each day for watching a video.
class ShopDailyAdItem final : public ShopCell {
public:
    Field<Button> adBtn{this, "adBtn"}, darkBtn{this, "darkBtn"};
    Field<Node> redDot{this, "redDot"};

    void SetData();

private:
    void OnClickBuyBtn() override;
};
