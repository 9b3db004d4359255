/*
 * Keeps the event's daily progress in the role's save: a lamp count, a map of finished tasks and a
 * match counter. AddMatchCount and CheckDate record tasks through FinishTask, ClaimTask pays them
 * out, LightTree turns a candy into socks and prizes, and ExchangeItemBySock trades one configured
 * item for another. All of these payouts are refused while the activity is closed, but the daily
 * reset and the match counter run regardless. LightTree and ClaimTask use the saved day as it
 * stands, so TryResetXmas has to run for the current day before them.
 */
#include "career/progression/XmasManager.h"

#include <algorithm>

#include "core/Numbers.h"
#include "core/RandUtil.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/Belongings.h"
#include "facade/Refusal.h"
#include "facade/RewardUtil.h"
#include "facade/ScopedSave.h"
#include "services/ActivityManager.h"

namespace GameLogic {
bool XmasManager::IsOpen() { return ActivityManager::IsActivityOpen(ActivityID::christmas); }

// On a new day, resets lamps, tasks and the gift pack. Tasks that were finished but not claimed are rewarded now.
void XmasManager::TryResetXmas(const DateTime& now) {
    ::RoleData& role = FastLink::RoleData();
    if (Date(now).IsSameDay(role.XmasResetDate)) return;
    // A copy, taken before the reset empties the map, because the loop below still needs
    // yesterday's entries.
    const auto finishedTasks = role.XmasTodayFinisedTasks;
    role.XmasReset(Date(now));
    const ScopedSave scopedSave;
    for (const auto& [id, claimed] : finishedTasks) {
        // Claimed tasks map to null like ids without a row, so neither is paid here.
        const ConfXmasTask* const conf = claimed ? nullptr : ConfTable<ConfXmasTask>().GetByID(id);
        if (conf) Item().AddReward(conf->Reward, ItemChangeReason::XMas, false);
    }
}

// ── lamps ──

int XmasManager::GetLightTreeCount() { return FastLink::RoleData().XmasLightTodayTreeCount; }
// Lamps light in the order of Day: with a count of 3, the rows for days 1 to 3 are lit and day 4
// is not. A null row counts as unlit.
bool XmasManager::IsTreeLight(const ConfXmasRewardPool* confXmasRewardPool) {
    return confXmasRewardPool && GetLightTreeCount() >= confXmasRewardPool->Day;
}
bool XmasManager::AvaiableLightTree() { return GetLightTreeCount() < ConfConst::XMAS_ONEDAY_LIGHT; }

// Every check comes before the first change, and a refusal leaves rewardList empty.
XmasError XmasManager::LightTree(std::vector<ItemData>& rewardList) {
    rewardList.clear();
    ::RoleData& role = FastLink::RoleData();
    if (!IsOpen()) return XmasError::NotOpen;
    if (Item().GetGoodCount(ConfGoodsEnum::XMAS_CANDY) < 1) return XmasError::LackGoods;
    if (!AvaiableLightTree()) return XmasError::TodayReachLimit;
    const auto& pools = ConfTable<ConfXmasRewardPool>().GetList();
    // Day numbers the lamps from 1, so a count of 0 looks for the row with Day 1.
    const auto pool = std::find_if(pools.begin(), pools.end(),
                                   [&](const auto& row) { return row.Day == role.XmasLightTodayTreeCount + 1; });
    if (pool == pools.end()) return XmasError::NoConf;

    ScopedSave scopedSave;
    const ItemData candy(ConfItemTypeEnum::GOODS, static_cast<int>(ConfGoodsEnum::XMAS_CANDY), 1);
    // The candy is paid before the counter moves, so a failed payment lights no lamp.
    if (!Item().CostItem(candy, ItemChangeReason::XMas)) return XmasError::LackGoods;
    ++role.XmasLightTodayTreeCount;

    auto prizes = Refusal::UsableItems(RewardUtil::StrToRewardList(pool->Reward));
    Utility::Shuffle(prizes);
    // Moves the useless prizes to the back, so that the cut below drops them first. The partition
    // is stable and thus keeps the shuffled order within both groups.
    std::ranges::stable_partition(prizes, [](const ItemData& prize) { return !Refusal::ReasonKeyIfUseless(prize); });
    // The number of prizes is not random: it is the number of values from MinCount to MaxCount.
    const auto count = static_cast<std::size_t>(std::max(0, pool->MaxCount - pool->MinCount + 1));
    // Taking the smaller size means the list is cut but never padded with blank items. With
    // MinCount 1 and MaxCount 3, five prizes become three, while two stay two.
    prizes.resize(std::min(prizes.size(), count));
    const int socks = RandUtil::Range(pool->MinSock, pool->MaxSock + 1);
    rewardList.emplace_back(ConfItemTypeEnum::GOODS, static_cast<int>(ConfGoodsEnum::XMAS_SOCK), socks);
    rewardList.insert(rewardList.end(), prizes.begin(), prizes.end());
    Item().AddItem(rewardList, ItemChangeReason::XMas, true);
    return XmasError::Success;
}

// ── tasks ──

bool XmasManager::IsTaskFinished(int tid) { return FastLink::RoleData().XmasTodayFinisedTasks.contains(tid); }
// The map holds three states: no entry is unfinished, false is finished and true is claimed. An
// unfinished task also reads as unclaimed here, which is why AvaialbeClaimTask asks both
// questions.
bool XmasManager::IsTaskClaimed(int tid) { return FastLink::RoleData().XmasTodayFinisedTasks.Get(tid, false); }
bool XmasManager::AvaialbeClaimTask(int tid) { return IsTaskFinished(tid) && !IsTaskClaimed(tid); }

void XmasManager::FinishTask(ConfXmasTaskEnum tid) {
    if (!IsOpen()) return;
    // Has to come before the lookup: an entry left from yesterday would otherwise hide today's
    // finish.
    TryResetXmas(TimeUtils::UtcNow());  // the home page may not have noticed midnight yet
    const int id = static_cast<int>(tid);
    // Writing false over an existing true would make a claimed task claimable again on the same
    // day.
    if (!IsTaskFinished(id)) FastLink::RoleData().XmasTodayFinisedTasks[id] = false;
}

void XmasManager::AddMatchCount() {
    ::RoleData& role = FastLink::RoleData();
    // The 20th match triggers the task. The counter then restarts from 0, even if FinishTask
    // recorded nothing.
    if (++role.XmasMatchCount >= kMatchesForTask) {
        FinishTask(ConfXmasTaskEnum::FINISH_MATCH20);
        role.XmasMatchCount = 0;
    }
}

void XmasManager::CheckDate(const Date& date) {
    // The year is ignored. Repeated calls on the day are harmless, since FinishTask leaves an
    // existing entry alone.
    if (date.SameMonthDay(12, 24)) FinishTask(ConfXmasTaskEnum::REACH_DATE1224);
}

XmasError XmasManager::ClaimTask(ConfXmasTaskEnum tid, std::vector<ItemData>& outRewardList) {
    outRewardList.clear();
    const int id = static_cast<int>(tid);
    if (!IsOpen()) return XmasError::NotOpen;
    if (!IsTaskFinished(id)) return XmasError::TaskNotFinished;
    if (IsTaskClaimed(id)) return XmasError::TaskAlreadyClaimed;
    const ConfXmasTask* conf = ConfTable<ConfXmasTask>().GetByID(id);
    // A missing row and an unreadable reward both end as NoConf, before anything is changed.
    const auto reward = conf ? RewardUtil::StrToReward(conf->Reward) : std::nullopt;
    if (!reward) return XmasError::NoConf;

    ScopedSave scopedSave;
    Item().AddOneItem(*reward, ItemChangeReason::XMas, false, true);
    // Besides blocking a second claim, this true stops TryResetXmas from paying the task again on
    // the next day.
    FastLink::RoleData().XmasTodayFinisedTasks[id] = true;
    outRewardList.push_back(*reward);
    SaveData(FastLink::RoleData());
    return XmasError::Success;
}

// ── socks ──

XmasError XmasManager::ExchangeItemBySock(int confId, std::optional<ItemData>& exchangedItem) {
    exchangedItem.reset();
    if (!IsOpen()) return XmasError::NotOpen;
    const ConfXmasExchange* conf = ConfTable<ConfXmasExchange>().GetByID(confId);
    // The price is whatever item SrcReward names; nothing here insists on socks.
    const auto cost = conf ? RewardUtil::StrToReward(conf->SrcReward) : std::nullopt;
    const auto reward = conf ? RewardUtil::StrToReward(conf->TargetReward) : std::nullopt;
    if (!cost || !reward) return XmasError::NoConf;
    if (!Item().CheckGoodEnough(cost->id, ClampToInt(cost->count))) return XmasError::LackGoods;
    ScopedSave scopedSave;
    // The reward is added only once the payment has gone through.
    if (!Item().CostItem(*cost, ItemChangeReason::XMas)) return XmasError::LackGoods;
    Item().AddOneItem(*reward, ItemChangeReason::XMas, false, true);
    exchangedItem = reward;
    return XmasError::Success;
}
}  // namespace GameLogic
