// The one rule for names of the league: the game asks by it, the server refuses by it.
#pragma once

#include <string>
#include <string_view>

// Blank for a name that others may be shown: short, with a letter or a digit, and without signs that would change a
// text or that nobody sees. Else what is wrong, as the end of a text's key: "short", which also stands for too long, or
// "letters".
std::string_view NameFault(std::string_view name);
// The same for names that look the same: only one player bears it.
std::string NameKey(std::string_view name);
