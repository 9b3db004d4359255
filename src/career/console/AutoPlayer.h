// An automatic player, who presses Next through a whole career. The program's clock doesn't move by itself, so this
// player moves it: by a minute for each press, to the end of each cooldown and, if keen, by a day for each season.
#pragma once

#include "engine/base/NamedEnum.h"
#include "facade/Seasons.h"

// `careless` only answers what comes up between two presses. `sensible` also restores energy and form, assigns training
// points, upgrades clubs and talents, and plays the tours and the celebrity cup. `keen` also hires trainers, starts
// special trainings, claims rewards, spends the golfer's money, chooses special balls, and plays one season a day.
NAMED_ENUM(PlayerKind, careless = 0, sensible = 1, keen = 2);

// Does what the Next button on the home screen does, and waits until the career step is over.
GameState PressNextButton();

class AutoPlayer {
public:
    explicit AutoPlayer(PlayerKind kind) : kind_(kind) {}
    // Waits for the end of a cooldown, then presses Next. `cooldownSeconds` receives the seconds of that wait.
    GameState Next(double& cooldownSeconds);
    // Trains, claims, buys and plays side competitions, as this kind of player does between two presses. Call it after
    // reading the results of the last press.
    void ManageGolfer();

private:
    PlayerKind kind_;
    int age_ = 0;  // the golfer's, at the last press
};
