// The seasonal tree. Each candy lights one of its 13 lamps and brings prizes and socks; the lamps go out every day.
// Socks are exchanged for items, and daily tasks bring candies. Open only while the web backend lists the activity.
#pragma once

#include "core/Singleton.h"
#include "data/conf/ConfEnumTypes.h"
#include "facade/Goals.h"

namespace GameLogic {
class XmasManager : public Singleton<XmasManager>, public IXmasManager {
public:
    static constexpr int kMatchesForTask = 20;  // for the task FINISH_MATCH20

    void TryResetXmas(const DateTime& now) override;
    XmasError LightTree(std::vector<ItemData>& rewardList) override;
    int GetLightTreeCount() override;
    bool IsTreeLight(const ConfXmasRewardPool* confXmasRewardPool) override;
    bool AvaiableLightTree() override;
    bool AvaialbeClaimTask(int tid) override;
    void FinishTask(ConfXmasTaskEnum tid) override;
    XmasError ClaimTask(ConfXmasTaskEnum tid, std::vector<ItemData>& outRewardList) override;
    XmasError ExchangeItemBySock(int confId, std::optional<ItemData>& exchangedItem) override;
    void AddMatchCount() override;
    void CheckDate(const Date& date) override;
    bool IsTaskFinished(int tid) override;
    bool IsTaskClaimed(int tid) override;

    static bool IsOpen();
};
}  // namespace GameLogic
