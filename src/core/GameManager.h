// Forwards pause, focus and quit of the program to the event hub, and keeps the current state. The career's GameManager
// is another class (GameLogic::Game).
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
