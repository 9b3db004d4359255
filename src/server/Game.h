// A game that is being played, of any kind. It outlives the server, and is always changed by a turn:
//     kept::Game& state = turn.Change(game);
// Whatever has to happen in it later is found in its state, never only in a timer: see Games::LookAt.
#pragma once

#include <proto/kept.pb.h>

#include "server/Player.h"

enum class GameKind { Duel, Weekly, Birdie, Conquest, Green };

struct Game {
    kept::Game state;                              // without an id there is no game any more
    std::vector<std::shared_ptr<Player>> players;  // by side; null for a golfer of the machine
    int looks = 0;                                 // only the last one that was asked for counts

    GameKind Kind() const { return static_cast<GameKind>(state.kind()); }
    int SideOf(const Player& player) const;  // -1 for none
};
