// The only code that uses the store (IStoreController.h). It passes each paid order to OnPurchaseProcess, which
// grants the goods.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "shop/IStoreController.h"

struct VantorIAPManager {
    // Grants the goods of an order; PurchaseManager sets this function. Returns true when some goods are not granted
    // yet: the order then stays open. Otherwise it is confirmed.
    static std::function<bool(const StoreOrder& order)>& OnPurchaseProcess();
    static void InitVantorServices();  // called at the start of the program
    // Connects to the store and fetches the products, then raises OnSdkInitSuccess or OnSdkInitFail. Does nothing while
    // it is connecting, when the store is ready, or when there is none.
    static void InitPurchaseAsync(const std::vector<StoreProduct>& products);
    static bool IsPurchaseInitializedSuccess();
    static void Purchase(const std::string& productId);
    static void Restore();
    static std::string GetPriceStr(const std::string& productId);  // as the store writes it; "" if unknown
    static void ConfirmPendingPurchase(const StoreOrder& order);
};
