// ./play --print-save FILE: a save file as text.
#include <cstdio>

#include "app/Commands.h"
#include "data/save/SavePrint.h"
#include "engine/base/Files.h"

// Text goes to the standard output even when the save has an error, which only changes the exit
// code.
int PrintSaveFile(const Arguments& arguments) {
    const auto path = arguments.Value("--print-save");
    if (!path) {
        std::fputs("Usage: ./play --print-save FILE\n", stderr);
        return 2;
    }
    std::string bytes;
    switch (Files::TheDisk().Read(*path, bytes)) {
        case FileState::Missing: return Fail(*path + " does not exist.");
        case FileState::Failed: return Fail(*path + " cannot be read.");
        case FileState::Read: break;
    }
    // "a/b" becomes "b"; without a slash npos + 1 is 0, so the path stays whole.
    const PrintedSave printed = FormatSavedFile(path->substr(path->find_last_of('/') + 1), bytes);
    std::fwrite(printed.text.data(), 1, printed.text.size(), stdout);
    if (printed.errorMessage.empty()) return 0;
    // Keeps the text ahead of the error message.
    std::fflush(stdout);
    return Fail(printed.errorMessage);
}
