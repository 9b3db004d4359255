// The account's achievements. Each trigger has one value: a counter, or the highest or lowest value so far. The points
// of a finished achievement can be claimed once; the sum of all claimed points opens reward boxes.
#pragma once

#include "core/OrderedMap.h"
#include "core/Singleton.h"
#include "data/conf/ConfEnumTypes.h"
#include "facade/Goals.h"

namespace GameLogic {
class AchievementManager : public Singleton<AchievementManager>, public IAchievementManager {
public:
    void ClearAllAchv() override;
    void DoAchvUpdate(ConfAchvTriggerEnum triggerId, int value, bool saveMax) override;
    // Lowers a counter, but not below the highest goal that it has reached: finished achievements stay finished.
    void LowerCounterBy(ConfAchvTriggerEnum trigger, int count);
    int GetAchvSaveValue(int confAchvId) override;
    int GetAchvSaveValue(const ConfAchv* confAchv) override;
    int GetAchvSaveValue(ConfAchvTriggerEnum achvTriggerId) override;
    bool IsAchvFinish(int confAchvId) override;
    bool IsAchvFinish(const ConfAchv* confAchv) override;
    int GetAchvGroupFinishCount(int groupId) override;
    bool IsAchvPointGet(int confAchvId) override;
    bool IsAchvPointGet(const ConfAchv* confAchv) override;
    // ClaimAchvPoint and ReceivePointReward don't check whether the achievement is finished or the box reached.
    bool ClaimAchvPoint(int confAchvId) override;
    bool ClaimAchvPoint(const ConfAchv* confAchv) override;
    int GetAchvPointsSum() override;
    int IsPointRewardGet(int confAchvPointRewardId) override;
    bool ReceivePointReward(int confAchvPointRewardId) override;
    bool ReceivePointReward(const ConfAchvPointReward* confAchvPointReward) override;
    bool ReceivePointReward(int confId, int needPoint, const ItemData& reward) override;
    bool IsAchvPointCanGet(const ConfAchv* confAchv) override;
    bool IsAchvPointGroupCanGet(int groupId) override;
    bool IsAchvPointAllCanGet() override;
    bool IsAchvRewardCanGet(const ConfAchvPointReward* confAchvPointReward) override;
    bool IsAchvRewardAllCanGet() override;

    std::vector<const ConfAchv*> GetGroupList(int groupId);

private:
    void AchvAdd(ConfAchvTriggerEnum trigger, int count);
    void AchvChange(ConfAchvTriggerEnum trigger, int count, bool saveMax);

    OrderedMap<int, std::vector<const ConfAchv*>> groupListDic;
    int tablesVersion_ = -1;  // ConfigManger::TableChangeCount() when the groups were built
};
}  // namespace GameLogic
