#include "facade/MaxManager.h"

#include "engine/base/WorkQueue.h"
#include "facade/IVideoService.h"
#include "services/BuglyLogManager.h"
#include "services/Settings.h"

namespace {
struct State {
    bool isMaxInitedSuccess = false;
    MaxManager::Done successLoad;
    MaxManager::Failed failLoad;
    MaxManager::PlayCallbacks play;
};

State& TheState() {
    static State& state = *new State;
    return state;
}

// An event of the service: on the main thread, with its crumb, to whoever waits for it.
template <class... Args, class Member>
std::function<void(Args...)> Event(const char* crumb, Member callback) {
    return [=](Args... args) {
        WorkQueue::Post([=] {
            BuglyLogManager::LogOther(crumb);
            if (const auto call = callback(TheState())) call(args...);
        });
    };
}

void OnInitialized() {
    TheState().isMaxInitedSuccess = true;
    BuglyLogManager::LogOther("MaxInitedSuccess");
    if (IVideoService* const service = TheVideoService()) service->LoadRewardedAd(TheSettings().adUnit);
}
}  // namespace

void MaxManager::InitAdSdk() {
    BuglyLogManager::LogOther("InitAdSdk");
    TheState() = State();
    IVideoService* const service = TheVideoService();
    if (!service) return;
    using Error = const std::string&;
    service->Initialize({
        .OnInitialized = [] { WorkQueue::Post(&OnInitialized); },
        .OnLoaded = Event<>("successCallbackLoadAd", [](State& state) { return state.successLoad; }),
        .OnLoadFailed = Event<Error>("failCallBackLoadAd", [](State& state) { return state.failLoad; }),
        .OnDisplayed = Event<>("onOpenPlayAd", [](State& state) { return state.play.onOpen; }),
        .OnHidden = Event<>("onClosePlayAd", [](State& state) { return state.play.onClose; }),
        .OnClicked = nullptr,
        .OnRewardReceived = Event<>("successCallbackPlayAd", [](State& state) { return state.play.success; }),
        .OnDisplayFailed = Event<Error>("failCallBackPlayAd", [](State& state) { return state.play.fail; }),
        .OnRevenuePaid =
            Event<const AdInfo&>("onRevenuePaidPlayAd", [](State& state) { return state.play.onRevenuePaid; }),
    });
}

bool MaxManager::IsAdInitedSuccess() { return TheState().isMaxInitedSuccess; }

bool MaxManager::IsCanShowReward() {
    IVideoService* const service = TheVideoService();
    return service && service->IsRewardedAdReady(TheSettings().adUnit);
}

void MaxManager::LoadAd(Done success, Failed fail) {
    TheState().successLoad = std::move(success);
    TheState().failLoad = std::move(fail);
    BuglyLogManager::LogOther("LoadRewardedAd");
    if (IVideoService* const service = TheVideoService()) service->LoadRewardedAd(TheSettings().adUnit);
}

void MaxManager::PlayAd(PlayCallbacks callbacks) {
    TheState().play = std::move(callbacks);
    BuglyLogManager::LogOther("PlayAd");
    if (IVideoService* const service = TheVideoService()) service->ShowRewardedAd(TheSettings().adUnit);
}

void MaxManager::ShowAdInspector() {
    if (IVideoService* const service = TheVideoService()) service->ShowInspector();
}
