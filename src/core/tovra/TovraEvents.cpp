/*
 * Turns calls such as Login or ChangeMoney into records of names and texts and hands them to the
 * registered dispatchers. Each report method goes through Send, which adds the current account and
 * user and then the caller's extra entries; Dispatch picks the handler by the event's name.
 * RewardVideoAd feeds the same path: a derived class calls its protected methods, which report to
 * the manager if there is one. RewardVideoAdManager creates the ad object when it runs as a task,
 * and calls the reward callback directly.
 */
#include "core/tovra/TovraEvents.h"

#include "core/GolfDebug.h"

namespace Tovra {
void AppEventDispatcher::Dispatch(const EventRecord& args) {
    using D = AppEventDispatcher;
    // The names must match those that AppEventManager sends. Calls through these member pointers
    // are virtual, so they reach the overrides of the derived class. A new event needs a row here
    // and a handler in the header, or it ends up in OnCustomEvent.
    static constexpr std::pair<const char*, void (D::*)(const EventRecord&)> handlers[] = {
        {"LOGIN", &D::OnLogin},
        {"LOGOUT", &D::OnLogout},
        {"CREATE_ROLE", &D::OnCreateRole},
        {"ENTER_GAME", &D::OnEnterGame},
        {"LEAVE_GAME", &D::OnLeaveGame},
        {"COMPLETE_GUIDE", &D::OnComplateGuide},
        {"MONEY_CHANGED", &D::OnMoneyChanged},
        {"REWARD_VIDEO_AD_PREPARE_SUCC", &D::OnRewardVideoAdPrepareSucc},
        {"REWARD_VIDEO_AD_PREPARE_FAILED", &D::OnRewardVideoAdPrepareFiled},
        {"REWARD_VIDEO_AD_BUTTON_SHOWED", &D::OnRewardVideoAdButtonShowed},
        {"REWARD_VIDEO_AD_BUTTON_CLICKED", &D::OnRewardVideoAdButtonClicked},
        {"REWARD_VIDEO_AD_OPENED", &D::OnRewardVideoAdOpened},
        {"REWARD_VIDEO_AD_CLOSED", &D::OnRewardVideoAdClosed},
        {"REWARD_VIDEO_AD_ERROR", &D::OnRewardVideoAdError},
        {"REWARD_VIDEO_AD_CLICKED", &D::OnRewardVideoAdClicked},
        {"REWARD_VIDEO_AD_REWARDED", &D::OnRewardVideoAdRewarded}};
    const std::string event = args.Get("event");
    for (const auto& [name, handler] : handlers) {
        // The comparison is exact and case-sensitive.
        if (event == name) return (this->*handler)(args);
    }
    OnCustomEvent(args);
}

// Later steps overwrite earlier ones: first the event's own entries, then the current ids, then
// `ext`. With the account "a1" logged in, an `ext` that holds account_id "x" sends "x". `ext` can
// even replace "event", and so choose another handler.
void AppEventManager::Send(const char* event, std::initializer_list<Entry> entries, ExtraEntries ext) {
    EventRecord args;
    if (event) args["event"] = event;
    for (const Entry& entry : entries) entry.value.AppendTo(args[entry.key]);
    // An empty id is left out, so the dispatchers get no account_id entry from here when nobody is
    // logged in.
    if (!_curAccountId.empty()) args["account_id"] = _curAccountId;
    if (!_curUserId.empty()) args["user_id"] = _curUserId;
    for (const auto& [key, value] : ext) args[key] = value;
    // The loop runs over a copy, because a handler may add or remove dispatchers, which would
    // invalidate the iterators of the member. Such a change takes effect with the next event.
    for (const auto& dispatcher : std::vector(appEventDispatchers)) {
        if (dispatcher) dispatcher->Dispatch(args);
    }
}

void AppEventManager::Login(const std::string& accountId, LoginType loginType, const std::string& deviceId,
                            ExtraEntries ext) {
    // Kept until Logout, so that Send can add the account to the events in between.
    _curAccountId = accountId;
    Send("LOGIN", {{"account_id", accountId}, {"login_type", loginType}, {"device_id", deviceId}}, ext);
}
void AppEventManager::Logout(ExtraEntries ext) {
    Send("LOGOUT", {}, ext);
    // Cleared after Send, so that the LOGOUT event still names the account.
    _curAccountId.clear();
}
// Doesn't make the new role the current user; EnterGame does that.
void AppEventManager::CreateRole(const std::string& userId, const std::string& rolename, const std::string& profession,
                                 ExtraEntries ext) {
    Send("CREATE_ROLE", {{"user_id", userId}, {"rolename", rolename}, {"profession", profession}}, ext);
}
void AppEventManager::EnterGame(const std::string& userId, const std::string& rolename, const std::string& profession,
                                int level, ExtraEntries ext) {
    Send("ENTER_GAME", {{"user_id", userId}, {"rolename", rolename}, {"profession", profession}, {"level", level}},
         ext);
    // From now until LeaveGame, Send adds this id to the events.
    _curUserId = userId;
}
void AppEventManager::LeaveGame(int onlineTime, ExtraEntries ext) {
    Send("LEAVE_GAME", {{"online_time", onlineTime}}, ext);
    // As in Logout, the id is cleared last, so that LEAVE_GAME still carries it.
    _curUserId.clear();
}
void AppEventManager::CompleteGuide(int guideId, ExtraEntries ext) {
    Send("COMPLETE_GUIDE", {{"guide_id", guideId}}, ext);
}
void AppEventManager::ChangeMoney(const std::string& moneyType, std::int64_t old, std::int64_t delta,
                                  std::int64_t current, const std::string& reason, ExtraEntries ext) {
    Send("MONEY_CHANGED",
         {{"money_type", moneyType}, {"old", old}, {"delta", delta}, {"current", current}, {"reason", reason}}, ext);
}
// RECHARGE has no row in Dispatch, so dispatchers receive it in OnCustomEvent and tell it apart by
// args["event"].
void AppEventManager::Recharge(double price, const std::string& currencyCode, const std::string& orderId,
                               ExtraEntries ext) {
    Send("RECHARGE", {{"price", price}, {"currency_code", currencyCode}, {"order_id", orderId}}, ext);
}
void AppEventManager::RewardVideoAdPrepareSucc(ExtraEntries ext) { Send("REWARD_VIDEO_AD_PREPARE_SUCC", {}, ext); }
void AppEventManager::RewardVideoAdPrepareFiled(int errorId, const std::string& desc, ExtraEntries ext) {
    Send("REWARD_VIDEO_AD_PREPARE_FAILED", {{"error_id", errorId}, {"desc", desc}}, ext);
}
void AppEventManager::RewardVideoAdButtonShowed(const std::string& from, ExtraEntries ext) {
    Send("REWARD_VIDEO_AD_BUTTON_SHOWED", {{"from", from}}, ext);
}
void AppEventManager::RewardVideoAdButtonClicked(const std::string& from, ExtraEntries ext) {
    Send("REWARD_VIDEO_AD_BUTTON_CLICKED", {{"from", from}}, ext);
}
void AppEventManager::RewardVideoAdOpened(const std::string& from, ExtraEntries ext) {
    Send("REWARD_VIDEO_AD_OPENED", {{"from", from}}, ext);
}
void AppEventManager::RewardVideoAdClosed(const std::string& from, ExtraEntries ext) {
    Send("REWARD_VIDEO_AD_CLOSED", {{"from", from}}, ext);
}
void AppEventManager::RewardVideoAdError(const std::string& from, int errorId, const std::string& desc,
                                         ExtraEntries ext) {
    Send("REWARD_VIDEO_AD_ERROR", {{"from", from}, {"error_id", errorId}, {"desc", desc}}, ext);
}
void AppEventManager::RewardVideoAdClicked(const std::string& from, ExtraEntries ext) {
    Send("REWARD_VIDEO_AD_CLICKED", {{"from", from}}, ext);
}
void AppEventManager::RewardVideoAdRewarded(const std::string& from, ExtraEntries ext) {
    Send("REWARD_VIDEO_AD_REWARDED", {{"from", from}}, ext);
}
// Passes no name, so the event is called what `args` holds under "event". A name from the table in
// Dispatch reaches that event's handler.
void AppEventManager::CustomEvent(ExtraEntries args) { Send(nullptr, {}, args); }

namespace {
// Calls `report` with the manager, or does nothing when there is none, so an ad object also works
// without event reporting.
template <class Use>
void ReportEvent(const Use& report) {
    if (AppEventManager* const manager = AppEventManager::Instance()) report(*manager);
}
}  // namespace

// Only remembers the request: the later reports read `_from`, and OnAdRewarded uses the callback
// and its arguments. A new call replaces all three.
void RewardVideoAd::ShowAd(const std::string& from, Callback completeCallback, Args args) {
    _from = from;
    _completeCallback = std::move(completeCallback);
    _args = std::move(args);
}
// Preparing isn't tied to a place in the game, so the two prepare events carry no "from".
void RewardVideoAd::OnAdPrepareSucc() {
    ReportEvent([](auto& manager) { manager.RewardVideoAdPrepareSucc(); });
}
void RewardVideoAd::OnAdPrepareFailed(int errorId, const std::string& desc) {
    ReportEvent([&](auto& manager) { manager.RewardVideoAdPrepareFiled(errorId, desc); });
}
void RewardVideoAd::OnAdOpened() {
    ReportEvent([this](auto& manager) { manager.RewardVideoAdOpened(_from); });
}
void RewardVideoAd::OnAdClosed() {
    ReportEvent([this](auto& manager) { manager.RewardVideoAdClosed(_from); });
}
void RewardVideoAd::OnAdError(int errorId, const std::string& desc) {
    ReportEvent([&](auto& manager) { manager.RewardVideoAdError(_from, errorId, desc); });
}
void RewardVideoAd::OnAdClicked() {
    ReportEvent([this](auto& manager) { manager.RewardVideoAdClicked(_from); });
}
void RewardVideoAd::OnAdRewarded() {
    ReportEvent([this](auto& manager) { manager.RewardVideoAdRewarded(_from); });
    // The event is reported before the callback runs, so dispatchers hear of the reward before the
    // game acts on it. The callback stays stored until the next ShowAd.
    if (_completeCallback) _completeCallback(_args);
}

std::unique_ptr<RewardVideoAd> RewardVideoAdFactory::CreateReardVideoAd() {
    GolfDebug::Log("Create null");
    return nullptr;
}

// Finishes within the call, whether or not an ad object was created, so a sequence of tasks goes
// on in its next frame. `executor` may be null when the task is run on its own.
void RewardVideoAdManager::Run(TaskExecutor* executor) {
    _rewardVideoAd = RewardVideoAdFactory::CreateReardVideoAd();
    if (_rewardVideoAd) _rewardVideoAd->Init();
    if (executor) executor->OnChildTaskCompleted();
}

// The callback runs before this method returns, and it doesn't depend on Ready(), which is false
// while there is no ad object.
void RewardVideoAdManager::ShowRewardVideoAd(const std::string&, const RewardVideoAd::Callback& complateCallback,
                                             const RewardVideoAd::Args& args) {
    if (complateCallback) complateCallback(args);
}
}  // namespace Tovra
