// The words of the console, a table each file.
#pragma once

#include <vector>

struct ConsoleWord;

std::vector<ConsoleWord> GeneralWords();     // golfers, saves, clocks, expectations
std::vector<ConsoleWord> EconomyWords();     // earning, paying, training, claiming
std::vector<ConsoleWord> BesideWords();      // tours and the celebrity cup
std::vector<ConsoleWord> SimulationWords();  // days, seasons, careers, single events
