// Says which goods LGBuyGoodsUI sells. Other screens open it with these properties.
#pragma once

#include "ui/framework/Screen.h"

struct LGBuyGoodsUIProperties final : PanelProperties {
    explicit LGBuyGoodsUIProperties(int goodsId = 0) : GoodsId(goodsId) {}
    int GoodsId;  // id in the table conf_pvp_goods
};
