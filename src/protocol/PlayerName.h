// The rules for player names in the league. The client checks them before it sends a name, and the server checks again.
#pragma once

#include <string>
#include <string_view>

// Empty for a valid name: neither too short nor too long, with a letter or a digit, and without < and >, invisible
// characters (except joiners that the letters need), decomposed letters or spaces at its ends. Otherwise "short" (also
// when it is too long) or "letters": the key of the player's message ends with it.
std::string_view NameFault(std::string_view name);
// Equal for names that differ only in letter case or invisible joiners. No two players may have the same key.
std::string NameKey(std::string_view name);
