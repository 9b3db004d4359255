#include "league/LGBattlePassManager.h"

#include <algorithm>

#include "core/ActionManager.h"
#include "core/AppCallbacks.h"
#include "core/Text.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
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
    listening_.Add(ActionManager::UpdateData::RefreshBattlePass, this, &LGBattlePassManager::OnServerProgressChanged);
}

bool LGBattlePassManager::IsBusy() const { return Clock::SecondsSinceStart() < busyUntil_; }

std::string LGBattlePassManager::GetClaimTipKey(const LGBattlePassProgress& progress, int rewardLevel, bool premium,
                                                bool busy) {
    const std::string start = "cs_lg_battlepass_";
    if (busy) return start + "claim_busy";
    if (!progress.valid || !progress.active) return start + "claim_expired";
    const auto row = std::ranges::find(progress.rewards, rewardLevel, &ConfPvpBattlePassReward::Level);
    if (row == progress.rewards.end() || IsBlank(premium ? (*row)->Reward2 : (*row)->Reward1))
        return start + "no_reward";
    const bool isReached = progress.currentLevel >= rewardLevel;
    if (premium && !progress.premiumUnlocked) return start + (isReached ? "claim_premium" : "claim_premium_level");
    if (!isReached) return start + "claim_level";
    const int claimed = premium ? progress.data.premiumreward() : progress.data.normalreward();
    return progress.DueRewardCount(**row, claimed) > 0 ? "" : start + "claim_claimed";
}

void LGBattlePassManager::ClaimAll(int rewardLevel, bool premium, std::function<void(const Rewards&)> show) {
    const auto progress = LGBattlePassProgress::Now();
    const std::string refusal = GetClaimTipKey(progress, rewardLevel, premium, IsBusy());
    if (!refusal.empty()) return ShowTip(refusal, rewardLevel);
    const int request = BeginRequest(progress, true);
    LG::Network().SendClaimBattlePassReward(
        progress.currentLevel, [this, request, show = std::move(show)](proto::RetCode code, const auto& reply) {
            if (!AcceptReply(request, code)) return;
            if (!reply->rewards().empty()) show(reply->rewards());
            ActionManager::UpdateData::RefreshBattlePass.Raise();
            ActionManager::Common::RefreshRedDot.Raise();
        });
}

void LGBattlePassManager::Upgrade(std::function<void()> success) {
    const auto progress = LGBattlePassProgress::Now();
    if (IsBusy() || !progress.CanBuyLevel()) return;
    if (LG::Data().GetResouceCount(ConfPvpResourceEnum::DIAMOND) < progress.Price()) return ShowTip("cs_lack_diamond");
    const int request = BeginRequest(progress, false);
    LG::Network().SendUpgradeBattlePass(
        [this, request, success = std::move(success)](proto::RetCode code, const auto&) {
            if (!AcceptReply(request, code)) return;
            ActionManager::UpdateData::RefreshBattlePass.Raise();
            success();
        });
}

int LGBattlePassManager::BeginRequest(const LGBattlePassProgress& progress, bool claim) {
    const int level = progress.currentLevel, round = progress.data.round();
    const std::int64_t points = progress.data.point() + progress.requiredPoint - progress.progressPoint;
    isSettled_ = [=, premium = progress.premiumUnlocked](const proto::BattlePass& now) {
        if (now.round() != round) return true;
        if (!claim) return now.point() >= points;
        return now.normalreward() >= level && (!premium || now.premiumreward() >= level);
    };
    responseReceived_ = false;
    busyUntil_ = Clock::SecondsSinceStart() + kRequestTimeoutSeconds;
    return ++requestId_;
}

bool LGBattlePassManager::AcceptReply(int requestId, proto::RetCode code) {
    if (requestId != requestId_) return false;
    if (code != proto::SUCCESS) {
        busyUntil_ = 0;
        return false;
    }
    responseReceived_ = true;
    OnServerProgressChanged();
    return true;
}

void LGBattlePassManager::OnServerProgressChanged() {
    if (responseReceived_ && IsBusy() && isSettled_(LG::Data().UpdateData().battlepass())) ResetRequests();
}

void LGBattlePassManager::ResetRequests() {
    responseReceived_ = false;
    busyUntil_ = 0;
    ++requestId_;
}

const ConfPvpShop* LGBattlePassManager::GetPremiumShop() {
    const auto& rows = ConfTable<ConfPvpShop>().GetList();
    const auto row = std::ranges::find(rows, kPremiumPass, &ConfPvpShop::PurchaseType);
    return row == rows.end() ? nullptr : &*row;
}
