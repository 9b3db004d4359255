// The rules for player names in the league. The client checks them before it sends a name, and the server checks again.
#pragma once

#include <string>
#include <string_view>

// Returns "" for a valid name: neither too short nor too long, with a letter or a digit, and without < and >, invisible
// characters (except joiners that the letters need), decomposed letters or spaces at its ends. Otherwise returns the
// end of the key of the error message: "short" for a wrong length, also if it is too long, else "letters".
std::string_view FindNameError(std::string_view name);
// Returns the same text for names that differ only in letter case or invisible joiners. Two players may not have the
// same normalized name.
std::string NormalizedName(std::string_view name);
