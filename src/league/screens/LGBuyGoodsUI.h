// The window that sells 1 to 99 pieces of some goods, at the price in the table of goods.
//
// Only one request runs at a time. Each request has a number, and remembers the player and the opening of the window
// for which it was sent, so that a late or repeated reply can't affect a later opening or another player.
#pragma once

#include "data/conf/ConfConst.h"
#include "data/conf/ConfPvpItems.h"
#include "engine/canvas/Slider.h"
#include "league/LGItemData.h"
#include "league/screens/LGBuyGoodsUIProperties.h"
#include "protocol/MessageCatalogue.h"
#include "ui/common/ItemCells.h"

class LGBuyGoodsUI final : public APanelController<LGBuyGoodsUIProperties> {
public:
    static constexpr int MaxQuantity = ConfPvpConst::BUY_GOODS_LIMIT;
    static constexpr double RequestTimeout = 12;  // seconds

    Field<Button> closeButton{this, "closeButton"}, minusButton{this, "minusButton"}, plusButton{this, "plusButton"},
        buyButton{this, "buyButton"};
    Field<Slider> quantitySlider{this, "quantitySlider"};
    Field<Text> nameText{this, "nameText"}, descriptionText{this, "descriptionText"},
        quantityText{this, "quantityText"};
    Field<RewardItem> goodsItem{this, "goodsItem"};
    Field<RectTransform> costContent{this, "costContent"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void RemoveListeners() override;
    void OnLanguageChange() override { RefreshLanguage(); }

private:
    struct Request {
        int number = 0, opening = 0;
        std::int64_t uid = 0;
    };
    bool ReadPrice();
    LGItemData TotalCost(const LGItemData& unitCost) const;  // the price of the chosen quantity
    void SetQuantity(int quantity);
    void RefreshLanguage();
    void RefreshInventory();
    void RefreshCosts();
    void OnBuy();
    void OnPurchaseResult(const Request& request, proto::RetCode code, const proto::BuyGoodsResp& reply);
    void CancelPurchaseAfterTimeout();
    void OnSocketError();
    void CancelPendingPurchase();

    std::vector<LGItemData> unitCosts_;
    const ConfPvpGoods* goods_ = nullptr;
    int quantity_ = 1;
    bool hasValidPrice_ = false, isScreenOpen_ = false, isPurchasePending_ = false;
    int openingNumber_ = 0, lastRequestNumber_ = 0;
    std::int64_t playerUid_ = 0;
    double purchaseSentAt_ = 0;
};
