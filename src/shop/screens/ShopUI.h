// The career's shop: the lucky bag, the day's offers, balls, and diamonds for money.
#pragma once

#include "core/Date.h"
#include "engine/canvas/ClipPlayer.h"
#include "engine/canvas/ScrollView.h"
#include "engine/scene/Tween.h"
#include "shop/screens/ShopCells.h"
#include "ui/framework/Screen.h"

class ShopUI final : public APanelController<> {
public:
    Field<ScrollView> scrollView{this, "scrollView"};
    Field<Button> returnBtn{this, "returnBtn"}, buyOneBtn{this, "buyOneBtn"}, buyTenBtn{this, "buyTenBtn"};
    Field<Text> onePrice{this, "onePrice"}, tenPrice{this, "tenPrice"}, tenDicsountPec{this, "tenDicsountPec"};
    Field<ClipPlayer> bagSpine{this, "bagSpine"};
    FieldList<ShopDailyItem> shopDailyItems{this, "shopDailyItems"}, shopDailyBoxItems{this, "shopDailyBoxItems"};
    FieldList<ShopDiamondItem> shopDiamondItems{this, "shopDiamondItems"};
    Field<ShopDailyAdItem> dailyBallBoxAdItem{this, "dailyBallBoxAdItem"};
    Field<Node> golfBall{this, "golfBall"};  // contains all offers of balls

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    void SetBoxInfo();
    void SetDailyShop();
    void SetDailyBallShop();
    void SetDiamondShop();
    void BuyFragment(bool isTen);

    DateTime offersExpireAt_;             // the time when the offers on the screen end
    bool isPlayingFragmentAmin_ = false;  // true while a bag is being opened
    Sequence fragmentAmin_;
};
