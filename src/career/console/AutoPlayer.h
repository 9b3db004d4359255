// Somebody who presses Next all through a career. Real time is the program's clock, which stands still unless moved: a
// press takes a minute, and cool-downs are waited out.
#pragma once

#include "engine/base/NamedEnum.h"
#include "facade/GameLogic.h"

// `careless` answers what stands between two presses and never looks after energy and form; `sensible` does, takes what
// is free and plays the tours and the cup beside the career; `keen` also hires trainers, claims everything and spends
// what comes in, a season an evening.
NAMED_ENUM(PlayerManner, careless = 0, sensible = 1, keen = 2);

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
    int age_ = 0;  // at the last press
};
