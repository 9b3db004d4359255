// The ways onto a hole and back from it, the same for every kind of match.
#pragma once

#include "engine/canvas/RectTransform.h"
#include "ui/framework/Screen.h"

struct LGFightUIProperties final : PanelProperties {
    explicit LGFightUIProperties(bool playBattleTransition = false) : PlayBattleTransition(playBattleTransition) {}
    bool PlayBattleTransition;  // the screen fades in where a wipe ended; it takes this back when it has done so
};

// A circle of fairway grows out of what was pressed; behind it the screen goes, and the hole opens. LGMatchManager
// holds the game by then.
//     EnterHole("LGWeeklyMatchUI", RectOf(this), RectOf(startBtn))
void EnterHole(const std::string& from, RectTransform* fitPanel, RectTransform* pressed);

// Where the last picture of a hole shrinks to: a widget, or a place in the panel.
struct WayBack {
    Ref<RectTransform> fitPanel, target;
    std::optional<Vec3> place;
};
// Takes that picture, lets `swapScreens` close the hole and show what the player came from, and plays the wipe.
// `finished` comes in any case, also when there is nothing to shrink into.
void LeaveHole(std::function<WayBack()> swapScreens, std::function<void()> finished = nullptr);
