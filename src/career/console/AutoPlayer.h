// Somebody who presses Next all through a career. Real time is the program's clock, which stands still unless moved: a
// press takes a minute, and cool-downs are waited out.
#pragma once

#include "career/facade/GameLogic.h"
#include "engine/base/NamedEnum.h"

// `sensible` does between two presses what the screens invite to; `idle` only presses.
NAMED_ENUM(PlayerManner, sensible = 0, idle = 1);

// What the home screen does behind its Next button.
GameState PressNext();

class AutoPlayer {
public:
    explicit AutoPlayer(PlayerManner manner) : manner_(manner) {}
    // Waits if the golfer has to, and presses. `waited` is in seconds.
    GameState Next(double& waited);
    // To be called after the results of the press were read.
    void TendTheGolfer();

private:
    PlayerManner manner_;
};
