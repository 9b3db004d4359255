// What LGBuyGoodsUI sells; other screens open it with this.
#pragma once

#include "ui/framework/Screen.h"

struct LGBuyGoodsUIProperties final : PanelProperties {
    explicit LGBuyGoodsUIProperties(int goodsId = 0) : GoodsId(goodsId) {}
    int GoodsId;  // conf_pvp_goods
};
