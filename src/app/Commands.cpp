#include "app/CommandLine.h"

int PrintSaveCommand(const Arguments&);
int TableCommand(const Arguments&);

const std::vector<Command>& Commands() {
    static const std::vector<Command> commands = {
        {"--print-save", "--print-save FILE    a save file as text", &PrintSaveCommand},
        {"--table", "--table [NAME [KEY ...]]    a table of the game, or one row of it", &TableCommand},
    };
    return commands;
}
