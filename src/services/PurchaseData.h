// A product of the store, made from a row of a shop table, and an order as the store describes it. They are here and
// not in src/shop because ReportLogManager uses them, too.
#pragma once

#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "data/conf/ConfItems.h"
#include "data/conf/ConfPvpItems.h"
#include "engine/base/NamedEnum.h"

NAMED_ENUM(PurchaseConfigEnum, Shop = 0, TriggerShop, LGShop);  // the table of a product's row
NAMED_ENUM(ProductKind, Consumable = 0, NonConsumable, Subscription, Unknown);

struct PurchaseData {
    PurchaseConfigEnum purchaseConfigEnum{};
    int purchaseConfigId = 0;  // id of the row
    std::string price;         // shown until the store sends its own
    int productType = 0;       // a ProductKind
    std::string googlePlayId;  // the product's id in the store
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

// Pending: paid, but the game has not confirmed it yet. Deferred: the payment has not arrived yet.
NAMED_ENUM(StoreOrderState, Pending = 0, Confirmed, Deferred, Failed);

struct StoreOrder {
    std::string id;  // the same each time the store sends the order
    StoreOrderState state{};
    std::vector<StoreCartItem> cart;
    std::string receipt;                 // secret: never log it
    std::string failureReason, details;  // of a failed one
};

// A bought product while it is granted or checked.
struct WaitCheckProduct {
    std::string productId;
    std::string receipt;
    std::optional<StoreOrder> pendingOrder;  // not set for an order that is already confirmed
    std::optional<StoreCartItem> cartItem;
    std::optional<PurchaseData> purchaseData;
};
