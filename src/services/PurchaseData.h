// One product of the store, made of one row of a shop table, and what the store says of an order. Reports read them
// too.
#pragma once

#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "data/conf/ConfItems.h"
#include "data/conf/ConfPvpItems.h"
#include "engine/base/NamedEnum.h"

NAMED_ENUM(PurchaseConfigEnum, Shop = 0, TriggerShop, LGShop);  // the table that a product stands in
NAMED_ENUM(ProductKind, Consumable = 0, NonConsumable, Subscription, Unknown);

struct PurchaseData {
    PurchaseConfigEnum purchaseConfigEnum{};
    int purchaseConfigId = 0;  // the row
    std::string price;         // shown while the store has none
    int productType = 0;       // a ProductKind
    std::string googlePlayId;  // by which the store knows it
    std::string logStr;
    std::variant<std::monostate, const ConfShop*, const ConfTriggerShop*, const ConfPvpShop*> configBase;

    PurchaseData() = default;
    explicit PurchaseData(const ConfShop& row) : PurchaseData(PurchaseConfigEnum::Shop, row) {}
    explicit PurchaseData(const ConfTriggerShop& row) : PurchaseData(PurchaseConfigEnum::TriggerShop, row) {}
    explicit PurchaseData(const ConfPvpShop& row) : PurchaseData(PurchaseConfigEnum::LGShop, row) {}

    template <class Row>
    const Row* As() const {  // null for a row of another table
        const auto* const row = std::get_if<const Row*>(&configBase);
        return row ? *row : nullptr;
    }

private:
    template <class Row>
    PurchaseData(PurchaseConfigEnum table, const Row& row)
        : purchaseConfigEnum(table),
          purchaseConfigId(row.Id),
          price(row.Price),
          productType(row.ProductType),
          googlePlayId(row.GooglePlayId),
          logStr(row.LogStr),
          configBase(&row) {}
};

struct StoreCartItem {
    std::string productId;
    ProductKind kind = ProductKind::Consumable;
};

NAMED_ENUM(StoreOrderState, Pending = 0, Confirmed, Deferred, Failed);  // Pending: paid, and waits for its confirmation

struct StoreOrder {
    std::string id;  // the same at each delivery
    StoreOrderState state{};
    std::vector<StoreCartItem> cart;
    std::string receipt;                 // a secret: no log line shows it
    std::string failureReason, details;  // of a failed one
};

// A bought product while it is granted or checked.
struct WaitCheckProduct {
    std::string productId;
    std::string receipt;
    std::optional<StoreOrder> pendingOrder;  // none when the order had been confirmed before
    std::optional<StoreCartItem> cartItem;
    std::optional<PurchaseData> purchaseData;
};
