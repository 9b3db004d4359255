// The game's own store. It sells what the three shop tables offer, charges nothing, and keeps its orders in a file of
// its own, so that a new game finds what was bought for good. An order is on the disk before anybody hears of it, and
// comes again until it is confirmed: with each fetch of the purchases, and once a minute.
//
// A receipt is "ORDER/PRODUCT/SECONDS/SIGNATURE", signed with HMAC-SHA256 anew at each delivery.
#pragma once

#include <cstdint>

#include "shop/IStoreController.h"

class LocalStore final : public IStoreController {
public:
    static std::string ReceiptKey();  // the settings' or, where these have none, its own

    void Subscribe(StoreEvents events) override { events_ = std::move(events); }
    void Connect(std::function<void(bool connected, const std::string& fault)> then) override;
    void FetchProducts(const std::vector<StoreProduct>& wanted) override;
    std::vector<StoreProduct> GetProducts() override { return products_; }
    void FetchPurchases() override;
    void Purchase(const std::string& productId) override;
    void ConfirmPurchase(const StoreOrder& order) override;
    void RestoreTransactions(std::function<void(bool restored, const std::string& fault)> then) override;

private:
    struct Order {
        std::string id, productId;
        ProductKind kind{};
        StoreOrderState state{};
        std::int64_t time = 0;
    };

    void Read();
    bool Write() const;
    StoreOrder ForGame(const Order& order) const;
    void Sell(const StoreProduct& product);
    void Refuse(const std::string& productId, const std::string& reason);
    void Deliver();  // what is open
    void DeliverEachMinute();

    StoreEvents events_;
    std::vector<StoreProduct> products_;
    std::vector<Order> orders_;
    std::string receiptKey_;
    bool open_ = false;
};
