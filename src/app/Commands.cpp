#include "app/CommandLine.h"

int PrintSaveCommand(const Arguments&);

const std::vector<Command>& Commands() {
    static const std::vector<Command> commands = {
        {"--print-save", "--print-save FILE    a save file as text", &PrintSaveCommand},
    };
    return commands;
}
