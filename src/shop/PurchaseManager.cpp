/*
 * Offers the products of the config tables in the store and turns paid orders into goods. Start
 * sets the callbacks and has to come first; InitPurchase then lists the products and starts the
 * store, whose orders arrive in OnPurchaseProcess. Career goods are granted there, while league
 * products wait in a queue that has one check at a time under way with the server. Each item of an
 * order has a grant key, so an order that the store repeats isn't granted twice. All of this
 * shares one PurchaseState, which Start replaces.
 */
#include "shop/PurchaseManager.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <map>
#include <memory>

#include "core/ActionManager.h"
#include "core/AppCallbacks.h"
#include "core/GolfDebug.h"
#include "core/Text.h"
#include "core/i18nManager.h"
#include "data/conf/ConfigManger.h"
#include "data/save/DataManager.h"
#include "engine/base/Clock.h"
#include "engine/scene/Coroutine.h"
#include "facade/CareerStep.h"
#include "services/ReportLogManager.h"
#include "shop/PurchaseGoods.h"
#include "shop/VantorIAPManager.h"

namespace {
constexpr double InitialInitRetryDelaySeconds = 5;
constexpr double RetryDelayChunkSeconds = 86400;
// Seconds after which a reply of the league's server counts as lost. By then the heartbeat has noticed a broken
// connection. Any earlier, a late reply could be taken for that to the next order.
constexpr double kCheckReplyTimeoutSeconds = 60;

// A league product that waits for the server's check.
struct WaitingCheck {
    WaitCheckProduct product;
    StoreOrder order;
    // The order's id and the position in its cart, such as "A7/0" for the first item of order A7.
    std::string grantKey;
};

struct PurchaseState {
    PurchaseCallbacks callbacks;
    std::vector<PurchaseData> purchaseDataList;          // in the order of the tables
    // Built together with purchaseDataList and valid only for it: InitPurchase clears and refills
    // both.
    std::map<std::string, std::size_t> purchaseDataDic;  // indices into purchaseDataList, by googlePlayId
    // True from the call of InitPurchase until the store's start fails. It blocks a second start
    // meanwhile.
    bool isInitPurchaseOnce = false;
    // Keeps several failures from starting several chains of timers.
    bool isInitRetryScheduled = false;
    int initRetryCount = 0;
    std::deque<WaitingCheck> waitCheckProductQueue;  // while `isProcessWait` is true, the first one is being checked
    bool isProcessWait = false;
    int checkNumber = 0;  // number of the current check: replies to earlier ones are ignored
    double checkStartTime = 0;
    ScopedListeners listeners;
};

// The holder is never destroyed, so the state can be reached until the program ends. It is null
// only for the moment in Start between the old state and the new one.
std::unique_ptr<PurchaseState>& PurchaseStatePointer() {
    static auto& holder = *new std::unique_ptr<PurchaseState>(std::make_unique<PurchaseState>());
    return holder;
}
PurchaseState& ThePurchaseState() { return *PurchaseStatePointer(); }

// ── products ──

template <class Row>
void AddProducts() {
    for (const Row& row : ConfTable<Row>().GetList()) ThePurchaseState().purchaseDataList.emplace_back(row);
}

// Returns null for an unknown product, and for all of them before the first InitPurchase. The
// pointer leads into purchaseDataList, so it must not be kept beyond the next InitPurchase.
const PurchaseData* FindProduct(PurchaseConfigEnum table, int id) {
    const auto& list = ThePurchaseState().purchaseDataList;
    const auto found = std::ranges::find_if(list, [&](const PurchaseData& product) {
        return product.purchaseConfigEnum == table && product.purchaseConfigId == id;
    });
    return found == list.end() ? nullptr : &*found;
}

// ── the store's start ──

void DelayInitRetry(double seconds) {
    // Waits in pieces of at most a day and looks before each piece whether the store has started
    // meanwhile. A delay of 163,840 s is split into 86,400 and 77,440; the call after that has 0
    // left and starts the store again.
    if (VantorIAPManager::IsPurchaseInitializedSuccess()) {
        ThePurchaseState().isInitRetryScheduled = false;
    } else if (seconds > 0) {
        const double chunk = std::min(seconds, RetryDelayChunkSeconds);
        Later::After(static_cast<float>(chunk), [left = seconds - chunk] { DelayInitRetry(left); }, true);
    } else {
        ThePurchaseState().isInitRetryScheduled = false;
        GolfDebug::Log("PurchaseManager , RetryInitPurchaseAsync , retry InitPurchase");
        PurchaseManager::InitPurchase();
    }
}

void OnSdkInitFail(bool isRetryable) {
    PurchaseState& state = ThePurchaseState();
    // Reset even when there will be no retry, so that a later call of InitPurchase can try again.
    state.isInitPurchaseOnce = false;
    GolfDebug::LogWarning("PurchaseManager , OnSdkInitFail , isRetryable = ", isRetryable);
    if (!isRetryable || state.isInitRetryScheduled) return;
    state.isInitRetryScheduled = true;
    // Doubles with each failure: 5 s, 10 s, 20 s and so on, as the counter is raised after its
    // use. OnSdkInitSuccess sets it back to 0.
    const double delay = std::ldexp(InitialInitRetryDelaySeconds, state.initRetryCount++);
    GolfDebug::LogWarning("PurchaseManager , RetryInitPurchaseAsync , retryCount = ", state.initRetryCount,
                          " , retry after ", delay);
    DelayInitRetry(delay);
}

// ── the league's check ──

void HandleCheckReply(const WaitingCheck& check, int code, const std::function<void()>& showRewards) {
    GolfDebug::Log("PurchaseManager , ProcessWaitCheckProduct , After LG.Network.SendCheckGift , checkGiftResp.code = ",
                   code, " , debugName = ", check.product.productId);
    // Nothing is known about the order yet, so it is neither marked nor confirmed and stays open
    // in the store.
    if (code == PurchaseManager::kCheckGiftTimeOut) return;
    if (check.product.pendingOrder) {
        // Any other code settles the item, even a refusal. The empty function adds nothing to the
        // save records: only the key is recorded, and OnPurchaseProcess skips the item from then
        // on.
        if (!GrantOnce(check.grantKey, [] {})) return;
        // Goes through the cart again for the items after this one. When none of them keeps the
        // order open, the order is confirmed.
        if (!PurchaseManager::OnPurchaseProcess(check.order)) VantorIAPManager::ConfirmPendingPurchase(check.order);
    }
    // A refused item has been settled above, but it is neither reported as paid nor shown to the
    // player.
    if (code != 0) return;
    ReportLogManager::LogPaySuccess(check.product, PurchaseManager::GetPriceStr(*check.product.purchaseData));
    if (showRewards) showRewards();
}

void ProcessNextWaitCheckProduct() {
    PurchaseState& state = ThePurchaseState();
    // Sends one check and leaves. The loop runs again only if sending failed, to try the next
    // product.
    while (!state.isProcessWait && !state.waitCheckProductQueue.empty()) {
        state.isProcessWait = true;
        state.checkStartTime = Clock::UnscaledTime();
        // Each check gets a new number. If check 4 is given up and check 5 is sent, a late reply
        // to 4 no longer matches and can't settle the wrong order.
        const auto reply = [number = ++state.checkNumber](int code, const std::function<void()>& showRewards) {
            PurchaseState& state = ThePurchaseState();
            if (number != state.checkNumber || !state.isProcessWait) return;  // the reply came late or was repeated
            // The check is taken out of the queue before its result is handled, so the next one
            // can be sent while this result waits for the career to be idle.
            WaitingCheck check = std::move(state.waitCheckProductQueue.front());
            state.waitCheckProductQueue.pop_front();
            state.isProcessWait = false;
            CareerStep::RunWhenIdle([check = std::move(check), code, showRewards] {
                RunAndLogErrors("PurchaseManager , ProcessWaitCheckProduct",
                                [&] { HandleCheckReply(check, code, showRewards); });
            });
            ProcessNextWaitCheckProduct();
        };
        const WaitCheckProduct& product = state.waitCheckProductQueue.front().product;
        GolfDebug::Log("PurchaseManager , ProcessWaitCheckProduct , Before NetApi.CheckGift , debugName = ",
                       product.productId);
        if (RunAndLogErrors("PurchaseManager , SendCheckGift", [&] { state.callbacks.CheckGift(product, reply); }))
            return;
        state.waitCheckProductQueue.pop_front();  // its order stays open, so the store will send it again
        state.isProcessWait = false;
    }
}

// Goes on after a check whose reply was lost. That order is checked again after all others.
void SkipLostCheck() {
    PurchaseState& state = ThePurchaseState();
    auto& queue = state.waitCheckProductQueue;
    // With A, B, C in the queue and the reply to A lost, the order becomes B, C, A.
    // `isProcessWait` guarantees that there is a first element to move. A single product stays in
    // its place and is sent again under a new number.
    if (std::exchange(state.isProcessWait, false)) std::ranges::rotate(queue, queue.begin() + 1);
    ProcessNextWaitCheckProduct();
}

// No timer calls this. InitPurchase and Restore do, so a lost check is given up at the next such
// call after 60 s. When nothing is being checked or waiting, the call has no effect.
void SkipOverdueCheck() {
    if (Clock::UnscaledTime() - ThePurchaseState().checkStartTime >= kCheckReplyTimeoutSeconds) SkipLostCheck();
}

void AddWaitCheckProduct(WaitingCheck check) {
    PurchaseState& state = ThePurchaseState();
    // The store repeats an order until it is confirmed, so the same item may arrive while it is
    // still waiting here.
    const bool isAlreadyWaiting = std::ranges::any_of(
        state.waitCheckProductQueue, [&](const WaitingCheck& other) { return other.grantKey == check.grantKey; });
    if (isAlreadyWaiting || !state.callbacks.CheckGift) return;
    state.waitCheckProductQueue.push_back(std::move(check));
    ProcessNextWaitCheckProduct();
}

// ── the career's goods ──

// Returns false when the order has to stay open.
bool GrantCareerProduct(const WaitCheckProduct& product, const std::string& grantKey) {
    const std::optional<PurchaseGoods> goods = PurchaseGoods::Of(*product.purchaseData);
    // Without goods, or when the grant fails, the order stays open and nothing is shown or
    // reported.
    if (!goods || !GrantOnce(grantKey, goods->add)) return false;
    // The goods are already granted, so an error in a pop-up is only logged and must not keep the
    // order open.
    RunAndLogErrors("PurchaseManager , show", goods->show);
    ReportLogManager::LogPaySuccess(product, PurchaseManager::GetPriceStr(*product.purchaseData));
    return true;
}
}  // namespace

