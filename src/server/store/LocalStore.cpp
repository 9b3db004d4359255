/*
 * Keeps orders in a local file and plays the part of a store for the game. Connect loads the
 * orders and starts a repeating delivery, FetchProducts fills the list from which Purchase may
 * sell, and Sell saves a new order before it reports it. An order goes from deferred to pending to
 * confirmed, or starts as pending. Answers are put off through CallLater, so callers never get one
 * while their own call is still running. The switches in TheLocalServiceBehavior can close the
 * store, slow it down, repeat its events or defer a payment.
 */
#include "server/store/LocalStore.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "core/CodecUtils.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfigManger.h"
#include "engine/scene/Coroutine.h"
#include "services/LocalServiceBehavior.h"
#include "services/ServiceFile.h"
#include "services/Settings.h"
#include "shop/LocalServiceWindows.h"

using nlohmann::json;

namespace {
constexpr const char* kFileName = "Store";
constexpr float kDeliveryIntervalSeconds = 60;

bool IsDown() { return TheLocalServiceBehavior().storeHealth == ServiceHealth::down; }

// Calls back in a later frame, never within the call that it answers.
void CallLater(std::function<void()> callback) {
    const LocalServiceBehavior& behavior = TheLocalServiceBehavior();
    if (behavior.storeHealth != ServiceHealth::slow) return Later::NextFrame(std::move(callback));
    Later::After(static_cast<float>(behavior.storeDelaySeconds), std::move(callback), true);
}

// The argument types follow from the event alone, so a literal is turned into the event's string
// type instead of clashing with it. Event and arguments are copied, since the caller's variables
// may be gone by the time it runs. An event nobody has subscribed to is dropped.
template <class... Args>
void RaiseLater(const std::function<void(Args...)>& event, std::type_identity_t<std::decay_t<Args>>... args) {
    if (!event) return;
    CallLater([=, twice = TheLocalServiceBehavior().storeRepeatsEvents] {
        event(args...);
        if (twice) event(args...);
    });
}

// Fills `offer` from the first row with this id, and leaves it untouched if there is none.
template <class Row>
bool FindOfferInTable(const std::string& productId, StoreOffer& offer) {
    for (const Row& row : ConfTable<Row>().GetList()) {
        if (row.GooglePlayId != productId) continue;
        offer = {row.Name.Text(), row.Icon, row.Price};
        return true;
    }
    return false;
}

json ReadFile() {
    // Created once and never destroyed, so it stays usable even while the program shuts down.
    static const json& sample =
        *new json{{"receiptKey", ""},
                  {"orders", json::array({{{"id", ""}, {"product", ""}, {"kind", 0}, {"state", 0}, {"time", 0}}})}};
    return ServiceFile::Read(kFileName, sample);
}

std::optional<StoreOffer> FindProductOffer(const std::string& productId) {
    StoreOffer offer;
    // The search stops at the first table that has the id, so an id found in two tables gets the
    // name and price of the earlier one.
    const bool isFound = FindOfferInTable<ConfShop>(productId, offer) ||
                         FindOfferInTable<ConfTriggerShop>(productId, offer) ||
                         FindOfferInTable<ConfPvpShop>(productId, offer);
    return isFound ? std::optional(offer) : std::nullopt;
}
}  // namespace

// ── the file ──

std::string LocalStore::ReceiptSigningKey() {
    // A key from the settings comes first, then the one in the file, then a new one. The new key
    // is static: until it is saved, repeated calls have to return the same key, or receipts would
    // not match.
    if (!TheSettings().receiptKey.empty()) return TheSettings().receiptKey;
    const std::string savedKey = ReadFile().value("receiptKey", "");
    static const std::string& newKey = *new std::string(CodecUtils::NewGuid());  // is saved with the first order
    return savedKey.empty() ? newKey : savedKey;
}

void LocalStore::LoadOrders() {
    const json file = ReadFile();
    receiptKey_ = ReceiptSigningKey();
    orders_.clear();
    // Fields missing from an entry get empty or zero values instead of making the whole load fail.
    for (const json& order : file.value("orders", json::array())) {
        orders_.push_back({order.value("id", ""), order.value("product", ""), ProductKind{order.value("kind", 0)},
                           StoreOrderState{order.value("state", 0)}, order.value("time", std::int64_t{0})});
    }
}

