// What the conquest gives and takes besides the rewards of its holes.
#pragma once

#include "league/LGItemData.h"
#include "league/screens/Press.h"

inline LGItemData OneOf(ConfPvpGoodsEnum goods) { return {ConfPvpItemTypeEnum::GOODS, static_cast<int>(goods), 1}; }

// A press on the badge of a conquered course.
inline void ExplainBadge(const char* window) {
    Press(window, "CompleteIconImageButton");
    const LGItemData badge = OneOf(ConfPvpGoodsEnum::CONQUEST_BADGE);
    UIUtil::ShowGoodsTip(&badge);
}
