// Prints a save file as text, one line per record, for grep and diff. Needs no tables and repairs nothing.
#pragma once

#include <string>
#include <string_view>

struct PrintedSave {
    std::string text;
    std::string errorMessage;  // empty for an intact file; otherwise one line that says what is wrong
};

// The type of the record follows from the file's name, which may end with .old, .new or .bad. For a damaged file,
// `text` has everything before the damage.
PrintedSave FormatSavedFile(std::string_view fileName, std::string_view bytes);