// Begins with an empty state: waiting checks and the product list are dropped, so InitPurchase has
// to be called afterwards.
void PurchaseManager::Start(PurchaseCallbacks callbacks) {
    using Events = ActionManager::Purchase;
    PurchaseStatePointer() = nullptr;  // destroys the old object first, which detaches its listeners
    PurchaseStatePointer() = std::make_unique<PurchaseState>();
    PurchaseState& state = ThePurchaseState();
    state.callbacks = std::move(callbacks);
    const auto showTip = [](const char* key) { return [key] { TheAppCallbacks().ShowTip(i18nManager::i18n(key)); }; };
    VantorIAPManager::OnPurchaseProcess() = &PurchaseManager::OnPurchaseProcess;
    state.listeners.Add(Events::OnRestoreStart, showTip("cs_restore_start"));
    state.listeners.Add(Events::OnRestoreFail, showTip("cs_restore_fail"));
    state.listeners.Add(Events::OnRestoreSuccess, showTip("cs_restore_success"));
    state.listeners.Add(Events::OnSdkInitSuccess, [] { ThePurchaseState().initRetryCount = 0; });
    state.listeners.Add(Events::OnSdkInitFail, &OnSdkInitFail);
}

void PurchaseManager::InitPurchase() {
    PurchaseState& state = ThePurchaseState();
    // Comes before the early return, so that a repeated call can still free a queue that is stuck.
    SkipOverdueCheck();
    if (std::exchange(state.isInitPurchaseOnce, true)) return;
    GolfDebug::Log("PurchaseManager , InitPurchase");
    state.purchaseDataList.clear();
    state.purchaseDataDic.clear();
    AddProducts<ConfShop>();
    AddProducts<ConfTriggerShop>();
    AddProducts<ConfPvpShop>();

    std::vector<StoreProduct> products;
    for (std::size_t i = 0; i < state.purchaseDataList.size(); ++i) {
        const PurchaseData& product = state.purchaseDataList[i];
        // The store can't sell a product without an id, but its row stays in the list, so
        // FindProduct still finds it.
        if (IsBlank(product.googlePlayId)) continue;
        products.push_back({product.googlePlayId, static_cast<ProductKind>(product.productType), {}});
        // `emplace` keeps the first entry. When two rows share an id, an order for it gets the
        // goods of the earlier row.
        if (!state.purchaseDataDic.emplace(product.googlePlayId, i).second) {
            GolfDebug::LogWarning("PurchaseManager , InitPurchase , productId must unique , productId = ",
                                  product.googlePlayId, " , purchaseConfigEnum = ", product.purchaseConfigEnum,
                                  " , purchaseConfigId = ", product.purchaseConfigId);
        }
    }
    VantorIAPManager::InitPurchaseAsync(products);
}

