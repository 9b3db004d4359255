// Purchases through the platform's store. A product is named by its table and its row.
#pragma once

#include <string>

#include "services/PurchaseData.h"

struct PurchaseManager {
    static void InitPurchase();
    static bool IsPurchaseInitializedSuccess();
    static void Purchase(PurchaseConfigEnum purchaseConfigEnum, int purchaseConfigId);
    static void Restore();
    static std::string GetPriceStr(PurchaseConfigEnum purchaseConfigEnum, int purchaseConfigId);  // "" when unknown
    static const ConfShop* BattlePassShopConfig();  // the row of the pass's premium track, or null
};

struct VantorIAPManager {
    static void InitVantorServices();
};
