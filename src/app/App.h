// What is wired to what: the classes that templates may name, the ports of lower rooms, the first screen.
#pragma once

#include <string>

namespace App {
void Start();
// The game itself: the loading screen, and behind it the steps of the start.
void Begin();
// Shows a screen, with sample data where it needs any, in place of the present one; false when there is none of this
// name.
bool Open(const std::string& screen);
}  // namespace App
