// Hands the program's pause, focus and quit on to the event hub, and remembers them. The career has a GameManager of
// its own (GameLogic::Game).
#pragma once

#include "core/VantorSingleton.h"

class GameManager : public VantorSingleton<GameManager> {
public:
    bool IsApplicationPause() const { return isApplicationPause; }
    bool IsApplicationFocus() const { return isApplicationFocus; }

    void OnCreate() override;
    void OnDestroy() override;

private:
    void OnApplicationPause(bool paused);
    void OnApplicationFocus(bool focused);
    void OnApplicationQuit();

    bool isApplicationPause = false;
    bool isApplicationFocus = true;
};