// Rewrites the whole file from memory, so LoadOrders must have run before, or earlier orders and
// the key would be lost. On false, callers undo their change so that memory and file agree.
bool LocalStore::SaveOrders() const {
    json orders = json::array();
    for (const Order& order : orders_) {
        orders.push_back({{"id", order.id},
                          {"product", order.productId},
                          {"kind", static_cast<int>(order.kind)},
                          {"state", static_cast<int>(order.state)},
                          {"time", order.time}});
    }
    return ServiceFile::Write(kFileName, {{"receiptKey", receiptKey_}, {"orders", orders}});
}

StoreOrder LocalStore::ToStoreOrder(const Order& order) const {
    // The signature covers exactly this text, such as "A1/gems/1700000000". As it holds the time
    // of the order and not of the delivery, an order gets the same receipt each time while the key
    // stays the same.
    const std::string text = order.id + "/" + order.productId + "/" + std::to_string(order.time);
    return {.id = order.id,
            .state = order.state,
            .cart = {{order.productId, order.kind}},
            .receipt = text + "/" + CodecUtils::Hex(CodecUtils::HmacSha256(receiptKey_, text))};
}

// ── products ──

void LocalStore::Connect(std::function<void(bool connected, const std::string& error)> onConnected) {
    const bool isConnected = !IsDown();
    // Only the first successful connection loads the orders and starts the timer; a second timer
    // would deliver everything twice. While the store is down the flag stays false, so a later
    // attempt still loads.
    if (isConnected && !std::exchange(isConnected_, true)) {
        LoadOrders();
        ScheduleDelivery();
    }
    CallLater(
        [then = std::move(onConnected), isConnected] { then(isConnected, isConnected ? "" : "the store is closed"); });
}

void LocalStore::FetchProducts(const std::vector<StoreProduct>& requestedProducts) {
    products_.clear();
    for (StoreProduct product : requestedProducts) {
        const auto offer = FindProductOffer(product.id);
        // A product that no table offers is left out without an error, and Purchase will then
        // refuse it.
        if (!offer) continue;
        product.localizedPrice = offer->price;
        products_.push_back(std::move(product));
    }
    if (IsDown())
        return RaiseLater(events_.OnProductsFetchFailed, "the store is closed",
                          static_cast<int>(requestedProducts.size()));
    RaiseLater(events_.OnProductsFetched, products_);
}

// ── orders ──

void LocalStore::FetchPurchases() {
    if (IsDown()) return RaiseLater(events_.OnPurchasesFetchFailed, "the store is closed", "");
    StorePurchases purchases;
    for (const Order& order : orders_) {
        // Whatever is neither pending nor confirmed is listed as deferred.
        auto& list = order.state == StoreOrderState::Pending     ? purchases.pending
                     : order.state == StoreOrderState::Confirmed ? purchases.confirmed
                                                                 : purchases.deferred;
        list.push_back(ToStoreOrder(order));
    }
    RaiseLater(events_.OnPurchasesFetched, purchases);
    // Pending orders are thus reported twice, in the list and each with an event of its own.
    DeliverPaidOrders();
}

void LocalStore::Purchase(const std::string& productId) {
    const auto product = std::ranges::find(products_, productId, &StoreProduct::id);
    const auto offer = FindProductOffer(productId);
    // The product must have come through FetchProducts before; a purchase without that is refused.
    if (IsDown() || product == products_.end() || !offer) return RejectPurchase(productId, "not to be had");
    // Takes copies of product and offer, because `products_` may be rebuilt before the answer
    // comes.
    CallLater([this, product = *product, offer] {
        const auto onAnswer = [this, product](bool accepts) {
            accepts ? Sell(product) : RejectPurchase(product.id, "not now");
        };
        const auto& askToBuy = TheLocalServiceWindows().AskToBuy;
        // Without a window to ask the player, the purchase counts as accepted.
        askToBuy ? askToBuy(*offer, onAnswer) : onAnswer(true);
    });
}

