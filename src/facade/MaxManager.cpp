#include "facade/MaxManager.h"

#include "engine/base/WorkQueue.h"
#include "facade/IVideoService.h"
#include "services/BuglyLogManager.h"
#include "services/Settings.h"

namespace {
struct VideoState {
    bool isMaxInitedSuccess = false;
    MaxManager::Done successLoad;
    MaxManager::Failed failLoad;
    MaxManager::PlayCallbacks play;
};

VideoState& TheVideoState() {
    static VideoState& state = *new VideoState;
    return state;
}

// Returns a handler for an event of the service. It runs the registered callback on the main thread and logs `crumb`.
template <class... Args, class Member>
std::function<void(Args...)> Event(const char* crumb, Member callback) {
    return [=](Args... args) {
        WorkQueue::Post([=] {
            BuglyLogManager::LogOther(crumb);
            if (const auto call = callback(TheVideoState())) call(args...);
        });
    };
}

void OnInitialized() {
    TheVideoState().isMaxInitedSuccess = true;
    BuglyLogManager::LogOther("MaxInitedSuccess");
    if (IVideoService* const service = TheVideoService()) service->LoadRewardedAd(TheSettings().adUnit);
}
}  // namespace

void MaxManager::InitAdSdk() {
    BuglyLogManager::LogOther("InitAdSdk");
    TheVideoState() = VideoState();
    IVideoService* const service = TheVideoService();
    if (!service) return;
    using Error = const std::string&;
    service->Initialize({
        .OnInitialized = [] { WorkQueue::Post(&OnInitialized); },
        .OnLoaded = Event<>("successCallbackLoadAd", [](VideoState& state) { return state.successLoad; }),
        .OnLoadFailed = Event<Error>("failCallBackLoadAd", [](VideoState& state) { return state.failLoad; }),
        .OnDisplayed = Event<>("onOpenPlayAd", [](VideoState& state) { return state.play.onOpen; }),
        .OnHidden = Event<>("onClosePlayAd", [](VideoState& state) { return state.play.onClose; }),
        .OnClicked = nullptr,
        .OnRewardReceived = Event<>("successCallbackPlayAd", [](VideoState& state) { return state.play.success; }),
        .OnDisplayFailed = Event<Error>("failCallBackPlayAd", [](VideoState& state) { return state.play.fail; }),
        .OnRevenuePaid =
            Event<const AdInfo&>("onRevenuePaidPlayAd", [](VideoState& state) { return state.play.onRevenuePaid; }),
    });
}

bool MaxManager::IsAdSdkInitialized() { return TheVideoState().isMaxInitedSuccess; }

bool MaxManager::IsCanShowReward() {
    IVideoService* const service = TheVideoService();
    return service && service->IsRewardedAdReady(TheSettings().adUnit);
}

void MaxManager::LoadAd(Done success, Failed fail) {
    TheVideoState().successLoad = std::move(success);
    TheVideoState().failLoad = std::move(fail);
    BuglyLogManager::LogOther("LoadRewardedAd");
    if (IVideoService* const service = TheVideoService()) service->LoadRewardedAd(TheSettings().adUnit);
}

void MaxManager::PlayAd(PlayCallbacks callbacks) {
    TheVideoState().play = std::move(callbacks);
    BuglyLogManager::LogOther("PlayAd");
    if (IVideoService* const service = TheVideoService()) service->ShowRewardedAd(TheSettings().adUnit);
}

void MaxManager::ShowAdInspector() {
    if (IVideoService* const service = TheVideoService()) service->ShowAdInspector();
}
