// Puts the program together: registers the classes that templates may name, sets the functions that lower layers need
// from higher ones, and opens the first screen.
#pragma once

#include <string>

namespace App {
void Initialize();  // registers all classes and callbacks and loads the texts, but opens no screen
// Starts the game itself: opens the loading screen, and runs the start-up steps behind it.
void StartGame();
// Shows a screen in place of the current one, with preview data if it needs any. Returns false when there is no such
// screen.
bool OpenScreen(const std::string& screen);
}  // namespace App
