// What a golfer can reach, and is rewarded for: GameLogic::Target() for the targets of a season, Honor(), Achv() for
// achievements, BattlePass(), and XmasMgr() for the seasonal tree.
#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "data/conf/ConfEnumTypes.h"
#include "engine/base/NamedEnum.h"
#include "facade/GameLogic.h"
#include "facade/Items.h"

class Date;
struct BattlePassData;
struct ConfAchv;
struct ConfAchvPointReward;
struct ConfBattlePassReward;
struct ConfXmasRewardPool;
struct DateTime;
struct MatchSchedule;
struct PlayerData;

// What actions on the seasonal tree return.
NAMED_ENUM(XmasError, Success = 0, LackGoods = 1, TodayReachLimit = 2, NoConf = 3, NotOpen = 4, TaskNotFinished = 5,
           TaskAlreadyClaimed = 6);

namespace GameLogic {
class ITargetManager {
public:
    virtual ~ITargetManager() = default;
    virtual void CheckTarget(MatchSchedule*, PlayerData*) {}
    virtual void CheckTarget(TargetType, int /*value*/, bool /*isRank*/) {}
};

class IHonorManager {
public:
    virtual ~IHonorManager() = default;
    virtual void LogHonor(ConfHonorEnum, bool /*addEvent*/) {}
    virtual int GetHonorCount(int /*honorId*/) { return 0; }
    virtual bool HasHonor(int /*honorId*/) { return false; }
};

class IAchievementManager {
public:
    virtual ~IAchievementManager() = default;
    virtual void ClearAllAchv() {}
    // Adds a positive value to the trigger's counter. A negative value stands for a record, for example -250 for a
    // drive of 250 yards: the counter keeps the largest record with saveMax, otherwise the smallest.
    virtual void DoAchvUpdate(ConfAchvTriggerEnum, int /*value*/, bool /*saveMax*/) {}
    virtual int GetAchvSaveValue(int /*confAchvId*/) { return 0; }
    virtual int GetAchvSaveValue(const ConfAchv*) { return 0; }
    virtual int GetAchvSaveValue(ConfAchvTriggerEnum) { return 0; }
    virtual bool IsAchvFinish(int /*confAchvId*/) { return false; }
    virtual bool IsAchvFinish(const ConfAchv*) { return false; }
    virtual int GetAchvGroupFinishCount(int /*groupId*/) { return 0; }
    virtual bool IsAchvPointGet(int /*confAchvId*/) { return false; }
    virtual bool IsAchvPointGet(const ConfAchv*) { return false; }
    virtual bool ClaimAchvPoint(int /*confAchvId*/) { return false; }
    virtual bool ClaimAchvPoint(const ConfAchv*) { return false; }
    virtual int GetAchvPointsSum() { return 0; }
    virtual int IsPointRewardGet(int /*confAchvPointRewardId*/) { return 0; }  // 1 or more: the reward was claimed
    virtual bool ReceivePointReward(int /*confAchvPointRewardId*/) { return false; }
    virtual bool ReceivePointReward(const ConfAchvPointReward*) { return false; }
    virtual bool ReceivePointReward(int /*confId*/, int /*needPoint*/, const ItemData& /*reward*/) { return false; }
    virtual bool IsAchvPointCanGet(const ConfAchv*) { return false; }
    virtual bool IsAchvPointGroupCanGet(int /*groupId*/) { return false; }
    virtual bool IsAchvPointAllCanGet() { return false; }
    virtual bool IsAchvRewardCanGet(const ConfAchvPointReward*) { return false; }
    virtual bool IsAchvRewardAllCanGet() { return false; }
};

class IBattlePassManager {
public:
    virtual ~IBattlePassManager() = default;
    virtual void AddPoint(int /*point*/, bool /*save*/) {}
    virtual void GetBattlePass(std::function<void(BattlePassData&)> /*successCallback*/) {}
    // Returns the reward that a level would bring now, reached or not. Empty for a reward that has to wait, such as
    // energy for a golfer whose energy is full.
    virtual std::vector<ItemData> GetObtainableRewards(const ConfBattlePassReward& /*row*/, bool /*isPremium*/) {
        return {};
    }
    // Position 1 is the free reward, 2 the premium one. Returns nothing when the claim is refused.
    virtual std::optional<std::vector<ItemData>> ClaimBattlePassReward(int /*level*/, int /*position*/) { return {}; }
    virtual void UnlockBattlePassPremium() {}
    virtual const ConfBattlePassReward* GetNowLevelConfig() { return nullptr; }
    virtual const ConfBattlePassReward* GetNextLevelConfig() { return nullptr; }
    virtual void IsBattlePassAllCanGet(std::function<void(bool)> /*hasCanGetCallback*/, bool /*passAd*/,
                                       const BattlePassData* /*battlePassDataOld*/) {}
    virtual std::vector<const ConfBattlePassReward*> GetBattlePassRewardList() { return {}; }
    virtual const ConfBattlePassReward* GetBattlePassRewardConfig(int /*level*/) { return nullptr; }
    virtual bool UpgradeBattlePass() { return false; }
    virtual std::vector<ItemData> ClaimAllBattlePassReward() { return {}; }
    virtual int GetUpgradeDiamondNeed() { return 0; }
    virtual int GetUpgradePointNeed() { return 0; }
    virtual void SetNowBattlePassExpire() {}
};

class IXmasManager {
public:
    virtual ~IXmasManager() = default;
    virtual void TryResetXmas(const DateTime&) {}
    virtual XmasError LightTree(std::vector<ItemData>& /*rewardList*/) { return XmasError::NotOpen; }
    virtual int GetLightTreeCount() { return 0; }
    virtual bool IsTreeLight(const ConfXmasRewardPool*) { return false; }
    virtual bool AvaiableLightTree() { return false; }
    virtual bool AvaialbeClaimTask(int /*tid*/) { return false; }
    virtual void FinishTask(ConfXmasTaskEnum) {}
    virtual XmasError ClaimTask(ConfXmasTaskEnum, std::vector<ItemData>& /*outRewardList*/) {
        return XmasError::NotOpen;
    }
    virtual XmasError ExchangeItemBySock(int /*confId*/, std::optional<ItemData>& /*exchangedItem*/) {
        return XmasError::NotOpen;
    }
    virtual void AddMatchCount() {}
    virtual void CheckDate(const Date&) {}  // on 24 December of the career, finishes the task for that date
    virtual bool IsTaskFinished(int /*tid*/) { return false; }
    virtual bool IsTaskClaimed(int /*tid*/) { return false; }
};
}  // namespace GameLogic
