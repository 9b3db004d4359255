// The one rule for names of the league: the game asks by it, the server refuses by it.
#pragma once

#include <string_view>

// Whether others may be shown it: short, with a letter or a digit, and without signs that would change a text.
bool IsPlayerName(std::string_view name);
