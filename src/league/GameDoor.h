// Opens the screen of a game from wherever the player is: after a login or reconnect that resumes the game, when the
// reply to its start finds them on another screen, or to show the end of a green challenge that they missed. To open a
// hole from the screen with its start button use EnterHole, which adds a wipe.
#pragma once

#include "league/GreenChallengeLauncher.h"

namespace GameDoor {
// Closes the shot screen (LGFightUI) if it is open. LGMatchManager remembers an unfinished game as left.
inline void CloseHole() {
    if (TheScreens().IsPanelShow("LGFightUI")) TheScreens().HidePanel("LGFightUI");
    LGMatchManager::Instance().ClearAllCachedData();
}

template <class Game>
void OpenHole(std::shared_ptr<Game> game) {
    CloseHole();
    LGMatchManager::Instance().Play(std::move(game));
    TheScreens().ShowPanel("LGFightUI");
}
// For the green challenge, whose game must already be in LGMatchManager.
inline void OpenGreen() {
    CloseHole();
    GreenChallengeLauncher::Open();
}
}  // namespace GameDoor
