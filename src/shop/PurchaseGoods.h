// The career goods behind one product.
#pragma once

#include <functional>
#include <optional>

#include "data/conf/ConfEnums.h"
#include "facade/GrantOnce.h"
#include "services/PurchaseData.h"

NAMED_ENUM(PurchaseType, Other = 0, BuyDiamond, BuyAdFree, BuyBattlePass, FestivalPack);  // ConfShop.PurchaseType

struct PurchaseGoods {
    std::function<void()> add;   // into the records; throws when nothing came of it
    std::function<void()> show;  // pop-up, screens and events, once the goods are saved

    // None, after a line in the log, for a row that makes no sense.
    static std::optional<PurchaseGoods> Of(const PurchaseData& product);
};
