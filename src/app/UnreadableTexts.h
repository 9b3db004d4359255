// Finds visible texts that a player can't read well: those that are cut short, break within a word, leave their
// rectangle, are tiny, or have a character that no font has. Returns a line for each: its node, the problem, the text.
#pragma once

#include <string>
#include <vector>

std::vector<std::string> FindUnreadableTexts();
