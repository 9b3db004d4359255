// A product of the store, made from a row of a shop table, and an order as the store describes it. They are defined
// here and not in src/shop because ReportLogManager uses them, too.
#pragma once

#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "data/conf/ConfItems.h"
#include "data/conf/ConfPvpItems.h"
#include "engine/base/NamedEnum.h"

NAMED_ENUM(PurchaseConfigEnum, Shop = 0, TriggerShop, LGShop);  // the table that a product's row belongs to
NAMED_ENUM(ProductKind, Consumable = 0, NonConsumable, Subscription, Unknown);

struct PurchaseData {
    PurchaseConfigEnum purchaseConfigEnum{};
    int purchaseConfigId = 0;  // id of the row
    std::string price;         // shown until the store has sent its own price
    int productType = 0;       // a ProductKind
    std::string googlePlayId;  // the product's id in the store
    std::string logStr;
    std::variant<std::monostate, const ConfShop*, const ConfTriggerShop*, const ConfPvpShop*> configBase;

    PurchaseData() = default;
    explicit PurchaseData(const ConfShop& row) : PurchaseData(PurchaseConfigEnum::Shop, row) {}
    explicit PurchaseData(const ConfTriggerShop& row) : PurchaseData(PurchaseConfigEnum::TriggerShop, row) {}
    explicit PurchaseData(const ConfPvpShop& row) : PurchaseData(PurchaseConfigEnum::LGShop, row) {}

    template <class Row>
    const Row* As() const {  // returns null if the row belongs to another table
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

// Pending: paid, but the game has not confirmed it yet. Deferred: the payment has not arrived yet.
NAMED_ENUM(StoreOrderState, Pending = 0, Confirmed, Deferred, Failed);

struct StoreOrder {
    std::string id;  // stays the same each time the store sends the order
    StoreOrderState state{};
    std::vector<StoreCartItem> cart;
    std::string receipt;                 // secret: never log it
    std::string failureReason, details;  // why a failed order has failed
};

// A product that was bought and is now being checked or granted.
struct WaitCheckProduct {
    std::string productId;
    std::string receipt;
    std::optional<StoreOrder> pendingOrder;  // not set for an order that is already confirmed
    std::optional<StoreCartItem> cartItem;
    std::optional<PurchaseData> purchaseData;
};
