// How a game comes to its screen by itself, whatever is shown: a login or a mended line leads back into it, or the
// answer to its start came when the player had gone elsewhere. One that he presses his way to comes with a wipe:
// EnterHole.
#pragma once

#include "league/GreenChallengeLauncher.h"

namespace GameDoor {
// The shot screen goes, if it is there, and the game with it.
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
// LGMatchManager holds its game already.
inline void OpenGreen() {
    CloseHole();
    GreenChallengeLauncher::Open();
}
}  // namespace GameDoor
