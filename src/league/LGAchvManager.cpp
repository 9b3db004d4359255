/*
 * Works out what the player has earned and claimed by comparing the config tables with the records
 * in LGUpdateDataManager. Achievements are judged by their trigger's counter, boxes by the claimed
 * points, and the red dot combines both.
 */
#include "league/LGAchvManager.h"

#include <algorithm>

#include "data/conf/ConfigManger.h"
#include "league/economy/Awards.h"
#include "net/LGUpdateDataManager.h"

namespace {
const proto::UpdateListData& PlayerLists() { return LGUpdateDataManager::Instance().UpdateListData(); }
}  // namespace

// A trigger without a counter gives 0.
std::int64_t LGAchvManager::GetAchvSaveValue(int trigId) const {
    std::int64_t value = 0;
    for (const auto& counter : PlayerLists().achvstats()) {  // if a trigger has several counters, the last one is used
        if (counter.trigid() == trigId) value = counter.trigvalue();
    }
    return value;
}

bool LGAchvManager::IsAchvFinish(const ConfPvpAchv& achievement) const {
    return Awards::IsEarned(achievement, GetAchvSaveValue(achievement.TriggerId));
}

bool LGAchvManager::IsAchvPointGet(const ConfPvpAchv& achievement) const {
    // The mere presence of a record means that the points were claimed.
    return std::ranges::count(PlayerLists().achv(), achievement.Id, &proto::Achv::aid) > 0;
}

int LGAchvManager::NowPoint() const { return LGUpdateDataManager::Instance().UpdateData().achvpoint().point(); }

const ConfPvpAchvPointReward* LGAchvManager::NextRewardBox() const {
    // Box ids follow the number of opened boxes: after 2 boxes the next is the row with id 3, so
    // the ids must run from 1 without gaps.
    const int openedBoxes = LGUpdateDataManager::Instance().UpdateData().achvpoint().reward();
    return ConfTable<ConfPvpAchvPointReward>().GetByID(openedBoxes + 1);
}

bool LGAchvManager::IsAchvBoxRewardCanGet() const {
    const auto* const box = NextRewardBox();
    return box && NowPoint() >= box->NeedPoint;
}

bool LGAchvManager::HasAchvRedDot() const {
    // The box needs a single lookup, so it is tested before the walk through all achievements.
    return IsAchvBoxRewardCanGet() ||
           std::ranges::any_of(ConfTable<ConfPvpAchv>().GetList(),
                               [this](const auto& achievement) { return IsAchvPointCanGet(achievement); });
}
