// The battle pass. During a round of 27 days the player climbs levels with points. Levels have free rewards, and
// premium ones for players who have bought the premium side. All golfers of the account share one pass.
#pragma once

#include "core/Date.h"
#include "core/Singleton.h"
#include "facade/Goals.h"

namespace GameLogic {
class BattlePassManager : public Singleton<BattlePassManager>, public IBattlePassManager {
public:
    void AddPoint(int point, bool save) override;
    void GetBattlePass(std::function<void(BattlePassData&)> successCallback) override;
    std::vector<ItemData> GetObtainableRewards(const ConfBattlePassReward& row, bool isPremium) override;
    std::optional<std::vector<ItemData>> ClaimBattlePassReward(int level, int position) override;
    void UnlockBattlePassPremium() override;
    const ConfBattlePassReward* GetNowLevelConfig() override;
    const ConfBattlePassReward* GetNextLevelConfig() override;
    void IsBattlePassAllCanGet(std::function<void(bool)> hasCanGetCallback, bool passAd,
                               const BattlePassData* battlePassDataOld) override;
    std::vector<const ConfBattlePassReward*> GetBattlePassRewardList() override;
    const ConfBattlePassReward* GetBattlePassRewardConfig(int level) override;
    bool UpgradeBattlePass() override;
    std::vector<ItemData> ClaimAllBattlePassReward() override;
    int GetUpgradeDiamondNeed() override;
    int GetUpgradePointNeed() override;
    void SetNowBattlePassExpire() override;

    // Starts the next round once the current one is over and nothing is left to claim, apart from rewards for videos.
    void StartNextRoundIfDue(const DateTime& now);
};
}  // namespace GameLogic
