// Opens the screen of the green challenge. Does nothing while its game is unknown or the screen is already open.
#pragma once

#include "core/IScreens.h"
#include "league/LGMatchManager.h"

namespace GreenChallengeLauncher {
inline constexpr const char* Screen = "LGGreenChallengeUI";

inline void Open() {
    if (!LGMatchManager::Instance().matchGreenGameInfoData || TheScreens().IsPanelShow(Screen)) return;
    TheScreens().ShowPanel(Screen);
}
}  // namespace GreenChallengeLauncher
