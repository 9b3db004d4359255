// A game is what players play in the league: a head-to-head match, a weekly round, a birdie stage, a conquest hole or a
// green challenge. It survives a restart of the server. Change it only in a Transaction:
//     stored::Game& state = transaction.Change(game);
// Whatever is due later must follow from its state, because a restart ends all timers (see Games::ScheduleUpdate).
#pragma once

#include <proto/stored.pb.h>

#include "server/Player.h"

// league.db holds these numbers.
enum class GameKind { Duel = 0, Weekly = 1, Birdie = 2, Conquest = 3, Green = 4 };

struct Game {
    stored::Game state;                            // id 0: the game has been deleted
    std::vector<std::shared_ptr<Player>> players;  // by side; null: a computer golfer
    int latestTimer = 0;                           // number of the latest timer; older ones do nothing

    GameKind Kind() const { return static_cast<GameKind>(state.kind()); }
    int SideOf(const Player& player) const;  // -1: the player does not play in this game
};
