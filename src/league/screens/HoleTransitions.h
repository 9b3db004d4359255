// The transitions to a hole and back. All kinds of games share them, but the green challenge opens in its own way.
#pragma once

#include "engine/canvas/RectTransform.h"
#include "league/GameScreens.h"
#include "ui/framework/Screen.h"

struct LGFightUIProperties final : PanelProperties {
    explicit LGFightUIProperties(bool playBattleTransition = false) : PlayBattleTransition(playBattleTransition) {}
    bool PlayBattleTransition;  // true: the screen fades in after a wipe, and sets this to false
};

// Opens the hole behind a wipe: a circle of fairway that grows out of the pressed button. `from` closes, unless it is
// the lobby.
void OpenHoleWithWipe(const IUIScreenController& from, const Component* pressedButton);

// Makes the game in the server's reply the current one and opens its hole with the wipe. If the player has left `from`
// before the reply came, the hole still opens, without a wipe: the game is paid for, and its clock is running.
//     EnterHole(reply, reply->mutable_info(), *this, startBtn)
template <class Reply, class Game>
void EnterHole(const std::shared_ptr<Reply>& reply, Game* gameInReply, const IUIScreenController& from,
               const Component* pressedButton) {
    std::shared_ptr<Game> game(reply, gameInReply);
    if (!from.IsOpen()) return GameScreens::OpenShotScreen(std::move(game));
    LGMatchManager::Instance().SetCurrentGame(std::move(game));
    OpenHoleWithWipe(from, pressedButton);
}

// Where the picture of the hole shrinks to when the player leaves it: a widget, or a position in `fitPanel`.
struct ShrinkTarget {
    Ref<RectTransform> fitPanel, target;
    std::optional<Vec3> position;
};
// Takes a picture of the hole, calls `swapScreens` to close it and show the next screen, and plays the wipe into the
// target that this returns. `onFinished` is called even if there is nothing to shrink into.
void LeaveHoleScreen(std::function<ShrinkTarget()> swapScreens, std::function<void()> onFinished = nullptr);
