// An automatic player, who presses Next through a whole career. The program's clock stands still until somebody moves
// it. This player does: by a minute for each press, to the end of each cooldown and, if keen, by a day for each season.
#pragma once

#include "engine/base/NamedEnum.h"
#include "facade/GameLogic.h"

// `careless` only answers what comes up between two presses. `sensible` also restores energy and form, places training
// points, upgrades clubs and talents, and plays the tours and the celebrity cup. `keen` also hires trainers, starts
// special trainings, claims rewards, spends the golfer's money, chooses special balls, and plays one season a day.
NAMED_ENUM(PlayerManner, careless = 0, sensible = 1, keen = 2);

// Does what the Next button on the home screen does, and waits until the career step is over.
GameState PressNext();

class AutoPlayer {
public:
    explicit AutoPlayer(PlayerManner manner) : manner_(manner) {}
    // Waits for the end of a cooldown, then presses Next. `waited` receives the seconds of that wait.
    GameState Next(double& waited);
    // Does everything that this player does between two presses. Read the results of the last press first.
    void TendTheGolfer();

private:
    PlayerManner manner_;
    int age_ = 0;  // at the last press
};
