/*
 * Compares the player's cups with the match table to find boxes that can be opened; the red dot
 * checks the whole range of levels.
 */
#include "league/LGLevels.h"

#include <algorithm>

#include "data/conf/ConfPvpMatches.h"
#include "data/conf/ConfigManger.h"
#include "net/LGUpdateDataManager.h"

bool LGLevels::IsLevelBoxCanGet(int matchId) {
    const ConfPvpMatch1vs1* const level = ConfTable<ConfPvpMatch1vs1>().GetByID(matchId);
    const proto::UpdateListData& lists = LGUpdateDataManager::Instance().UpdateListData();
    // Reaching the required number is enough: with ReqTrophy 10, 10 cups open the box and 9 don't.
    return level && !PlayerRecords::IsCupRewardGet(lists, matchId) &&
           PlayerRecords::GetCup(lists, matchId) >= level->ReqTrophy;
}

bool LGLevels::HasClaimableBoxBetween(int firstLevel, int lastLevel) {
    return std::ranges::any_of(ConfTable<ConfPvpMatch1vs1>().GetList(), [=](const ConfPvpMatch1vs1& row) {
        return row.Level >= firstLevel && row.Level <= lastLevel && IsLevelBoxCanGet(row.Id);
    });
}

bool LGLevels::HasMainMatchRedDot() { return HasClaimableBoxBetween(1, MaxLevel()); }

int LGLevels::MaxLevel() {
    const auto& rows = ConfTable<ConfPvpMatch1vs1>().GetList();
    // Takes the last row as the highest level, so the rows must be sorted by level.
    return rows.empty() ? 1 : rows.back().Level;
}
