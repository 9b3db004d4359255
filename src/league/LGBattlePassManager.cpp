/*
 * Claims battle pass rewards and buys levels, one request at a time. A request that succeeds keeps
 * the manager busy until its reply and the player records that show its effect have both arrived,
 * in either order, or until the timeout. Otherwise a second tap could act on old records.
 * BeginRequest defines which records to wait for, TryAcceptReply notes the reply, and
 * OnServerProgressChanged checks for both.
 */
#include "league/LGBattlePassManager.h"

#include <proto/proto_battle_pass.pb.h>

#include <algorithm>

#include "core/ActionManager.h"
#include "core/AppCallbacks.h"
#include "core/Text.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfigManger.h"
#include "engine/base/Clock.h"
#include "league/LG.h"

namespace {
constexpr double kRequestTimeoutSeconds = 20;

void ShowTip(const std::string& key, int level = 0) {
    TheAppCallbacks().ShowTip(Utility::SafeFormat(i18nManager::i18n(key), level));
}
}  // namespace

LGBattlePassManager::LGBattlePassManager() {
    listeners_.Add(ActionManager::UpdateData::RefreshBattlePass, this, &LGBattlePassManager::OnServerProgressChanged);
}

// The timeout needs no timer: once the clock reaches busyUntil_, the manager is free again.
bool LGBattlePassManager::IsBusy() const { return Clock::SecondsSinceStart() < busyUntil_; }

// Returns the key of the first obstacle, or an empty string if the claim may go ahead. The order
// decides what the player reads: without premium, tapping the premium reward of level 6 at level 4
// gives "claim_premium_level", and that of level 3 gives "claim_premium".
std::string LGBattlePassManager::GetClaimTipKey(const LGBattlePassProgress& progress, int rewardLevel, bool premium,
                                                bool busy) {
    const std::string keyPrefix = "cs_lg_battlepass_";
    if (busy) return keyPrefix + "claim_busy";
    if (!progress.valid || !progress.active) return keyPrefix + "claim_expired";
    const auto row = std::ranges::find(progress.rewards, rewardLevel, &ConfPvpBattlePassReward::Level);
    if (row == progress.rewards.end() || IsBlank(premium ? (*row)->Reward2 : (*row)->Reward1))
        return keyPrefix + "no_reward";
    const bool isReached = progress.currentLevel >= rewardLevel;
    if (premium && !progress.premiumUnlocked) return keyPrefix + (isReached ? "claim_premium" : "claim_premium_level");
    if (!isReached) return keyPrefix + "claim_level";
    const int claimed = premium ? progress.data.premiumreward() : progress.data.normalreward();
    return progress.DueRewardCount(**row, claimed) > 0 ? "" : keyPrefix + "claim_claimed";
}

void LGBattlePassManager::ClaimAll(int rewardLevel, bool premium, std::function<void(const Rewards&)> showRewards) {
    const auto progress = LGBattlePassProgress::Now();
    const std::string tipKey = GetClaimTipKey(progress, rewardLevel, premium, IsBusy());
    if (!tipKey.empty()) return ShowTip(tipKey, rewardLevel);
    const int requestId = BeginRequest(progress, true);
    // Sends the current level, not the tapped one, which only serves for the check above: a tap on
    // level 3 at level 7 sends 7.
    LG::Network().SendClaimBattlePassReward(
        progress.currentLevel,
        [this, requestId, showRewards = std::move(showRewards)](proto::RetCode code, const auto& reply) {
            if (!TryAcceptReply(requestId, code)) return;
            if (!reply->rewards().empty()) showRewards(reply->rewards());
            ActionManager::UpdateData::RefreshBattlePass.Raise();
            ActionManager::Common::RefreshRedDot.Raise();
        });
}

void LGBattlePassManager::Upgrade(std::function<void()> onSuccess) {
    const auto progress = LGBattlePassProgress::Now();
    if (IsBusy() || !progress.CanBuyLevel()) return;
    if (LG::Data().GetResouceCount(ConfPvpResourceEnum::DIAMOND) < progress.NextLevelPrice())
        return ShowTip("cs_lack_diamond");
    const int requestId = BeginRequest(progress, false);
    LG::Network().SendUpgradeBattlePass(
        [this, requestId, onSuccess = std::move(onSuccess)](proto::RetCode code, const auto&) {
            if (!TryAcceptReply(requestId, code)) return;
            ActionManager::UpdateData::RefreshBattlePass.Raise();
            onSuccess();
        });
}

int LGBattlePassManager::BeginRequest(const LGBattlePassProgress& progress, bool isClaim) {
    const int level = progress.currentLevel, round = progress.data.round();
    // The total at which the current level is full. With 130 points, 30 of them towards a level
    // that needs 100, it is 130 + 100 - 30 = 200.
    const std::int64_t points = progress.data.point() + progress.requiredPoint - progress.progressPoint;
    haveRecordsArrived_ = [=, premium = progress.premiumUnlocked](const proto::BattlePass& record) {
        // In a new round the counts of the old one can no longer be reached, so waiting would last
        // until the timeout.
        if (record.round() != round) return true;
        if (!isClaim) return record.point() >= points;
        // Premium rewards are awaited only if premium was unlocked at sending; otherwise their
        // count need not rise.
        return record.normalreward() >= level && (!premium || record.premiumreward() >= level);
    };
    responseReceived_ = false;
    busyUntil_ = Clock::SecondsSinceStart() + kRequestTimeoutSeconds;
    return ++requestId_;
}

bool LGBattlePassManager::TryAcceptReply(int requestId, proto::RetCode code) {
    // A reply after the timeout is still accepted if no other request has begun since.
    if (requestId != requestId_) return false;
    if (code != proto::SUCCESS) {
        // A failed request changes no records, so the manager is free at once.
        busyUntil_ = 0;
        return false;
    }
    responseReceived_ = true;
    // The records may have come before the reply, in which case no further event would end the
    // wait.
    OnServerProgressChanged();
    return true;
}

void LGBattlePassManager::OnServerProgressChanged() {
    // IsBusy() is tested before the call because haveRecordsArrived_ is empty until the first
    // request, and calling an empty std::function throws.
    if (responseReceived_ && IsBusy() && haveRecordsArrived_(LG::Data().UpdateData().battlepass())) ResetRequests();
}

void LGBattlePassManager::ResetRequests() {
    responseReceived_ = false;
    busyUntil_ = 0;
    // Replies that are still on their way no longer match. A reply being handled in TryAcceptReply
    // has already passed that test and stays accepted.
    ++requestId_;
}

const ConfPvpShop* LGBattlePassManager::GetPremiumShop() {
    const auto& rows = ConfTable<ConfPvpShop>().GetList();
    const auto row = std::ranges::find(rows, kPremiumPassPurchaseType, &ConfPvpShop::PurchaseType);
    // Points into the config table; null if no row has this purchase type.
    return row == rows.end() ? nullptr : &*row;
}
