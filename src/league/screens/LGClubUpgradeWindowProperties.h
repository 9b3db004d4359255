// Says which club LGClubUpgradeWindow shows. Other screens open it with these properties.
#pragma once

#include "data/conf/ConfPvpItems.h"
#include "ui/framework/Screen.h"

struct LGClubUpgradeWindowProperties final : PanelProperties {
    explicit LGClubUpgradeWindowProperties(const ConfPvpClub* confPvpClub = nullptr) : confPvpClub(confPvpClub) {}
    const ConfPvpClub* confPvpClub;
};
