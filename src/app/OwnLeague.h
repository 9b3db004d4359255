// The league's server inside the game, so that a player needs no other. It runs on a thread of its own. In driven games
// it works after each frame instead; without a window, a reply is then always there in the next frame.
#pragma once

#include <string>
#include <vector>

namespace OwnLeague {
void FillPorts();  // sets Ports::OwnGameServer, which starts the server when it is first needed
void Turn();       // lets the server work; called after each frame of a driven game
// Takes the words after `answer` in a drive file that concern the league:
//     league ORDER ...                 the orders in server/Orders.cpp
//     sign-in as NAME, fails, blank, silent, usual
// Returns false for others.
bool Answer(const std::vector<std::string>& words);
}  // namespace OwnLeague
