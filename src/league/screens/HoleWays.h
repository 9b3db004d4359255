// The transitions to a hole and back. All kinds of games share them, but the green challenge opens in its own way.
#pragma once

#include "engine/canvas/RectTransform.h"
#include "league/GameDoor.h"
#include "ui/framework/Screen.h"

struct LGFightUIProperties final : PanelProperties {
    explicit LGFightUIProperties(bool playBattleTransition = false) : PlayBattleTransition(playBattleTransition) {}
    bool PlayBattleTransition;  // the screen fades in after a wipe; it resets this when it opens
};

// Opens the hole behind a wipe: a circle of fairway that grows out of the pressed button. `from` closes, unless it is
// the lobby.
void WipeToHole(const IUIScreenController& from, const Component* pressed);

// Makes the game in the server's reply the current one and opens its hole. It does so even if the player has left
// `from` before the reply came, because the game is paid for and its clock is running.
//     EnterHole(reply, reply->mutable_info(), *this, startBtn)
template <class Reply, class Game>
void EnterHole(const std::shared_ptr<Reply>& reply, Game* part, const IUIScreenController& from,
               const Component* pressed) {
    std::shared_ptr<Game> game(reply, part);
    if (!from.IsOpen()) return GameDoor::OpenHole(std::move(game));
    LGMatchManager::Instance().Play(std::move(game));
    WipeToHole(from, pressed);
}

// Where the last picture of the hole shrinks to: a widget, or a place in `fitPanel`.
struct WayBack {
    Ref<RectTransform> fitPanel, target;
    std::optional<Vec3> place;
};
// Takes a picture of the hole, calls `swapScreens` to close it and show the next screen, and plays the wipe. `finished`
// is called even if there is nothing to shrink into.
void LeaveHole(std::function<WayBack()> swapScreens, std::function<void()> finished = nullptr);
