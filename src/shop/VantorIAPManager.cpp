/*
 * Connects to the store, keeps its prices and passes orders on to OnPurchaseProcess.
 * InitPurchaseAsync subscribes, connects and asks for the products. Their arrival in
 * OnProductsFetched fills the prices, marks the store as ready and asks for earlier purchases.
 * Paid orders wait until the career is idle, and are confirmed only after their goods are granted.
 * All functions share `state`, and failures on the way to readiness go through
 * HandleInitializationFailed, so that a later InitPurchaseAsync can try again.
 */
#include "shop/VantorIAPManager.h"

#include <algorithm>
#include <map>

#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "core/Text.h"
#include "facade/CareerStep.h"

namespace {
using Events = ActionManager::Purchase;

struct StoreState {
    IStoreController* storeController = nullptr;  // the store to whose events we have subscribed
    // True from the start of InitPurchaseAsync until the products arrive or a step fails. It and
    // the next flag are never true together.
    bool isInitializing = false;
    bool isPurchaseInitializedSuccess = false;
    std::map<std::string, std::string> priceStrDic;  // prices by product id
};
StoreState state;

// Clearing both flags is what lets InitPurchaseAsync run again. A lost connection ends here too,
// even long after a successful start. The prices already known are kept.
void HandleInitializationFailed(bool isRetryable, const std::string& message) {
    state.isInitializing = state.isPurchaseInitializedSuccess = false;
    GolfDebug::LogError("VantorIAPManager , initialization failed , ", message);
    Events::OnSdkInitFail.Raise(isRetryable);
}

// Rebuilds the prices from nothing, so products that the store no longer lists lose theirs. If an
// id occurs twice, emplace keeps the first price.
void ProcessPriceStr() {
    state.priceStrDic.clear();
    for (const StoreProduct& product : state.storeController->GetProducts()) {
        if (IsBlank(product.id)) {
            GolfDebug::LogError("VantorIAPManager , ProcessPriceStr , a product without an id");
        } else {
            state.priceStrDic.emplace(product.id, product.localizedPrice);
        }
    }
}

void OnProductsFetched(const std::vector<StoreProduct>& products) {
    GolfDebug::Log("VantorIAPManager , OnProductsFetched , isPurchaseInitializedSuccess = true , productList.Count = ",
                   products.size());
    // The flags change before the event below, so its listeners already find the store ready.
    state.isInitializing = false;
    state.isPurchaseInitializedSuccess = true;
    // The prices come first, because listeners of OnSdkInitSuccess may ask for them. An exception
    // in any of these steps, a listener's included, counts as a failed start.
    const bool handled = RunAndLogErrors("VantorIAPManager , OnProductsFetched", [] {
        ProcessPriceStr();
        state.storeController->FetchPurchases();
        Events::OnSdkInitSuccess.Raise();
    });
    if (!handled) HandleInitializationFailed(true, "OnProductsFetched exception");
}

// Grants permanent purchases again at each start, so that players get them back after losing their saves.
void OnPurchasesFetched(const StorePurchases& purchases) {
    GolfDebug::Log("VantorIAPManager , OnPurchasesFetched , pending = ", purchases.pending.size(),
                   " , confirmed = ", purchases.confirmed.size(), " , deferred = ", purchases.deferred.size());
    // Pending orders are only counted in the log here. Confirmed orders with at least one
    // NonConsumable item are processed again as a whole.
    for (const StoreOrder& order : purchases.confirmed) {
        const bool isPermanent = std::ranges::any_of(
            order.cart, [](const StoreCartItem& item) { return item.kind == ProductKind::NonConsumable; });
        // The order is copied, since the lambda can run after `purchases` is gone. The result is
        // ignored: these orders are already confirmed, so there is nothing to keep open.
        if (isPermanent) CareerStep::RunWhenIdle([order] { VantorIAPManager::OnPurchaseProcess()(order); });
    }
}

// Waits until the career is idle: goods must not be added to records that the career thread is writing.
void OnPurchasePending(const StoreOrder& order) {
    GolfDebug::Log("VantorIAPManager , ProcessPurchase");
    CareerStep::RunWhenIdle([order] {
        // Starts as true so that an exception while granting leaves the order unconfirmed.
        // Confirming it then would close a paid order whose goods were not granted.
        bool staysOpen = true;
        RunAndLogErrors("VantorIAPManager , ProcessPurchase",
                        [&] { staysOpen = VantorIAPManager::OnPurchaseProcess()(order); });
        if (!staysOpen) VantorIAPManager::ConfirmPendingPurchase(order);
    });
}

// Compares pointers, so a second attempt with the same store adds no second set of handlers, which
// would process each order twice. A new store set by SetAppStore is subscribed to at the next
// InitPurchaseAsync.
void SubscribeStoreEventsOnce() {
    if (state.storeController == TheAppStore()) return;
    state.storeController = TheAppStore();
    if (!state.storeController) return;
    state.storeController->Subscribe({
        .OnProductsFetched = &OnProductsFetched,
        .OnProductsFetchFailed =
            [](const std::string& reason, int failed) {
                // Not retryable, unlike the exceptions in InitPurchaseAsync: listeners of
                // OnSdkInitFail get false.
                HandleInitializationFailed(false, "ProductFetchFailed , FailureReason: " + reason +
                                                      " , FailedFetchProducts.Count: " + std::to_string(failed));
            },
        .OnPurchasesFetched = &OnPurchasesFetched,
        .OnPurchasesFetchFailed =
            [](const std::string& reason, const std::string& message) {
                GolfDebug::LogWarning("VantorIAPManager , OnPurchasesFetchFailed , FailureReason : ", reason,
                                      " , Message : ", message);
            },
        .OnStoreDisconnected =
            [](const std::string& message, bool isRetryable) {
                HandleInitializationFailed(isRetryable, "OnStoreDisconnected , Message: " + message);
            },
        .OnPurchasePending = &OnPurchasePending,
        .OnPurchaseFailed =
            [](const StoreOrder& order) {
                GolfDebug::Log("VantorIAPManager , OnPurchaseFailed , failedOrder.FailureReason = ",
                               order.failureReason, " , failedOrder.Details = ", order.details);
                Events::OnPurchaseFail.Raise();
            },
        .OnPurchaseConfirmed =
            [](const StoreOrder& order) { GolfDebug::Log("VantorIAPManager , OnPurchaseConfirmed , ", order.id); },
        .OnPurchaseDeferred =
            [](const StoreOrder& order) { GolfDebug::Log("VantorIAPManager , OnPurchaseDeferred , ", order.id); },
        .OnCheckEntitlement =
            [](const std::string& productId) { GolfDebug::Log("VantorIAPManager , OnCheckEntitlement , ", productId); },
    });
}
}  // namespace

