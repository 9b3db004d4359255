// Finds visible texts that a player can't read: those that are cut short, leave their card, are tiny, or have a letter
// that no font has. Returns one line for each: where it is, what is wrong, and the text.
#pragma once

#include <string>
#include <vector>

std::vector<std::string> TextFaults();
