// The player's resources in the league, such as gold and cups.
#pragma once

#include <cstdint>

#include "core/Singleton.h"
#include "data/conf/ConfEnumTypes.h"

class LGBagManager : public Singleton<LGBagManager> {
public:
    std::int64_t GetResourcesCount(ConfPvpResourceEnum resource) const;
    // With `showTip`, a tip names the resource when it is not enough.
    bool IsResourcesEnough(ConfPvpResourceEnum resource, int cost, bool showTip) const;
};
