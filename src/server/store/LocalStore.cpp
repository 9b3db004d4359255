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
constexpr const char* kFile = "Store";
constexpr float kDeliveryIntervalSeconds = 60;

bool IsDown() { return TheLocalServiceBehavior().store == ServiceMood::down; }

// Calls back in a later frame, never within the call that it answers.
void Answer(std::function<void()> answer) {
    const LocalServiceBehavior& answers = TheLocalServiceBehavior();
    if (answers.store != ServiceMood::slow) return Later::NextFrame(std::move(answer));
    Later::After(static_cast<float>(answers.storeDelaySeconds), std::move(answer), true);
}

template <class... Args>
void Send(const std::function<void(Args...)>& event, std::type_identity_t<std::decay_t<Args>>... args) {
    if (!event) return;
    Answer([=, twice = TheLocalServiceBehavior().storeRepeatsEvents] {
        event(args...);
        if (twice) event(args...);
    });
}

template <class Row>
bool FindOffer(const std::string& productId, StoreOffer& offer) {
    for (const Row& row : ConfTable<Row>().GetList()) {
        if (row.GooglePlayId != productId) continue;
        offer = {row.Name.Text(), row.Icon, row.Price};
        return true;
    }
    return false;
}

json ReadFile() {
    static const json& sample =
        *new json{{"receiptKey", ""},
                  {"orders", json::array({{{"id", ""}, {"product", ""}, {"kind", 0}, {"state", 0}, {"time", 0}}})}};
    return ServiceFile::Read(kFile, sample);
}

std::optional<StoreOffer> OfferOf(const std::string& productId) {
    StoreOffer offer;
    const bool found = FindOffer<ConfShop>(productId, offer) || FindOffer<ConfTriggerShop>(productId, offer) ||
                       FindOffer<ConfPvpShop>(productId, offer);
    return found ? std::optional(offer) : std::nullopt;
}
}  // namespace

// ── the file ──

std::string LocalStore::ReceiptKey() {
    if (!TheSettings().receiptKey.empty()) return TheSettings().receiptKey;
    const std::string kept = ReadFile().value("receiptKey", "");
    static const std::string& fresh = *new std::string(CodecUtils::NewGuid());  // is saved with the first order
    return kept.empty() ? fresh : kept;
}

void LocalStore::Read() {
    const json file = ReadFile();
    receiptKey_ = ReceiptKey();
    orders_.clear();
    for (const json& order : file.value("orders", json::array())) {
        orders_.push_back({order.value("id", ""), order.value("product", ""), ProductKind{order.value("kind", 0)},
                           StoreOrderState{order.value("state", 0)}, order.value("time", std::int64_t{0})});
    }
}

bool LocalStore::Write() const {
    json orders = json::array();
    for (const Order& order : orders_) {
        orders.push_back({{"id", order.id},
                          {"product", order.productId},
                          {"kind", static_cast<int>(order.kind)},
                          {"state", static_cast<int>(order.state)},
                          {"time", order.time}});
    }
    return ServiceFile::Write(kFile, {{"receiptKey", receiptKey_}, {"orders", orders}});
}

StoreOrder LocalStore::ToStoreOrder(const Order& order) const {
    const std::string text = order.id + "/" + order.productId + "/" + std::to_string(order.time);
    return {.id = order.id,
            .state = order.state,
            .cart = {{order.productId, order.kind}},
            .receipt = text + "/" + CodecUtils::Hex(CodecUtils::HmacSha256(receiptKey_, text))};
}

// ── products ──

void LocalStore::Connect(std::function<void(bool connected, const std::string& fault)> then) {
    const bool connects = !IsDown();
    if (connects && !std::exchange(open_, true)) {
        Read();
        DeliverEachMinute();
    }
    Answer([then = std::move(then), connects] { then(connects, connects ? "" : "the store is closed"); });
}

void LocalStore::FetchProducts(const std::vector<StoreProduct>& wanted) {
    products_.clear();
    for (StoreProduct product : wanted) {
        const auto offer = OfferOf(product.id);
        if (!offer) continue;
        product.localizedPrice = offer->price;
        products_.push_back(std::move(product));
    }
    if (IsDown()) return Send(events_.OnProductsFetchFailed, "the store is closed", static_cast<int>(wanted.size()));
    Send(events_.OnProductsFetched, products_);
}

