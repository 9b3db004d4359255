// Application events and rewarded videos of the namespace Tovra. An event maps names to texts; all dispatchers get it.
// The game doesn't use them: it has ReportLogManager and AdManager.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/Format.h"
#include "core/OrderedMap.h"
#include "core/tovra/TovraTasks.h"

namespace Tovra {
using EventRecord = OrderedMap<std::string, std::string>;

// Derived classes override the handlers that they need.
class AppEventDispatcher : public Component {
public:
    void Dispatch(const EventRecord& args);  // calls the handler for args["event"], or OnCustomEvent

    // The handlers do nothing by default, so a derived class overrides just those it needs. Each
    // gets the complete record, including the ids and extra entries that Send added.
    virtual void OnLogin(const EventRecord&) {}
    virtual void OnLogout(const EventRecord&) {}
    virtual void OnCreateRole(const EventRecord&) {}
    virtual void OnEnterGame(const EventRecord&) {}
    virtual void OnLeaveGame(const EventRecord&) {}
    virtual void OnComplateGuide(const EventRecord&) {}
    virtual void OnMoneyChanged(const EventRecord&) {}
    virtual void OnRewardVideoAdPrepareSucc(const EventRecord&) {}
    virtual void OnRewardVideoAdPrepareFiled(const EventRecord&) {}
    virtual void OnRewardVideoAdButtonShowed(const EventRecord&) {}
    virtual void OnRewardVideoAdButtonClicked(const EventRecord&) {}
    virtual void OnRewardVideoAdOpened(const EventRecord&) {}
    virtual void OnRewardVideoAdClosed(const EventRecord&) {}
    virtual void OnRewardVideoAdError(const EventRecord&) {}
    virtual void OnRewardVideoAdClicked(const EventRecord&) {}
    virtual void OnRewardVideoAdRewarded(const EventRecord&) {}
    // Gets the events whose name has no row in Dispatch, such as RECHARGE.
    virtual void OnCustomEvent(const EventRecord&) {}
};

// The single entry point for reporting events. It keeps the ids of the current account and user
// between calls, so callers pass them once, at Login and EnterGame.
class AppEventManager : public TovraSingleton<AppEventManager> {
public:
    enum class LoginType { STAND_ALONE = 0 };
    using ExtraEntries = const EventRecord&;  // additional entries, which override the event's entries of the same name

    // Called in this order. Null entries are skipped.
    std::vector<Ref<AppEventDispatcher>> appEventDispatchers;

    void Login(const std::string& accountId, LoginType loginType, const std::string& deviceId, ExtraEntries ext = {});
    void Logout(ExtraEntries ext = {});
    void CreateRole(const std::string& userId, const std::string& rolename, const std::string& profession,
                    ExtraEntries ext = {});
    void EnterGame(const std::string& userId, const std::string& rolename, const std::string& profession, int level,
                   ExtraEntries ext = {});
    void LeaveGame(int onlineTime, ExtraEntries ext = {});
    void CompleteGuide(int guideId, ExtraEntries ext = {});
    // The three amounts are sent as given and none is derived from the others, so the caller must
    // pass all of them: for 30 spent out of 100, old 100, delta -30 and current 70.
    void ChangeMoney(const std::string& moneyType, std::int64_t old, std::int64_t delta, std::int64_t current,
                     const std::string& reason, ExtraEntries ext = {});
    void Recharge(double price, const std::string& currencyCode, const std::string& orderId, ExtraEntries ext = {});
    void RewardVideoAdPrepareSucc(ExtraEntries ext = {});
    void RewardVideoAdPrepareFiled(int errorId, const std::string& desc, ExtraEntries ext = {});
    // RewardVideoAd reports the other video events itself, but not this one and the next. The code
    // that shows the button must call them.
    void RewardVideoAdButtonShowed(const std::string& from, ExtraEntries ext = {});
    void RewardVideoAdButtonClicked(const std::string& from, ExtraEntries ext = {});
    void RewardVideoAdOpened(const std::string& from, ExtraEntries ext = {});
    void RewardVideoAdClosed(const std::string& from, ExtraEntries ext = {});
    void RewardVideoAdError(const std::string& from, int errorId, const std::string& desc, ExtraEntries ext = {});
    void RewardVideoAdClicked(const std::string& from, ExtraEntries ext = {});
    void RewardVideoAdRewarded(const std::string& from, ExtraEntries ext = {});
    // `args` should contain the name under "event", as no other argument supplies it.
    void CustomEvent(ExtraEntries args);

private:
    // One name and value of an event. It lets the report methods list texts, numbers and enum
    // values side by side; Send turns them into text.
    struct Entry {
        const char* key;
        FormatValue value;
    };
    // `event` may be null; then the name has to come from `ext`.
    void Send(const char* event, std::initializer_list<Entry> entries, ExtraEntries ext);

    // Empty means that there is no current account or user.
    std::string _curAccountId, _curUserId;
};

// Base class for a service that shows rewarded videos.
class RewardVideoAd {
public:
    enum Error { UNKNOWN = -1, OK = 0, NOT_READY = 1 };
    using Args = std::vector<std::string>;
    using Callback = std::function<void(const Args&)>;

    // Virtual because RewardVideoAdManager deletes the object through a pointer to this class.
    virtual ~RewardVideoAd() = default;
    // Called by RewardVideoAdManager::Run right after the object is created.
    virtual void Init() {}
    // An override must call this version before the video opens. Otherwise the reports lack the
    // place and OnAdRewarded has no callback to run.
    virtual void ShowAd(const std::string& from, Callback completeCallback, Args args);
    virtual bool IsReady() = 0;

protected:
    // Derived classes call these methods when their ad service signals the matching step. Nothing
    // in this class calls them.
    void OnAdPrepareSucc();
    void OnAdPrepareFailed(int errorId, const std::string& desc);
    void OnAdOpened();
    void OnAdClosed();
    void OnAdError(int errorId, const std::string& desc);
    void OnAdClicked();
    // Also runs the callback given to ShowAd, so call it only when the reward is earned, not
    // merely when the video closes.
    void OnAdRewarded();

private:
    std::string _from;  // where in the game the video was offered
    // May be empty; then the reward is only reported.
    Callback _completeCallback;
    Args _args;
};

struct RewardVideoAdFactory {
    static std::unique_ptr<RewardVideoAd> CreateReardVideoAd();  // returns null: the game shows its videos itself
};

// A task, so that the ad object can be created as one step of a task sequence. Run must come
// before Ready() can be true.
class RewardVideoAdManager : public Task {
public:
    // Null until OnCreate has run.
    static RewardVideoAdManager* Instance() { return _instance.Get(); }
    bool Ready() const { return _rewardVideoAd && _rewardVideoAd->IsReady(); }
    void ShowRewardVideoAd(const std::string& from, const RewardVideoAd::Callback& complateCallback,
                           const RewardVideoAd::Args& args);  // shows nothing and grants the reward immediately
    // The object created last becomes the instance.
    void OnCreate() override { _instance = this; }
    void Run(TaskExecutor* executor) override;

private:
    static inline Ref<RewardVideoAdManager> _instance;
    // Null before Run, and afterwards too when the factory creates nothing, so check it before
    // use.
    std::unique_ptr<RewardVideoAd> _rewardVideoAd;
};
}  // namespace Tovra
