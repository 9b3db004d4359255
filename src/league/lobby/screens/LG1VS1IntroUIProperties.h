// What a level of head-to-head matches is about: its card in the lobby asks, LG1VS1IntroUI tells.
#pragma once

#include "data/conf/ConfPvpMatches.h"
#include "ui/framework/Screen.h"

struct LG1VS1IntroUIProperties final : PanelProperties {
    explicit LG1VS1IntroUIProperties(const ConfPvpMatch1vs1* confMatch = nullptr) : ConfMatch(confMatch) {}
    const ConfPvpMatch1vs1* ConfMatch;
};
