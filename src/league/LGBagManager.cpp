/*
 * Reads the player's resources from LGUpdateDataManager and compares them with a cost.
 */
#include "league/LGBagManager.h"

#include "core/AppCallbacks.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfigManger.h"
#include "net/LGUpdateDataManager.h"

std::int64_t LGBagManager::GetResourcesCount(ConfPvpResourceEnum resource) const {
    return LGUpdateDataManager::Instance().GetResouceCount(resource);
}

bool LGBagManager::IsResourcesEnough(ConfPvpResourceEnum resource, int cost, bool showTip) const {
    // A count equal to the cost is enough: 50 pays for 50.
    if (GetResourcesCount(resource) >= cost) return true;
    // If the resource has no config row, the tip still appears, with an empty name.
    const ConfPvpResource* const row = ConfTable<ConfPvpResource>().GetByID(resource);
    if (showTip)
        TheAppCallbacks().ShowTip(Utility::SafeFormat(i18nManager::i18n("cs_lack_item"), row ? row->Name.Text() : ""));
    return false;
}
