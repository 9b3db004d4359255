// The tables of the console's commands, each in a .cpp file of its own.
#pragma once

#include <vector>

struct ConsoleCommand;

std::vector<ConsoleCommand> GeneralCommands();          // golfers, saves, clocks, help, expectations
std::vector<ConsoleCommand> EconomyCommands();          // earning, paying, training, claiming, activities
std::vector<ConsoleCommand> SideCompetitionCommands();  // tours and the celebrity cup
std::vector<ConsoleCommand> SimulationCommands();       // days, seasons, careers, single tournaments
