// The one way onto the green of the challenge, for whoever has its game.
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
