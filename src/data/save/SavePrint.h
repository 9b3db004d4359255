// A save file as text, one line a record, so that grep and diff work on saves. Only reads: needs no tables, repairs
// nothing.
#pragma once

#include <string>
#include <string_view>

struct PrintedSave {
    std::string text;
    std::string fault;  // blank for a sound file; else one line for the reader
};

// The file's name tells what is in it; .old, .new and .bad files are known too. Of a damaged file, `text` holds all
// that stands before the damage.
PrintedSave PrintSave(std::string_view fileName, std::string_view bytes);
