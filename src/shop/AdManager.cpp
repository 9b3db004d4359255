#include "shop/AdManager.h"

#include <optional>

#include "career/facade/CareerStep.h"
#include "career/facade/GameLogic.h"
#include "core/ActionManager.h"
#include "core/FibraUtil.h"
#include "core/GameConst.h"
#include "core/GolfDebug.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/SaveData.h"
#include "engine/base/Clock.h"
#include "services/LocalAnswers.h"

namespace {
constexpr double TAKT_TIME = 3;
std::optional<double> accepted;  // game time of the last accepted request

bool HasAccount() { return DataManager::Instance().gameData != nullptr; }

// Never while the career's worker writes the very records that the reward changes.
void CountAndReward(bool shown, const std::function<void()>& reward) {
    CareerStep::WhenIdle([shown, reward] {
        if (HasAccount()) {
            GameLogic::Role().AddAds();
            GameData& account = FastLink::GameData();
            // A skipped video still gives the reward, but is counted as a jump.
            ++(shown ? account.adPlaySuccessCount : account.adJumpCount);
            SaveData(account);
        }
        if (reward) reward();
    });
}

// Opened in one frame, closed in the next, rewarded in the third.
void PlayVideo(std::function<void()> reward) {
    FibraUtil::RunNextFrame([reward = std::move(reward)] {
        // Without a preset answer the video is rewarded. `none` raises only the error, and
        // `closed` opens and closes the video without a reward.
        const VideoOutcome video = TheLocalAnswers().video.value_or(VideoOutcome::rewarded);
        if (video == VideoOutcome::none) return ActionManager::RewardVideoAd::OnShowError.Raise(2);
        FibraUtil::RunNextFrame([reward, video] {
            // Scheduled before OnClose is raised, so a listener that throws can't cost the player
            // the reward.
            if (video != VideoOutcome::closed) FibraUtil::RunNextFrame([reward] { CountAndReward(true, reward); });
            ActionManager::RewardVideoAd::OnClose.Raise();
        });
        ActionManager::RewardVideoAd::OnOpen.Raise();
    });
}
}  // namespace

void AdManager::InitAd() { GolfDebug::Log("AdManager , InitAd"); }

void AdManager::ShowRewardAd(VideoId videoId, std::function<void()> rewardCallback) {
    GolfDebug::Log("AdManager , ShowRewardAd , videoId = ", videoId);
    if ((HasAccount() && GameLogic::Game().IsAdFree()) || !GameServerSetting::AD_IS_OPEN) {
        accepted.reset();
        return CountAndReward(false, rewardCallback);
    }
    const double now = Clock::Time();
    // Drops a second tap without calling its callback: after a request at 10 s, one at 12 s is
    // ignored and one at 13 s is accepted. If the clock shows less than the stored time, the
    // request is accepted too.
    if (accepted && now >= *accepted && now < *accepted + TAKT_TIME) return;
    accepted = now;
    PlayVideo(std::move(rewardCallback));
}
