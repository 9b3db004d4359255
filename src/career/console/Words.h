// The tables of the console's words, each in a file of its own.
#pragma once

#include <vector>

struct ConsoleWord;

std::vector<ConsoleWord> GeneralWords();     // golfers, saves, clocks, help, expectations
std::vector<ConsoleWord> EconomyWords();     // earning, paying, training, claiming, activities
std::vector<ConsoleWord> BesideWords();      // tours and the celebrity cup
std::vector<ConsoleWord> SimulationWords();  // days, seasons, careers, single tournaments
