// The game's local store. It sells what the three shop tables offer, and charges nothing. Its orders are not part of
// the saves, so permanent purchases are still there in a new career. An order is on the disk before the game is
// notified of it. Until the game confirms a paid order, it is delivered again with each fetch of the purchases and once
// a minute.
//
// A receipt is "ORDER/PRODUCT/SECONDS/SIGNATURE", signed with HMAC-SHA256 anew at each delivery.
#pragma once

#include <cstdint>

#include "shop/IStoreController.h"

class LocalStore final : public IStoreController {
public:
    static std::string ReceiptSigningKey();  // from the settings or, if they have none, the store's own

    void Subscribe(StoreEvents events) override { events_ = std::move(events); }
    void Connect(std::function<void(bool connected, const std::string& error)> onConnected) override;
    void FetchProducts(const std::vector<StoreProduct>& requestedProducts) override;
    std::vector<StoreProduct> GetProducts() override { return products_; }
    void FetchPurchases() override;
    void Purchase(const std::string& productId) override;
    void ConfirmPurchase(const StoreOrder& order) override;
    void RestoreTransactions(std::function<void(bool restored, const std::string& error)> onRestored) override;

private:
    struct Order {
        std::string id, productId;
        ProductKind kind{};
        StoreOrderState state{};
        std::int64_t time = 0;
    };

    void LoadOrders();
    bool SaveOrders() const;
    StoreOrder ToStoreOrder(const Order& order) const;
    void Sell(const StoreProduct& product);
    void RejectPurchase(const std::string& productId, const std::string& reason);
    void DeliverPaidOrders();  // delivers all orders that are paid but not confirmed yet
    void ScheduleDelivery();

    StoreEvents events_;
    std::vector<StoreProduct> products_;
    std::vector<Order> orders_;
    std::string receiptKey_;
    bool isConnected_ = false;
};
