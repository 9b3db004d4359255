// The league's server inside this program: a player needs no other. In a window it has a thread of its own; in driven
// games each frame turns it, so that an answer is always there in the next one.
#pragma once

#include <string>
#include <vector>

namespace OwnLeague {
void FillPorts();  // it starts with the first player
void Turn();       // with each frame of a driven game
// The words of `answer` in a drive file that concern the league:
//     league ORDER ...                 what server/Orders.cpp lists
//     sign-in as NAME, fails, blank, silent, usual
// False for what it does not know.
bool Answer(const std::vector<std::string>& words);
}  // namespace OwnLeague
