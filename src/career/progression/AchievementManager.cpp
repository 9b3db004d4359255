/*
 * Records one number per trigger in the account's achievementData and works out the rest from it
 * on demand. Nothing stores that an achievement is finished: each query compares the trigger's
 * current value with the row's threshold again. Claiming has its own records. ClaimAchvPoint
 * stores the points of an achievement, the sum of these is compared with the NeedPoint of a reward
 * box, and ReceivePointReward grants the box and marks it. Recording progress doesn't call
 * SaveData, whereas both kinds of claim do.
 */
#include "career/progression/AchievementManager.h"

#include <algorithm>
#include <climits>

#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "core/Numbers.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfigManger.h"
#include "data/conf/GoalRules.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "facade/Belongings.h"
#include "facade/RewardUtil.h"
#include "facade/ScopedSave.h"

namespace GameLogic {
namespace {
AchievementData& AchvData() { return FastLink::GameData().achievementData; }
}  // namespace

void AchievementManager::ClearAllAchv() { AchvData() = {}; }

// ── recording progress ──

void AchievementManager::DoAchvUpdate(ConfAchvTriggerEnum triggerId, int value, bool saveMax) {
    // The sign of the value chooses the mode. A positive value is added to the counter. A negative
    // one reports its absolute amount as a possible new record: -30 with saveMax turns a stored 25
    // into 30 and leaves a stored 40 alone. Zero does nothing. INT_MIN has no positive counterpart
    // in an int, hence the limit at -INT_MAX.
    if (value > 0) AchvAdd(triggerId, value);
    if (value < 0) AchvChange(triggerId, -std::max(value, -INT_MAX), saveMax);
}

void AchievementManager::AchvAdd(ConfAchvTriggerEnum trigger, int count) {
    int& value = AchvData().dataDic[trigger];
    value = SumWithoutOverflow(value, count);
    ActionManager::Common::RefreshRedDot.RaiseLater();
}

void AchievementManager::LowerCounterBy(ConfAchvTriggerEnum trigger, int count) {
    // Find doesn't create an entry, so a trigger that was never recorded stays that way instead of
    // getting a value of 0.
    int* const value = AchvData().dataDic.Find(trigger);
    if (!value) return;
    std::int64_t minValue = 0;  // the highest goal reached; below it, a finished achievement would be unfinished again
    for (const ConfAchv& row : ConfTable<ConfAchv>().GetList()) {
        if (row.TriggrId != trigger) continue;
        const std::int64_t threshold = GoalRules::ParseThreshold(row.Condition).value_or(0);
        // With goals at 5, 10 and 20, a counter of 12 lowered by 4 stops at 10 instead of 8, and
        // lowered by 1 it becomes 11. With no goal reached yet, it stops at 0.
        if (threshold <= *value) minValue = std::max(minValue, threshold);
    }
    *value = static_cast<int>(std::max(minValue, std::int64_t{*value} - count));
}

void AchievementManager::AchvChange(ConfAchvTriggerEnum trigger, int count, bool saveMax) {
    auto& values = AchvData().dataDic;
    if (int* value = values.Find(trigger)) {
        *value = saveMax ? std::max(*value, count) : std::min(*value, count);
    } else {
        // The first value is stored as it is. Compared with an assumed 0, a lowest value could
        // never rise above 0.
        values[trigger] = count;
    }
}

// ── queries ──

int AchievementManager::GetAchvSaveValue(ConfAchvTriggerEnum achvTriggerId) {
    return AchvData().dataDic.Get(achvTriggerId, 0);
}
int AchievementManager::GetAchvSaveValue(const ConfAchv* confAchv) {
    return confAchv ? GetAchvSaveValue(confAchv->TriggrId) : 0;
}
int AchievementManager::GetAchvSaveValue(int confAchvId) {
    const ConfAchv* confAchv = ConfTable<ConfAchv>().GetByID(confAchvId);
    if (!confAchv) {
        GolfDebug::LogError("AchievementManager , GetAchvSaveValue , confAchv == null , confAchvId = ", confAchvId);
    }
    return GetAchvSaveValue(confAchv);
}

bool AchievementManager::IsAchvFinish(const ConfAchv* confAchv) {
    if (!confAchv) return false;
    // Without a recorded value the achievement is unfinished. Reading it as 0 would finish a goal
    // that asks for a low value before anything has been done for it.
    const int* value = AchvData().dataDic.Find(confAchv->TriggrId);
    if (!value) return false;
    const auto threshold = GoalRules::ParseThreshold(confAchv->Condition);
    if (!threshold) {
        GolfDebug::LogError("AchievementManager , IsAchvFinish , Condition = ", confAchv->Condition,
                            " , confAchvId = ", confAchv->Id);
        return false;
    }
    return GoalRules::IsReached(confAchv->CompareType, *value, *threshold);
}
bool AchievementManager::IsAchvFinish(int confAchvId) {
    const ConfAchv* confAchv = ConfTable<ConfAchv>().GetByID(confAchvId);
    if (!confAchv) {
        GolfDebug::LogError("AchievementManager , IsAchvFinish , confAchv == null , confAchvId = ", confAchvId);
    }
    return IsAchvFinish(confAchv);
}

std::vector<const ConfAchv*> AchievementManager::GetGroupList(int groupId) {
    // The groups hold pointers to table rows, so they are built again when the tables have
    // changed. The initial -1 makes the first call build them.
    if (tablesVersion_ != ConfigManger::Instance().TableChangeCount()) {
        tablesVersion_ = ConfigManger::Instance().TableChangeCount();
        groupListDic.clear();
        for (const ConfAchv& row : ConfTable<ConfAchv>().GetList()) groupListDic[row.GroupId].push_back(&row);
    }
    if (const auto* list = groupListDic.Find(groupId)) return *list;
    GolfDebug::LogError("AchievementManager , GetGroupList , groupListDic.ContainsKey(groupId) == false , groupId = ",
                        groupId);
    return {};
}

int AchievementManager::GetAchvGroupFinishCount(int groupId) {
    const auto list = GetGroupList(groupId);
    return static_cast<int>(std::count_if(list.begin(), list.end(), [this](auto* row) { return IsAchvFinish(row); }));
}

// The entry itself marks the claim, not its value, so an achievement worth 0 points can be claimed
// only once too.
bool AchievementManager::IsAchvPointGet(int confAchvId) { return AchvData().pointGetDict.contains(confAchvId); }
bool AchievementManager::IsAchvPointGet(const ConfAchv* confAchv) { return confAchv && IsAchvPointGet(confAchv->Id); }

bool AchievementManager::IsAchvPointCanGet(const ConfAchv* confAchv) {
    return confAchv && !IsAchvPointGet(confAchv) && IsAchvFinish(confAchv);
}
bool AchievementManager::IsAchvPointGroupCanGet(int groupId) {
    const auto list = GetGroupList(groupId);
    return std::any_of(list.begin(), list.end(), [this](auto* row) { return IsAchvPointCanGet(row); });
}
bool AchievementManager::IsAchvPointAllCanGet() {
    const auto& list = ConfTable<ConfAchv>().GetList();
    return std::any_of(list.begin(), list.end(), [this](const auto& row) { return IsAchvPointCanGet(&row); });
}

int AchievementManager::GetAchvPointsSum() {
    int sum = 0;
    // Adds the points as they were at the time of each claim. A later change of Points in the
    // table doesn't alter what has been collected.
    for (const auto& [id, points] : AchvData().pointGetDict) sum += points;
    return sum;
}
int AchievementManager::IsPointRewardGet(int confAchvPointRewardId) {
    // Returns the number of points stored when the box was received, or 0 if it wasn't. Callers
    // take a value of 1 or more as received.
    return AchvData().pointRewardGetDic.Get(confAchvPointRewardId, 0);
}
bool AchievementManager::IsAchvRewardCanGet(const ConfAchvPointReward* confAchvPointReward) {
    return confAchvPointReward && GetAchvPointsSum() >= confAchvPointReward->NeedPoint &&
           IsPointRewardGet(confAchvPointReward->Id) < 1;
}
bool AchievementManager::IsAchvRewardAllCanGet() {
    const auto& list = ConfTable<ConfAchvPointReward>().GetList();
    return std::any_of(list.begin(), list.end(), [this](const auto& row) { return IsAchvRewardCanGet(&row); });
}

// ── claiming ──

bool AchievementManager::ClaimAchvPoint(const ConfAchv* confAchv) {
    if (!confAchv || IsAchvPointGet(confAchv)) return false;
    AchvData().pointGetDict[confAchv->Id] = confAchv->Points;
    ActionManager::Common::RefreshRedDot.RaiseLater();
    SaveData(FastLink::GameData());
    return true;
}
bool AchievementManager::ClaimAchvPoint(int confAchvId) {
    const ConfAchv* confAchv = ConfTable<ConfAchv>().GetByID(confAchvId);
    if (!confAchv) GolfDebug::LogError("AchievementManager.ClaimAchvReward: confAchvId = ", confAchvId);
    return ClaimAchvPoint(confAchv);
}

bool AchievementManager::ReceivePointReward(int confAchvPointRewardId) {
    // Only this overload refuses a box that was already received. Whoever calls the other two has
    // to check that first.
    if (IsPointRewardGet(confAchvPointRewardId) >= 1) return false;
    const ConfAchvPointReward* conf = ConfTable<ConfAchvPointReward>().GetByID(confAchvPointRewardId);
    if (!conf) {
        GolfDebug::LogError("AchievementManager.ReceivePointReward, confAchvPointRewardId = ", confAchvPointRewardId);
    }
    return ReceivePointReward(conf);
}
bool AchievementManager::ReceivePointReward(const ConfAchvPointReward* confAchvPointReward) {
    if (!confAchvPointReward) return false;
    // A reward text that can't be read returns false here, before the box is marked, so it isn't
    // used up.
    const auto reward = RewardUtil::StrToReward(confAchvPointReward->Reward);
    return reward && ReceivePointReward(confAchvPointReward->Id, confAchvPointReward->NeedPoint, *reward);
}
bool AchievementManager::ReceivePointReward(int confId, int needPoint, const ItemData& reward) {
    ScopedSave scopedSave;
    Item().AddOneItem(reward, ItemChangeReason::Achievement, false, true);
    AchvData().pointRewardGetDic[confId] = needPoint;
    ActionManager::Common::RefreshRedDot.RaiseLater();
    SaveData(FastLink::GameData());
    return true;
}
}  // namespace GameLogic
