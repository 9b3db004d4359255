// Claims the rewards of the league pass and buys its levels, one request at a time. A request that succeeds is over
// when its reply and the changed records have both arrived, in either order, or after 20 seconds.
#pragma once

#include <functional>
#include <string>

#include "core/ActionEvent.h"
#include "core/Singleton.h"
#include "league/LGBattlePassProgress.h"

struct ConfPvpShop;

class LGBattlePassManager : public Singleton<LGBattlePassManager> {
public:
    using Rewards = google::protobuf::RepeatedPtrField<proto::GameItemData>;

    // Create this object before any screen: its listener must end a request before the screens call IsBusy().
    LGBattlePassManager();

    // Claims everything that is due on both sides of the pass. If the reward that was pressed can't be claimed, nothing
    // is claimed, and a tip says why.
    void ClaimAll(int rewardLevel, bool premium, std::function<void(const Rewards& rewards)> showRewards);
    void Upgrade(std::function<void()> onSuccess);  // buys the next level for diamonds
    bool IsBusy() const;
    void ResetRequests();  // replies that are still to come will be ignored

    // The text key of the reason why a reward can't be claimed; empty when it can.
    static std::string GetClaimTipKey(const LGBattlePassProgress& progress, int rewardLevel, bool premium, bool busy);
    static const ConfPvpShop* GetPremiumShop();  // the offer that unlocks the premium side; null when there is none

private:
    int BeginRequest(const LGBattlePassProgress& progress, bool isClaim);
    bool TryAcceptReply(int requestId, proto::RetCode code);  // false: refused, or too late
    void OnServerProgressChanged();

    double busyUntil_ = 0;
    int requestId_ = 0;
    bool responseReceived_ = false;
    std::function<bool(const proto::BattlePass& record)> haveRecordsArrived_;
    ScopedListeners listeners_;
};