std::function<bool(const StoreOrder& order)>& VantorIAPManager::OnPurchaseProcess() {
    static auto& callback = *new std::function<bool(const StoreOrder& order)>;
    return callback;
}

// Forgets the store, the flags and the prices together, so it belongs before the first
// InitPurchaseAsync.
void VantorIAPManager::InitVantorServices() {
    GolfDebug::Log("VantorIAPManager , InitVantorServices");
    state = StoreState();
}

void VantorIAPManager::InitPurchaseAsync(const std::vector<StoreProduct>& products) {
    if (state.isInitializing || state.isPurchaseInitializedSuccess) return;
    SubscribeStoreEventsOnce();
    // No flag is set yet, so a call after SetAppStore can still connect. No event is raised
    // either.
    if (!state.storeController) return GolfDebug::Log("VantorIAPManager , InitPurchase , there is no store");
    GolfDebug::Log("VantorIAPManager , OnInitialized , InitPurchase");
    // Set before Connect, whose reply may come at once or much later. Until then further calls
    // return at the top.
    state.isInitializing = true;
    Events::OnSdkInitStart.Raise();

    const auto handleError = [](const std::string& error) {
        HandleInitializationFailed(true, "Connect or FetchProducts exception: " + error);
    };
    // Holds copies of the products and of handleError, because the reply can come after this
    // function has returned. Success is not reported here: that is left to OnProductsFetched.
    const auto fetchProducts = [products, handleError](bool connected, const std::string& error) {
        if (!connected) return handleError(error);
        if (products.empty()) return handleError("No valid IAP products configured.");
        if (!RunAndLogErrors("VantorIAPManager , FetchProducts",
                             [&] { state.storeController->FetchProducts(products); }))
            handleError("FetchProducts");
    };
    if (!RunAndLogErrors("VantorIAPManager , Connect", [&] { state.storeController->Connect(fetchProducts); }))
        handleError("Connect");
}

bool VantorIAPManager::IsPurchaseInitializedSuccess() { return state.isPurchaseInitializedSuccess; }

void VantorIAPManager::Purchase(const std::string& productId) {
    GolfDebug::Log("VantorIAPManager , Purchase , productId = ", productId);
    // Raised before the checks, so that a failure found here also follows a start.
    Events::OnPurchaseStart.Raise();
    if (!state.storeController) {
        GolfDebug::LogWarning("VantorIAPManager , Purchase , storeController == null");
        return Events::OnPurchaseFail.Raise();
    }
    // Only a warning: the store still gets the request and decides for itself.
    if (!state.isPurchaseInitializedSuccess)
        GolfDebug::LogWarning("VantorIAPManager , Purchase , isPurchaseInitializedSuccess == false");
    if (!RunAndLogErrors("VantorIAPManager , Purchase", [&] { state.storeController->Purchase(productId); }))
        Events::OnPurchaseFail.Raise();
}

void VantorIAPManager::Restore() {
    GolfDebug::Log("VantorIAPManager , Restore");
    Events::OnRestoreStart.Raise();
    // Serves as the store's reply and also handles a missing store or an exception, so these end
    // in OnRestoreFail too.
    const auto onRestored = [](bool restored, const std::string& error) {
        if (restored) return Events::OnRestoreSuccess.Raise();
        GolfDebug::LogWarning("VantorIAPManager , Restore , fail , error = ", error);
        Events::OnRestoreFail.Raise();
    };
    if (!state.storeController) return onRestored(false, "there is no store");
    if (!RunAndLogErrors("VantorIAPManager , Restore", [&] { state.storeController->RestoreTransactions(onRestored); }))
        onRestored(false, "RestoreTransactions");
}

std::string VantorIAPManager::GetPriceStr(const std::string& productId) {
    const auto price = state.priceStrDic.find(productId);
    return price == state.priceStrDic.end() ? std::string() : price->second;
}

// Call it only when all goods of the order are granted. Without a store it does nothing.
void VantorIAPManager::ConfirmPendingPurchase(const StoreOrder& order) {
    if (state.storeController) state.storeController->ConfirmPurchase(order);
}
