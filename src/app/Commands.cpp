/*
 * Holds the table that ties each command's option to its help text and its function. RunProgram in
 * CommandLine.cpp searches the table from the top, and prints it from the bottom for the help. The
 * texts are more than help, as RunProgram also reads from them which options a command takes and
 * which of those need a value. Rewording one can therefore change what the command line accepts.
 */
#include "app/Commands.h"

// Added to the usage of commands with opensGame set, so an option listed here is accepted by all
// of them. Brackets around a name and a value, as in "[--size 720x1560]", make the value
// compulsory. "The first four" are the first in the help, which prints the table in reverse: they
// are the table's last four rows, the ones with opensGame. Keep those together at the end, and
// change the number when one is added.
const char* const kGameOptions =
    "The first four take these options, too:\n"
    "  [--size 720x1560]  width and height of the window or picture, in pixels\n"
    "  [--language de]    one of the game's ten languages\n"
    "  [--data FOLDER]    keeps saves and settings there; without it, only the whole game keeps any\n"
    "  [--seed N]         the same number brings the same random events\n"
    "  [--offline]        plays as if there were no network\n"
    "  [--services FILE]  addresses and keys of outside services, in place of assets/Config/Servers.json";

// RunProgram runs the first of these commands whose option was given, or else the last one, which is the game. Options
// that a command's usage doesn't name are errors.
const std::vector<Command>& Commands() {
    // Built once, at the first call, so the reference stays valid until the program ends. The row
    // with the empty option has to stay last, because it matches any command line and would hide
    // the rows after it.
    static const std::vector<Command> commands = {
        {"--balance",
         "--balance [N] [--jobs N] [--seed N]\n"
         "      plays the careers of N players of each kind and checks them against content/balance.csv",
         &CheckCareerBalance},
        {"--balance-league",
         "--balance-league [N] [--seed N]\n"
         "      plays 400 days of N league players of each kind and checks them against content/balance.csv",
         &CheckLeagueBalance},
        {"--career",
         "--career FILE [--seed N] [--data FOLDER] [--language de]\n"
         "      plays careers by the commands in a text file, or from the standard input if FILE is -.\n"
         "      The command \"help\" lists all commands",
         &RunCareerCommands},
        {"--hole",
         "--hole [MAP] [--strokes FILE] [--picture FILE] [--star N] [--wind 3:90] [--seed N]\n"
         "      lists the holes of the league, or plays one by the strokes in a text file.\n"
         "      --star: stars of the clubs, 0 to 10. --wind: m/s, and degrees to the right of the line of play",
         &PlayHole},
        {"--print-save",
         "--print-save FILE\n"
         "      prints a save file as text",
         &PrintSaveFile},
        {"--serve",
         "--serve [PORT] [--data FOLDER] [--pace N]\n"
         "      runs the game's own servers, for all games on this machine",
         &RunServers},
        {"--table",
         "--table [NAME [KEY ...]]\n"
         "      lists the game's tables, or prints a table or one row of it",
         &PrintConfigTables},
        {"--check-templates",
         "--check-templates\n"
         "      lists the faults in the templates of all screens and rows",
         &CheckTemplates, true},
        {"--drive",
         "--headless --drive FILE [--frames 20] [--pace 4]\n"
         "      plays the game by the steps in a drive file, or in all those of a folder, one after another;\n"
         "      --window in place of --headless shows it. --frames: frames per second of game time.\n"
         "      --pace: seconds of game time per second; without it, as many as the machine can",
         &RunDriveFile, true},
        {"--picture",
         "--screen CLASS --picture FILE\n"
         "      saves a picture of a screen",
         &SaveScreenPicture, true},
        {"",
         "[--screen CLASS]\n"
         "      starts the game, or shows a single screen of it",
         &PlayGameInWindow, true},
    };
    return commands;
}
