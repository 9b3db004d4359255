// The ways onto a hole and back from it, the same for every kind of match.
#pragma once

#include "engine/canvas/RectTransform.h"
#include "league/GameDoor.h"
#include "ui/framework/Screen.h"

struct LGFightUIProperties final : PanelProperties {
    explicit LGFightUIProperties(bool playBattleTransition = false) : PlayBattleTransition(playBattleTransition) {}
    bool PlayBattleTransition;  // the screen fades in where a wipe ended; it takes this back when it has done so
};

// A circle of fairway grows out of what was pressed; behind it the screen goes, and the hole opens.
void WipeToHole(const IUIScreenController& from, const Component* pressed);

// ... with the game in the server's answer to a press on `from`. A player who had gone elsewhere before it came finds
// himself on the hole all the same: it is paid for, and its clock runs.
//     EnterHole(reply, reply->mutable_info(), *this, startBtn)
template <class Reply, class Game>
void EnterHole(const std::shared_ptr<Reply>& reply, Game* part, const IUIScreenController& from,
               const Component* pressed) {
    std::shared_ptr<Game> game(reply, part);
    if (!from.IsOpen()) return GameDoor::OpenHole(std::move(game));
    LGMatchManager::Instance().Play(std::move(game));
    WipeToHole(from, pressed);
}

// Where the last picture of a hole shrinks to: a widget, or a place in the panel.
struct WayBack {
    Ref<RectTransform> fitPanel, target;
    std::optional<Vec3> place;
};
// Takes that picture, lets `swapScreens` close the hole and show what the player came from, and plays the wipe.
// `finished` comes in any case, also when there is nothing to shrink into.
void LeaveHole(std::function<WayBack()> swapScreens, std::function<void()> finished = nullptr);
