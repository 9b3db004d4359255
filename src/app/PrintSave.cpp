// ./play --print-save FILE: a save file as text.
#include <cstdio>

#include "app/Commands.h"
#include "data/save/SavePrint.h"
#include "engine/base/Files.h"

// Returns 2 without a path, and 1 if reading fails or the save has a fault; its text is printed
// even then.
int PrintSaveCommand(const Arguments& arguments) {
    const auto path = arguments.Value("--print-save");
    if (!path) {
        std::fputs("Usage: ./play --print-save FILE\n", stderr);
        return 2;
    }
    std::string bytes;
    switch (Files::TheDisk().Read(*path, bytes)) {
        case FileState::Missing: std::fprintf(stderr, "%s does not exist\n", path->c_str()); return 1;
        case FileState::Failed: std::fprintf(stderr, "%s cannot be read\n", path->c_str()); return 1;
        case FileState::Read: break;
    }
    // Passes only the file name. Without a slash, npos + 1 wraps to 0, which keeps the whole path.
    const PrintedSave printed = PrintSave(path->substr(path->find_last_of('/') + 1), bytes);
    std::fwrite(printed.text.data(), 1, printed.text.size(), stdout);
    if (printed.fault.empty()) return 0;
    // Puts the text before the fault message.
    std::fflush(stdout);
    std::fprintf(stderr, "%s\n", printed.fault.c_str());
    return 1;
}
