#include "app/Commands.h"

const char* const kGameWords =
    "   with [--size 720x1560] [--language de] [--data FOLDER] [--seed NUMBER] [--offline]\n"
    "        [--services FILE]          the file of the game's partners, in place of Config/Servers.json";

// The first row whose option was given runs; without any, the game. A word that its usage does not name is wrong.
const std::vector<Command>& Commands() {
    static const std::vector<Command> commands = {
        {"--balance",
         "--balance N [--jobs N] [--seed N]  N careers of each kind of player: do they come out as they should?",
         &BalanceCommand},
        {"--balance-league", "--balance-league N [--seed N]  N players of each habit: is the league worth climbing?",
         &LeagueBalanceCommand},
        {"--career",
         "--career FILE [--seed N] [--data FOLDER] [--language de]  careers from a text file of orders, and their news",
         &CareerCommand},
        {"--hole",
         "--hole [MAP] [--strokes FILE] [--picture FILE] [--star N] [--wind 3:90] [--seed N]  a hole of the league",
         &HoleCommand},
        {"--print-save", "--print-save FILE              a save file as text", &PrintSaveCommand},
        {"--serve",
         "--serve [PORT] [--data FOLDER] [--pace N] [--services FILE]  the game's own servers, for games on this "
         "machine",
         &ServeCommand},
        {"--table", "--table [NAME [KEY ...]]       a table of the game, or one row of it", &TableCommand},
        {"--check-templates", "--check-templates              all that is wrong in screens and rows", &CheckTemplates,
         true},
        {"--drive",
         "--headless --drive FILE        runs a drive file, or those of a folder as one game; --window shows it\n"
         "      [--frames 20] [--pace 4]   so many frames a second; time runs so many times as quickly as the "
         "machine's",
         &RunDrive, true},
        {"--picture", "--screen CLASS --picture FILE  saves a picture of a screen", &DrawScreen, true},
        {"", "[--screen CLASS]               the game, or one screen of it", &PlayInWindow, true},
    };
    return commands;
}
