// Goods of the conquest courses, such as speed-ups and badges.
#pragma once

#include "data/conf/ConfPvpEnums.h"
#include "league/LGItemData.h"
#include "league/screens/PlayClickAndLog.h"

inline LGItemData MakeOneItem(ConfPvpGoodsEnum goods) {
    return {ConfPvpItemTypeEnum::GOODS, static_cast<int>(goods), 1};
}

// Handles a press on the badge of a conquered course.
inline void OnBadgePressed(const char* window) {
    PlayClickAndLog(window, "CompleteIconImageButton");
    const LGItemData badge = MakeOneItem(ConfPvpGoodsEnum::CONQUEST_BADGE);
    UIUtil::ShowGoodsTip(&badge);
}
