// The one place that talks to the store (IStoreController.h). It knows nothing of goods: each paid order goes to
// OnPurchaseProcess.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "shop/IStoreController.h"

struct VantorIAPManager {
    // Hands out what was paid for. True: something is still to come, and the order stays open; else it is confirmed.
    static std::function<bool(const StoreOrder& order)>& OnPurchaseProcess();
    static void InitVantorServices();  // at the start of the program
    // Connects and fetches the products; OnSdkInitSuccess or OnSdkInitFail follows. Nothing happens while that goes on,
    // or when the store is ready.
    static void InitPurchaseAsync(const std::vector<StoreProduct>& products);
    static bool IsPurchaseInitializedSuccess();
    static void Purchase(const std::string& productId);
    static void Restore();
    static std::string GetPriceStr(const std::string& productId);  // the store's own text, or ""
    static void ConfirmPendingPurchase(const StoreOrder& order);
};
