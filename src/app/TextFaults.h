// What a player would miss in the texts that are seen now: those that were cut short, leave their card or are tiny, and
// letters that no font has. One line each: where, what, and the text.
#pragma once

#include <string>
#include <vector>

std::vector<std::string> TextFaults();
