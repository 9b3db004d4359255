// A store for products with a price in real money: the local one, which charges nothing, or that of a platform. It
// calls events and callbacks on the main thread, in a later frame than the request.
//     TheAppStore()->Purchase("diamonds_60");      calls OnPurchasePending, OnPurchaseFailed or OnPurchaseDeferred
#pragma once

#include <functional>

#include "services/PurchaseData.h"

struct StoreProduct {
    std::string id;
    ProductKind kind = ProductKind::Consumable;
    std::string localizedPrice;  // "CHF 109.00"
};

struct StorePurchases {
    std::vector<StoreOrder> pending, confirmed, deferred;
};

struct StoreEvents {
    std::function<void(const std::vector<StoreProduct>& products)> OnProductsFetched;
    std::function<void(const std::string& reason, int failedProducts)> OnProductsFetchFailed;
    std::function<void(const StorePurchases& purchases)> OnPurchasesFetched;
    std::function<void(const std::string& reason, const std::string& message)> OnPurchasesFetchFailed;
    std::function<void(const std::string& message, bool isRetryable)> OnStoreDisconnected;
    std::function<void(const StoreOrder& order)> OnPurchasePending;  // repeated until the order is confirmed
    std::function<void(const StoreOrder& order)> OnPurchaseFailed, OnPurchaseConfirmed, OnPurchaseDeferred;
    std::function<void(const std::string& productId)> OnCheckEntitlement;
};

class IStoreController {
public:
    virtual ~IStoreController() = default;
    virtual void Subscribe(StoreEvents events) = 0;  // replaces all callbacks of earlier calls
    virtual void Connect(std::function<void(bool connected, const std::string& error)> onConnected) = 0;

    virtual void FetchProducts(const std::vector<StoreProduct>& products) = 0;  // the products need their ids and kinds
    virtual std::vector<StoreProduct> GetProducts() = 0;  // returns the products that were fetched
    virtual void FetchPurchases() = 0;

    virtual void Purchase(const std::string& productId) = 0;  // the store itself asks the player to confirm
    virtual void ConfirmPurchase(const StoreOrder& order) = 0;
    virtual void RestoreTransactions(std::function<void(bool restored, const std::string& error)> onRestored) = 0;
};

// Null until the program has set one.
IStoreController* TheAppStore();
void SetAppStore(IStoreController* store);
