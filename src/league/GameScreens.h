// Opens the screen of a game, whichever screen the player is on: after a login or reconnect that resumes the game, when
// the player has left the start screen before the server's reply, or to show the end of a green challenge that they
// missed. A screen with a start button uses EnterHole instead, which adds a wipe.
#pragma once

#include "league/GreenChallengeLauncher.h"
#include "league/LGLoginManager.h"

namespace GameScreens {
// False on the loading screen and in the career. On the former, the connection may still be open, so that late replies
// arrive. A game that they start stays closed: the next login resumes it.
inline bool CanOpen() { return LGLoginManager::Instance().nowScene() == LGLoginManager::GameScene::League; }

// Closes the shot screen (LGFightUI) if it is open. LGMatchManager remembers an unfinished game, so that the player can
// return to it.
inline void CloseShotScreen() {
    if (TheScreens().IsPanelShow("LGFightUI")) TheScreens().HidePanel("LGFightUI");
    LGMatchManager::Instance().ClearAllCachedData();
}

template <class Game>
void OpenShotScreen(std::shared_ptr<Game> game) {
    if (!CanOpen()) return;
    CloseShotScreen();
    LGMatchManager::Instance().SetCurrentGame(std::move(game));
    TheScreens().ShowPanel("LGFightUI");
}
// Opens the green challenge, whose game must already be in LGMatchManager.
inline void OpenGreenChallenge() {
    if (!CanOpen()) return;
    CloseShotScreen();
    GreenChallengeLauncher::Open();
}
}  // namespace GameScreens
