// What the career grants for a product.
#pragma once

#include <functional>
#include <optional>

#include "data/conf/ConfEnums.h"
#include "facade/GrantOnce.h"
#include "services/PurchaseData.h"

NAMED_ENUM(PurchaseType, Other = 0, BuyDiamond, BuyAdFree, BuyBattlePass, FestivalPack);  // ConfShop.PurchaseType

struct PurchaseGoods {
    std::function<void()> add;   // adds the goods to the records; throws when there are none
    std::function<void()> show;  // opens the pop-up and refreshes screens; call it once the goods are saved

    // Logs an error and returns none when the product's row makes no sense.
    static std::optional<PurchaseGoods> Of(const PurchaseData& product);
};
