// The league's server inside the game, so that players need no separate one. It runs on its own thread or, in a game
// that was started with a drive file, after each frame; without a window, each reply then arrives in the next frame.
#pragma once

#include <string>
#include <vector>

namespace LocalLeague {
// Sets AppCallbacks::StartLocalGameServer, which starts the server when it is first needed.
void RegisterServerStart();
// Lets the server work. Called after each frame of a game that was started with a drive file.
void RunServerFrame();
// Carries out the words after `answer` in a drive file. Returns false unless they are one of these:
//     league COMMAND ...               the commands in server/ServerCommands.cpp
//     sign-in RESULT                   result of the next sign-ins: as NAME, fails, blank, silent or usual
bool RunServiceCommand(const std::vector<std::string>& words);
}  // namespace LocalLeague