// ── orders ──

void LocalStore::FetchPurchases() {
    if (IsDown()) return Send(events_.OnPurchasesFetchFailed, "the store is closed", "");
    StorePurchases purchases;
    for (const Order& order : orders_) {
        auto& list = order.state == StoreOrderState::Pending     ? purchases.pending
                     : order.state == StoreOrderState::Confirmed ? purchases.confirmed
                                                                 : purchases.deferred;
        list.push_back(ToStoreOrder(order));
    }
    Send(events_.OnPurchasesFetched, purchases);
    Deliver();
}

void LocalStore::Purchase(const std::string& productId) {
    const auto product = std::ranges::find(products_, productId, &StoreProduct::id);
    const auto offer = OfferOf(productId);
    if (IsDown() || product == products_.end() || !offer) return Refuse(productId, "not to be had");
    Answer([this, product = *product, offer] {
        const auto answer = [this, product](bool buys) { buys ? Sell(product) : Refuse(product.id, "not now"); };
        const auto& ask = TheLocalServiceWindows().AskToBuy;
        ask ? ask(*offer, answer) : answer(true);
    });
}

void LocalStore::Sell(const StoreProduct& product) {
    const bool owned = std::ranges::any_of(orders_, [&](const Order& order) {
        return order.productId == product.id && order.kind == ProductKind::NonConsumable;
    });
    if (owned) {  // a permanent product can't be bought twice: report the existing order again
        Refuse(product.id, "owned already");
        return FetchPurchases();
    }
    const bool later = std::exchange(TheLocalServiceBehavior().storeDefersNextPayment, false);
    orders_.push_back({CodecUtils::NewGuid(), product.id, product.kind,
                       later ? StoreOrderState::Deferred : StoreOrderState::Pending, TimeUtils::Now()});
    if (!Write()) {
        orders_.pop_back();
        return Refuse(product.id, "no room for the order");
    }
    Send(later ? events_.OnPurchaseDeferred : events_.OnPurchasePending, ToStoreOrder(orders_.back()));
}

void LocalStore::Refuse(const std::string& productId, const std::string& reason) {
    Send(events_.OnPurchaseFailed,
         StoreOrder{
             .state = StoreOrderState::Failed, .cart = {{productId, ProductKind::Unknown}}, .failureReason = reason});
}

// If this cannot be saved, the order stays open and is delivered again. The game recognises it and grants nothing
// twice.
void LocalStore::ConfirmPurchase(const StoreOrder& order) {
    const auto open = std::ranges::find(orders_, order.id, &Order::id);
    if (IsDown() || open == orders_.end() || open->state != StoreOrderState::Pending) return;
    open->state = StoreOrderState::Confirmed;
    if (!Write()) {
        open->state = StoreOrderState::Pending;
        return;
    }
    Send(events_.OnPurchaseConfirmed, ToStoreOrder(*open));
}

void LocalStore::RestoreTransactions(std::function<void(bool restored, const std::string& fault)> then) {
    const bool restores = !IsDown();
    if (restores) FetchPurchases();
    Answer([then = std::move(then), restores] { then(restores, restores ? "" : "the store is closed"); });
}

void LocalStore::Deliver() {
    if (IsDown()) return;
    if (std::exchange(TheLocalServiceBehavior().storeDeliversDeferred, false)) {
        const std::vector<Order> before = orders_;
        for (Order& order : orders_) {
            if (order.state == StoreOrderState::Deferred) order.state = StoreOrderState::Pending;
        }
        if (!Write()) orders_ = before;
    }
    for (const Order& order : orders_) {
        if (order.state == StoreOrderState::Pending) Send(events_.OnPurchasePending, ToStoreOrder(order));
    }
}

void LocalStore::DeliverEachMinute() {
    Later::After(
        kDeliveryIntervalSeconds,
        [this] {
            Deliver();
            DeliverEachMinute();
        },
        true);
}
