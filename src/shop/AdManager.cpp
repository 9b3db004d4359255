#include "shop/AdManager.h"

#include <optional>

#include "core/ActionManager.h"
#include "core/FibraUtil.h"
#include "core/GameConst.h"
#include "core/GolfDebug.h"
#include "core/Ports.h"
#include "engine/base/Clock.h"
#include "services/LocalAnswers.h"

namespace {
constexpr double TAKT_TIME = 3;
std::optional<double> accepted;  // game time of the last accepted request

void CountAndReward(bool shown, const std::function<void()>& reward) {
    ThePorts().CountVideo(shown);
    if (reward) reward();
}

// Opened in one frame, closed in the next, rewarded in the third.
void PlayVideo(std::function<void()> reward) {
    using Video = LocalAnswers::Video;
    FibraUtil::RunNextFrame([reward = std::move(reward)] {
        const Video video = TheLocalAnswers().video;
        if (video == Video::NotToBeHad) return ActionManager::RewardVideoAd::OnShowError.Raise(2);
        FibraUtil::RunNextFrame([reward, video] {
            if (video == Video::Rewarded) FibraUtil::RunNextFrame([reward] { CountAndReward(true, reward); });
            ActionManager::RewardVideoAd::OnClose.Raise();
        });
        ActionManager::RewardVideoAd::OnOpen.Raise();
    });
}
}  // namespace

void AdManager::InitAd() { GolfDebug::Log("AdManager , InitAd"); }

void AdManager::ShowRewardAd(VideoId videoId, std::function<void()> rewardCallback) {
    GolfDebug::Log("AdManager , ShowRewardAd , videoId = ", videoId);
    if (ThePorts().IsAdFree() || !GameServerSetting::AD_IS_OPEN) {
        accepted.reset();
        return CountAndReward(false, rewardCallback);
    }
    const double now = Clock::Time();
    if (accepted && now >= *accepted && now < *accepted + TAKT_TIME) return;
    accepted = now;
    PlayVideo(std::move(rewardCallback));
}