bool PurchaseManager::IsPurchaseInitializedSuccess() { return VantorIAPManager::IsPurchaseInitializedSuccess(); }

void PurchaseManager::Purchase(PurchaseConfigEnum purchaseConfigEnum, int purchaseConfigId) {
    const PurchaseData* const product = FindProduct(purchaseConfigEnum, purchaseConfigId);
    if (!product) {
        return GolfDebug::LogError("PurchaseManager , Purchase , purchaseConfigEnum = ", purchaseConfigEnum,
                                   " , purchaseConfigId = ", purchaseConfigId);
    }
    GolfDebug::Log("PurchaseManager , Purchase , purchaseConfigEnum = ", purchaseConfigEnum,
                   " , purchaseConfigId = ", purchaseConfigId);
    ReportLogManager::LogPayTrig(product->googlePlayId, product->productType, GetPriceStr(*product));
    VantorIAPManager::Purchase(product->googlePlayId);
}

void PurchaseManager::Restore() {
    GolfDebug::Log("PurchaseManager , Restore");
    SkipOverdueCheck();
    VantorIAPManager::Restore();
}

std::string PurchaseManager::GetPriceStr(PurchaseConfigEnum purchaseConfigEnum, int purchaseConfigId) {
    const PurchaseData* const product = FindProduct(purchaseConfigEnum, purchaseConfigId);
    return product ? GetPriceStr(*product) : std::string();
}