void LocalStore::Sell(const StoreProduct& product) {
    // The state is not looked at, so a permanent product whose payment is still deferred or
    // unconfirmed counts as owned too.
    const bool isOwned = std::ranges::any_of(orders_, [&](const Order& order) {
        return order.productId == product.id && order.kind == ProductKind::NonConsumable;
    });
    if (isOwned) {  // a permanent product can't be bought twice: report the existing order again
        RejectPurchase(product.id, "owned already");
        return FetchPurchases();
    }
    // Reading the switch also resets it, so it defers a single payment. This comes after the check
    // for owned products, so a refused purchase doesn't use it up.
    const bool isDeferred = std::exchange(TheLocalServiceBehavior().storeDefersNextPayment, false);
    orders_.push_back({CodecUtils::NewGuid(), product.id, product.kind,
                       isDeferred ? StoreOrderState::Deferred : StoreOrderState::Pending, TimeUtils::Now()});
    if (!SaveOrders()) {
        // Takes back the order that could not be saved, so that it is never delivered.
        orders_.pop_back();
        return RejectPurchase(product.id, "no room for the order");
    }
    RaiseLater(isDeferred ? events_.OnPurchaseDeferred : events_.OnPurchasePending, ToStoreOrder(orders_.back()));
}

void LocalStore::RejectPurchase(const std::string& productId, const std::string& reason) {
    // The failed order has no id, as nothing was recorded for it.
    RaiseLater(events_.OnPurchaseFailed, StoreOrder{.state = StoreOrderState::Failed,
                                                    .cart = {{productId, ProductKind::Unknown}},
                                                    .failureReason = reason});
}

// If this cannot be saved, the order stays open and is delivered again. The game recognises it and grants nothing
// twice.
void LocalStore::ConfirmPurchase(const StoreOrder& order) {
    const auto savedOrder = std::ranges::find(orders_, order.id, &Order::id);
    // Only pending orders can be confirmed; a second confirmation of the same order does nothing
    // and raises no event.
    if (IsDown() || savedOrder == orders_.end() || savedOrder->state != StoreOrderState::Pending) return;
    savedOrder->state = StoreOrderState::Confirmed;
    if (!SaveOrders()) {
        savedOrder->state = StoreOrderState::Pending;
        return;
    }
    RaiseLater(events_.OnPurchaseConfirmed, ToStoreOrder(*savedOrder));
}

void LocalStore::RestoreTransactions(std::function<void(bool restored, const std::string& error)> onRestored) {
    const bool isRestored = !IsDown();
    if (isRestored) FetchPurchases();
    // The answer tells only that the store is open; the purchases themselves arrive through the
    // events of FetchPurchases.
    CallLater(
        [then = std::move(onRestored), isRestored] { then(isRestored, isRestored ? "" : "the store is closed"); });
}

void LocalStore::DeliverPaidOrders() {
    if (IsDown()) return;
    // The switch turns all deferred orders into paid ones at once. If that can't be saved, the
    // copy puts them back, so the loop below doesn't deliver them as paid.
    if (std::exchange(TheLocalServiceBehavior().storeDeliversDeferred, false)) {
        const std::vector<Order> previousOrders = orders_;
        for (Order& order : orders_) {
            if (order.state == StoreOrderState::Deferred) order.state = StoreOrderState::Pending;
        }
        if (!SaveOrders()) orders_ = previousOrders;
    }
    for (const Order& order : orders_) {
        if (order.state == StoreOrderState::Pending) RaiseLater(events_.OnPurchasePending, ToStoreOrder(order));
    }
}

// Each run sets up the next one, also while the store is down, when DeliverPaidOrders returns at
// once; deliveries therefore resume by themselves. The callback holds a plain `this`, so the store
// has to outlive the timer.
void LocalStore::ScheduleDelivery() {
    Later::After(
        kDeliveryIntervalSeconds,
        [this] {
            DeliverPaidOrders();
            ScheduleDelivery();
        },
        true);
}
