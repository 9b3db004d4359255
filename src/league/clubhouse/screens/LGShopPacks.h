// The packs in the league's shop. Each one sells a row of the table conf_pvp_shop.
#pragma once

#include "core/ActionEvent.h"
#include "data/conf/ConfPvpItems.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

// Base of all packs. Every button in a pack buys it.
class LGShopPack : public Component {
public:
    Field<Button> buyBtn{this, "buyBtn"};
    Field<Text> count{this, "count"}, price{this, "price"};
    Field<Image> icon{this, "icon"};

    void SetData(const ConfPvpShop& row);
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

protected:
    virtual std::string PriceText() const = 0;
    virtual void Buy() = 0;
    const ConfPvpShop* confPvpShop_ = nullptr;

private:
    ScopedListeners listeners_;
};

// Diamonds for money, bought through the store.
class LGShopDiamondItem final : public LGShopPack {
    std::string PriceText() const override;
    void Buy() override;
};

// Gold for diamonds.
class LGShopGoldItem final : public LGShopPack {
    int Cost() const;
    std::string PriceText() const override;
    void Buy() override;
};