// The store's localized price comes first. The one from the table is used while the store has
// none.
std::string PurchaseManager::GetPriceStr(const PurchaseData& product) {
    const std::string price = VantorIAPManager::GetPriceStr(product.googlePlayId);
    return IsBlank(price) ? product.price : price;
}

// Returns the first matching row in the order of the table, or null if there is none.
const ConfShop* PurchaseManager::BattlePassShopConfig() {
    const auto& rows = ConfTable<ConfShop>().GetList();
    const auto row = std::ranges::find_if(rows, [](const ConfShop& row) {
        return row.Type == 1 && row.PurchaseType == static_cast<int>(PurchaseType::BuyBattlePass);
    });
    return row == rows.end() ? nullptr : &*row;
}

// Returns true if the order has to stay open. The store calls it for each order, and
// HandleCheckReply calls it again after a check. In a cart of a career item, a league item and
// another career item, the first call grants item 0, queues item 1 and returns true. After the
// reply the second call skips 0 and 1, grants 2 and returns false, so the order can be confirmed.
bool PurchaseManager::OnPurchaseProcess(const StoreOrder& order) {
    GolfDebug::Log("PurchaseManager , OnPurchaseProcess , order = ", order.id);
    const PurchaseState& state = ThePurchaseState();
    const bool isPending = order.state == StoreOrderState::Pending;
    bool staysOpen = false;
    for (std::size_t index = 0; index < order.cart.size(); ++index) {
        const StoreCartItem& item = order.cart[index];
        const std::string grantKey = order.id + "/" + std::to_string(index);
        if (isPending && IsGranted(grantKey)) continue;
        // From an order that is already confirmed, only permanent purchases are granted again.
        if (!isPending && item.kind != ProductKind::NonConsumable) continue;

        const auto found = state.purchaseDataDic.find(item.productId);
        if (found == state.purchaseDataDic.end()) {
            GolfDebug::LogWarning("PurchaseManager , OnPurchaseProcess , unknown productId = ", item.productId);
            staysOpen |= isPending;  // another version of the game may know this product
            continue;
        }
        const PurchaseData& data = state.purchaseDataList[found->second];
        const WaitCheckProduct product{item.productId, order.receipt, isPending ? std::optional(order) : std::nullopt,
                                       item, data};
        // CanGrantGoodsOf returns true for the career even before a golfer is chosen, but career goods need a golfer.
        const bool isLeagueProduct = data.purchaseConfigEnum == PurchaseConfigEnum::LGShop;
        if (!state.callbacks.CanGrantGoodsOf(data.purchaseConfigEnum) ||
            (!isLeagueProduct && !DataManager::Instance().roleData)) {
            GolfDebug::Log("PurchaseManager , OnPurchaseProcess , not the scene for purchaseConfigId = ",
                           data.purchaseConfigId);
            // Leaves the rest of the cart for a later call. What has been granted so far is kept
            // by its keys.
            return true;
        }
        if (isLeagueProduct) {
            AddWaitCheckProduct({product, order, grantKey});
            // Stops here because the item is settled only by the server's reply, which then leads
            // back into this method for the items that follow.
            return true;
        }
        // One item that can't be granted keeps the whole order open, but the items after it are
        // still tried.
        staysOpen |= !GrantCareerProduct(product, grantKey);
    }
    return staysOpen;
}

// A check that was sent before the login counts as lost at once, without the wait of 60 s. If none
// was under way, this just starts the queue.
void PurchaseManager::OnLeagueLogin() { SkipLostCheck(); }
