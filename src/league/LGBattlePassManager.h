// Claims the presents of the league pass and buys its levels, one request at a time. The answer may come before the
// records that show what it did, or after them: until both are there, the request is not over.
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

    // It has to exist before the first record of a login, and so listens before any screen.
    LGBattlePassManager();

    // One press takes everything that is due on both sides; a tip says why there is nothing.
    void ClaimAll(int rewardLevel, bool premium, std::function<void(const Rewards& rewards)> show);
    void Upgrade(std::function<void()> success);  // to the next level, for diamonds
    bool IsBusy() const;
    void ResetRequests();  // their answers count for nothing any more

    // Why a claim is refused, as the key of a text; blank when it may be sent.
    static std::string GetClaimTipKey(const LGBattlePassProgress& progress, int rewardLevel, bool premium, bool busy);
    static const ConfPvpShop* GetPremiumShop();  // null when it isn't sold

private:
    int BeginRequest(const LGBattlePassProgress& progress, bool claim);
    bool TakeReply(int request, proto::RetCode code);  // false when it was refused or comes too late
    void OnServerProgressChanged();

    double busyUntil_ = 0;
    int requestId_ = 0;
    bool responseReceived_ = false;
    std::function<bool(const proto::BattlePass& now)> isSettled_;
    Listening listening_;
};
