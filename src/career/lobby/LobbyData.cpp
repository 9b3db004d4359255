/*
 * Builds the view data for the cooldown table and for a club from configuration rows and the saved
 * club.
 */
#include "career/lobby/LobbyData.h"

#include "core/GolfDebug.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"

std::vector<std::shared_ptr<MatchCdItemData>> UIDataManager::GetSeasonCooldowns() {
    std::vector<std::shared_ptr<MatchCdItemData>> list;
    for (const ConfMatchCD& row : ConfTable<ConfMatchCD>().GetList()) {
        // The list's size before the push is the new row's index, so isDark starts true and
        // alternates. The item keeps a pointer to the row, which must outlive it.
        list.push_back(std::make_shared<MatchCdItemData>(row, static_cast<int>(list.size())));
    }
    return list;
}

std::shared_ptr<BrassieItemData> UIDataManager::GetBrassieItemData(const GolfShaftData* club) {
    // A missing club and a missing row both end up as a null row, so one check covers them.
    const ConfGolfShaftInfo* row = club ? club->InfoCfg() : nullptr;
    if (!row) {
        GolfDebug::LogError("BrassieItem SetData confGolfShaftInfo is null");
        return nullptr;
    }
    return std::make_shared<BrassieItemData>(
        BrassieItemData{.icon = row->Icon, .starCount = club->starCount2, .nameText = club->ShaftTypeName()});
}
