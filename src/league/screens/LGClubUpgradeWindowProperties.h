// Which club LGClubUpgradeWindow shows; other screens open it with this.
#pragma once

#include "data/conf/ConfPvpItems.h"
#include "ui/framework/Screen.h"

struct LGClubUpgradeWindowProperties final : PanelProperties {
    explicit LGClubUpgradeWindowProperties(const ConfPvpClub* confPvpClub = nullptr) : confPvpClub(confPvpClub) {}
    const ConfPvpClub* confPvpClub;
};
