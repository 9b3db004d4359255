/*
 * Passes ad requests to the video service and brings its events back to the game's callbacks.
 * InitAdSdk comes first: it resets the shared VideoState and gives the service its handlers. Each
 * handler queues a task, and that task looks up its callback in VideoState when it runs. LoadAd
 * and PlayAd replace the callbacks there before they call the service. With no service, requests
 * only store and log.
 */
#include "facade/MaxManager.h"

#include "engine/base/MainThreadQueue.h"
#include "facade/IVideoService.h"
#include "services/BuglyLogManager.h"
#include "services/Settings.h"

namespace {
struct VideoState {
    bool isMaxInitedSuccess = false;
    MaxManager::SuccessCallback onLoadSuccess;
    MaxManager::FailureCallback onLoadFail;
    MaxManager::PlayCallbacks playCallbacks;
};

// The state is never destroyed, so a task that runs while the program exits still finds it.
VideoState& TheVideoState() {
    static VideoState& state = *new VideoState;
    return state;
}

// Returns a handler for an event of the service. It runs the registered callback on the main thread and logs `logText`.
template <class... Args, class Member>
std::function<void(Args...)> MakeEventHandler(const char* logText, Member getCallback) {
    // Captures the arguments by value, so an error text or AdInfo passed by reference is copied
    // before the service's call ends.
    return [=](Args... args) {
        MainThreadQueue::Post([=] {
            BuglyLogManager::LogOther(logText);
            // Works on a copy of the callback: one that calls LoadAd or PlayAd replaces the stored
            // function, which must not be destroyed while it runs.
            if (const auto callback = getCallback(TheVideoState())) callback(args...);
        });
    };
}

void OnInitialized() {
    TheVideoState().isMaxInitedSuccess = true;
    BuglyLogManager::LogOther("MaxInitedSuccess");
    // Starts a first load without waiting for LoadAd. Its result goes to whatever LoadAd has
    // registered by then, or to nobody.
    if (IVideoService* const service = TheVideoService()) service->LoadRewardedAd(TheSettings().adUnit);
}
}  // namespace

void MaxManager::InitAdSdk() {
    BuglyLogManager::LogOther("InitAdSdk");
    // Clears the ready flag and all callbacks, so anything registered before this call is dropped.
    TheVideoState() = VideoState();
    IVideoService* const service = TheVideoService();
    if (!service) return;
    using Error = const std::string&;
    service->Initialize({
        .OnInitialized = [] { MainThreadQueue::Post(&OnInitialized); },
        .OnLoaded = MakeEventHandler<>("successCallbackLoadAd", [](VideoState& state) { return state.onLoadSuccess; }),
        .OnLoadFailed =
            MakeEventHandler<Error>("failCallBackLoadAd", [](VideoState& state) { return state.onLoadFail; }),
        .OnDisplayed = MakeEventHandler<>("onOpenPlayAd", [](VideoState& state) { return state.playCallbacks.onOpen; }),
        .OnHidden = MakeEventHandler<>("onClosePlayAd", [](VideoState& state) { return state.playCallbacks.onClose; }),
        .OnClicked = nullptr,
        .OnRewardReceived = MakeEventHandler<>("successCallbackPlayAd",
                                               [](VideoState& state) { return state.playCallbacks.onSuccess; }),
        .OnDisplayFailed =
            MakeEventHandler<Error>("failCallBackPlayAd", [](VideoState& state) { return state.playCallbacks.onFail; }),
        .OnRevenuePaid = MakeEventHandler<const AdInfo&>(
            "onRevenuePaidPlayAd", [](VideoState& state) { return state.playCallbacks.onRevenuePaid; }),
    });
}

bool MaxManager::IsAdSdkInitialized() { return TheVideoState().isMaxInitedSuccess; }

bool MaxManager::IsCanShowReward() {
    IVideoService* const service = TheVideoService();
    return service && service->IsRewardedAdReady(TheSettings().adUnit);
}

void MaxManager::LoadAd(SuccessCallback onSuccess, FailureCallback onFail) {
    TheVideoState().onLoadSuccess = std::move(onSuccess);
    TheVideoState().onLoadFail = std::move(onFail);
    BuglyLogManager::LogOther("LoadRewardedAd");
    if (IVideoService* const service = TheVideoService()) service->LoadRewardedAd(TheSettings().adUnit);
}

// Replaces the whole set, so a callback left empty here silences its event instead of keeping the
// previous one.
void MaxManager::PlayAd(PlayCallbacks callbacks) {
    TheVideoState().playCallbacks = std::move(callbacks);
    BuglyLogManager::LogOther("PlayAd");
    if (IVideoService* const service = TheVideoService()) service->ShowRewardedAd(TheSettings().adUnit);
}

void MaxManager::ShowAdInspector() {
    if (IVideoService* const service = TheVideoService()) service->ShowAdInspector();
}
