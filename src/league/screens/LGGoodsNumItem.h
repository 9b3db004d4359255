// Shows how many of some goods the player has. The template names the goods:
//     <LGGoodsNumItem goodsEnum="PUTTER_GUIDE"/>
#pragma once

#include "core/ActionEvent.h"
#include "data/conf/ConfPvpEnums.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

class LGGoodsNumItem final : public Component {
public:
    Value<ConfPvpGoodsEnum> goodsEnum{this, "goodsEnum", ConfPvpGoodsEnum::TOUR_TICKETS};
    Field<Button> tipButton{this, "tipButton"};
    Field<Image> iconImage{this, "iconImage"};
    Field<Text> numText{this, "numText"};

    void UpdateNum();
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    ScopedListeners listeners_;
};
