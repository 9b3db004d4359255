#include "facade/AdManager.h"

#include <optional>

#include "core/ActionManager.h"
#include "core/FibraUtil.h"
#include "core/GameConst.h"
#include "core/GolfDebug.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "engine/base/Clock.h"
#include "facade/CareerStep.h"
#include "facade/Golfers.h"
#include "facade/MaxManager.h"
#include "services/BuglyLogManager.h"
#include "services/ReportLogManager.h"

namespace {
using Events = ActionManager::RewardVideoAd;
constexpr double TAKT_TIME = 3;   // seconds after a request during which others are dropped
constexpr int retryMaxTimes = 3;  // how often a missing video is loaded again
constexpr float retryCD = 1;      // seconds before the first retry; each further one waits a second longer

struct Request {
    int number = 0;  // callbacks of requests with an earlier number are ignored
    VideoId videoId{};
    std::function<void()> reward;  // empty once it was granted
    int retryTimes = 0;
    bool shown = false;
};
Request& TheRequest() {
    static Request& request = *new Request;
    return request;
}
std::optional<double> lastAcceptedTime;  // game time of the last accepted request

bool HasAccount() { return DataManager::Instance().gameData != nullptr; }

// Returns 0 if there is no golfer yet. Unlike FastLink::RoleId() it then logs no warning.
int CurrentGolferId() {
    const auto& golfer = DataManager::Instance().roleMiniData;
    return golfer ? golfer->roleId : 0;
}

// A reward for a golfer is only granted if the player still plays the same golfer when the video has ended.
std::function<void()> RewardForCurrentGolfer(VideoId videoId, std::function<void()> reward) {
    if (videoId == VideoId::CREATE_ROLE_SLOT || videoId == VideoId::OPEN_SHOP_FREE_BALL_BOX) return reward;
    return [golfer = CurrentGolferId(), reward = std::move(reward)] {
        if (CurrentGolferId() == golfer) reward();
    };
}

// Waits for a running career step, because its thread writes the same records as the reward.
void CountAdAndGrantReward(bool shown, const std::function<void()>& reward,
                           const std::function<void()>& onRewarded = {}) {
    CareerStep::RunWhenIdle([=] {
        if (HasAccount()) {
            GameLogic::Role().AddAds();
            GameData& account = FastLink::GameData();
            ++(shown ? account.adPlaySuccessCount : account.adJumpCount);
            SaveData(account);
        }
        if (reward) reward();
        if (onRewarded) onRewarded();
    });
}

void LoadRewardedAd(std::function<void()> onLoadEnd) {
    ReportLogManager::LogLoadAdTrig();
    // The service may report an event twice, but `onLoadEnd` must run only once.
    const auto pendingCallback = std::make_shared<std::function<void()>>(std::move(onLoadEnd));
    const auto endOnce = [pendingCallback] {
        if (const auto callback = std::exchange(*pendingCallback, nullptr)) callback();
    };
    MaxManager::LoadAd(
        [endOnce] {
            ReportLogManager::LogLoadAdSuccess();
            FibraUtil::RunNextFrame([endOnce] {
                if (!MaxManager::IsCanShowReward()) return;
                Events::OnReady.Raise();
                endOnce();
            });
        },
        [endOnce](const std::string& error) {
            GolfDebug::LogError("AdManager , LoadRewardedAd , Rewarded ad failed");
            BuglyLogManager::AddCrashLog("AdManager , LoadRewardedAd , error : " + error);
            FibraUtil::RunNextFrame(endOnce);
        });
}

void GrantReward(int requestNumber) {
    Request& request = TheRequest();
    if (requestNumber != request.number || !request.reward) return;
    FibraUtil::RunNextFrame([reward = std::exchange(request.reward, nullptr), videoId = request.videoId] {
        CountAdAndGrantReward(true, reward,
                              [videoId] { ReportLogManager::LogShowAdSuccess(std::string(EnumName(videoId))); });
    });
}

void RealShowReward(int requestNumber) {
    TheRequest().shown = true;
    MaxManager::PlayAd({
        .onOpen = [] { Events::OnOpen.Raise(); },
        .onClose =
            [] {
                Events::OnClose.Raise();
                LoadRewardedAd(nullptr);
            },
        .onSuccess = [requestNumber] { GrantReward(requestNumber); },
        .onFail =
            [](const std::string& error) {
                BuglyLogManager::AddCrashLog("AdManager , ShowRewardedAd , error : " + error);
                Events::OnShowError.Raise(1);
                LoadRewardedAd(nullptr);
            },
        .onRevenuePaid =
            [](const AdInfo& adInfo) {
                ReportLogManager::LogAdRevenue(adInfo.revenue, adInfo.revenuePrecision, adInfo.countryCode,
                                               adInfo.networkName);
                ReportLogManager::LogAdImpression(adInfo);
            },
    });
}

// Shows the video if one is ready. Otherwise loads one: immediately, then again after 1, 2 and 3 seconds.
void ShowRewardedAd(int requestNumber) {
    Request& request = TheRequest();
    if (requestNumber != request.number || request.shown) return;
    if (request.retryTimes > retryMaxTimes) return Events::OnShowError.Raise(2);
    if (MaxManager::IsCanShowReward()) return RealShowReward(requestNumber);
    const float waitSeconds = retryCD * static_cast<float>(request.retryTimes);
    const auto loadVideo = [requestNumber] {
        if (requestNumber != TheRequest().number) return;
        ++TheRequest().retryTimes;
        LoadRewardedAd([requestNumber] { ShowRewardedAd(requestNumber); });
    };
    waitSeconds > 0 ? FibraUtil::RunAfterSec(loadVideo, waitSeconds) : loadVideo();
}
}  // namespace

void AdManager::InitAd() {
    GolfDebug::Log("AdManager , InitAd");
    MaxManager::InitAdSdk();
}

void AdManager::ShowAdInspector() { MaxManager::ShowAdInspector(); }

void AdManager::ShowRewardAd(VideoId videoId, std::function<void()> rewardCallback) {
    GolfDebug::Log("AdManager , ShowRewardAd , videoId = ", videoId);
    if ((HasAccount() && GameLogic::Game().IsAdFree()) || !GameServerSetting::AD_IS_OPEN) {
        lastAcceptedTime.reset();
        return CountAdAndGrantReward(false, rewardCallback);
    }
    const double now = Clock::Time();
    if (lastAcceptedTime && now >= *lastAcceptedTime && now < *lastAcceptedTime + TAKT_TIME) return;
    lastAcceptedTime = now;

    ReportLogManager::LogShowAdTrig(std::string(EnumName(videoId)));
    if (!MaxManager::IsAdSdkInitialized()) Events::OnShowError.Raise(3);
    const int number = TheRequest().number + 1;
    if (!rewardCallback) rewardCallback = [] {};
    TheRequest() = {
        .number = number, .videoId = videoId, .reward = RewardForCurrentGolfer(videoId, std::move(rewardCallback))};
    ShowRewardedAd(number);
}
