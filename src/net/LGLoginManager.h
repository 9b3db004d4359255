// The way into the online league, and which part of the game the player is in.
#pragma once

#include "core/Singleton.h"

class LGLoginManager : public Singleton<LGLoginManager> {
public:
    enum class GameScene { Loading, PVE, League };  // PVE is the career

    GameScene nowScene = GameScene::Loading;

    // Signs in, with a wait mask meanwhile; one at a time. `jumpPlatformLogin` leaves out the platform's own sign-in.
    // There is no game server yet: the player learns that it cannot be reached.
    void DoPlatformLogin(bool jumpPlatformLogin);

private:
    bool isDoingLogin_ = false;
};
