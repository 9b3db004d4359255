// Achievements of the account: one value for each trigger, a counter that grows or a record that is beaten. Points of a
// finished achievement are claimed once; their sum opens reward boxes.
#pragma once

#include "core/Singleton.h"
#include "facade/GameLogic.h"

namespace GameLogic {
class AchievementManager : public Singleton<AchievementManager>, public IAchievementManager {
public:
    void ClearAllAchv() override;
    void DoAchvUpdate(ConfAchvTriggerEnum triggerId, int value, bool saveMax) override;
    void TakeBack(ConfAchvTriggerEnum trigger, int count);  // from a counter; no award is unfinished by it
    int GetAchvSaveValue(int confAchvId) override;
    int GetAchvSaveValue(const ConfAchv* confAchv) override;
    int GetAchvSaveValue(ConfAchvTriggerEnum achvTriggerId) override;
    bool IsAchvFinish(int confAchvId) override;
    bool IsAchvFinish(const ConfAchv* confAchv) override;
    int GetAchvGroupFinishCount(int groupId) override;
    bool IsAchvPointGet(int confAchvId) override;
    bool IsAchvPointGet(const ConfAchv* confAchv) override;
    // Whether the achievement is finished, and whether a box is reached, the caller has tested.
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
    int read_ = -1;  // the tables' count of changes when the groups were made
};
}  // namespace GameLogic
