// What a player would miss in the texts that are seen now: those that were cut short or leave their card, and letters
// that no font has. One line each: where, what, and the text.
#pragma once

#include <string>
#include <vector>

std::vector<std::string> TextFaults();
