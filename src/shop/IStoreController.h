// A store for real money: our own, or that of a platform. It answers through the events only, on the main thread and in
// a later frame than the call.
//     TheStore()->Purchase("diamonds_60");      OnPurchasePending follows, or OnPurchaseFailed, or OnPurchaseDeferred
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
    std::function<void(const StoreOrder& order)> OnPurchasePending;  // again and again until it is confirmed
    std::function<void(const StoreOrder& order)> OnPurchaseFailed, OnPurchaseConfirmed, OnPurchaseDeferred;
    std::function<void(const std::string& productId)> OnCheckEntitlement;
};

class IStoreController {
public:
    virtual ~IStoreController() = default;
    virtual void Subscribe(StoreEvents events) = 0;  // in place of the former ones
    virtual void Connect(std::function<void(bool connected, const std::string& fault)> then) = 0;

    virtual void FetchProducts(const std::vector<StoreProduct>& wanted) = 0;  // their ids and kinds
    virtual std::vector<StoreProduct> GetProducts() = 0;                      // those fetched
    virtual void FetchPurchases() = 0;

    virtual void Purchase(const std::string& productId) = 0;  // the store asks the player itself
    virtual void ConfirmPurchase(const StoreOrder& order) = 0;
    virtual void RestoreTransactions(std::function<void(bool restored, const std::string& fault)> then) = 0;
};

// Null until the program has set one.
IStoreController* TheStore();
void SetStore(IStoreController* store);
