// What the career grants for a product.
#pragma once

#include <functional>
#include <optional>

#include "engine/base/NamedEnum.h"
#include "facade/GrantOnce.h"
#include "services/PurchaseData.h"

NAMED_ENUM(PurchaseType, Other = 0, BuyDiamond, BuyAdFree, BuyBattlePass, FestivalPack);  // for ConfShop::PurchaseType

struct PurchaseGoods {
    std::function<void()> add;   // adds the goods to the save records; throws when there are no records
    std::function<void()> show;  // opens the pop-up and refreshes screens; called once the goods are saved

    // Returns the goods of a product. Logs an error and returns none when the product's row makes no sense.
    static std::optional<PurchaseGoods> Of(const PurchaseData& product);
};
