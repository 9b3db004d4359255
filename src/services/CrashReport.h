// The contents of a crash report: named texts in a file that is mapped into memory, so that they survive even a killed
// program. After a crash the next start copies them to crash-before.txt; after a clean end it deletes that file. Any
// thread may call.
#pragma once

#include <string_view>

namespace CrashReport {
// Opens the file in the data folder; further calls for the same folder do nothing. From then on fatal signals and
// uncaught exceptions are recorded, too.
void Start();
// There is room for 16 keys; further ones are ignored. The text is cut at 1,200 bytes, never inside a character.
void SetKey(std::string_view key, std::string_view text);
}  // namespace CrashReport
