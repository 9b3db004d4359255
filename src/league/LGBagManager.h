// What a league player can pay with.
#pragma once

#include <cstdint>

#include "core/Singleton.h"
#include "data/conf/ConfEnums.h"

class LGBagManager : public Singleton<LGBagManager> {
public:
    std::int64_t GetResourcesCount(ConfPvpResourceEnum resource) const;
    // With a tip about what is missing.
    bool IsResourcesEnough(ConfPvpResourceEnum resource, int cost, bool showTip) const;
};
