// The league's shop: a box of club pieces, gold for diamonds, and diamonds for money.
#pragma once

#include "engine/canvas/ClipPlayer.h"
#include "engine/canvas/ScrollView.h"
#include "engine/scene/Tween.h"
#include "league/clubhouse/screens/LGShopPacks.h"
#include "protocol/Messages.h"
#include "ui/framework/Screen.h"

class LGShopUI final : public APanelController<> {
public:
    Field<ScrollView> scrollView{this, "scrollView"};
    Field<Button> returnBtn{this, "returnBtn"}, buyOneBtn{this, "buyOneBtn"}, buyTenBtn{this, "buyTenBtn"};
    Field<Text> onePrice{this, "onePrice"}, tenPrice{this, "tenPrice"}, tenDicsountPec{this, "tenDicsountPec"};
    Field<Node> buyTenDiscount{this, "buyTenDiscount"};
    Field<ClipPlayer> bagSpine{this, "bagSpine"};
    FieldList<LGShopGoldItem> shopGoldItemList{this, "shopGoldItemList"};
    FieldList<LGShopDiamondItem> shopDiamondItemList{this, "shopDiamondItemList"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void RemoveListeners() override;

private:
    using Rewards = google::protobuf::RepeatedPtrField<proto::GameItemData>;
    void SetBoxInfo();
    void BuyFragment(bool isTen);
    void OpenBox(Rewards rewards);
    void ShowBoxContent();

    bool isPlayingFragmentAmin_ = false;  // a box is being opened
    Sequence fragmentAmin_;
    Rewards boxContent_;  // content of the box that is being opened
};
