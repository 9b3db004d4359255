// The one way onto the green of the challenge, for whoever has its game.
#pragma once

#include "core/GolfDebug.h"
#include "core/IScreens.h"
#include "league/LGMatchManager.h"

namespace GreenChallengeLauncher {
inline constexpr const char* Screen = "LGGreenChallengeUI";

inline void Open() {
    if (!LGMatchManager::Instance().matchGreenGameInfoData || TheScreens().IsPanelShow(Screen)) return;
    if (!TheScreens().ShowPanel(Screen)) GolfDebug::Log("GreenChallengeLauncher , there is no screen ", Screen);
}
}  // namespace GreenChallengeLauncher
