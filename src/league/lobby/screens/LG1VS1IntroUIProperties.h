// Says which level of head-to-head matches LG1VS1IntroUI explains. The level's card in the lobby opens that screen.
#pragma once

#include "data/conf/ConfPvpMatches.h"
#include "ui/framework/Screen.h"

struct LG1VS1IntroUIProperties final : PanelProperties {
    explicit LG1VS1IntroUIProperties(const ConfPvpMatch1vs1* confMatch = nullptr) : ConfMatch(confMatch) {}
    const ConfPvpMatch1vs1* ConfMatch;
};
