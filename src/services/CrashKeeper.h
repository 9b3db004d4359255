// What a crash report tells: named texts in a file that is mapped into memory, so that they are there after any kind of
// end without anybody having written them. The next start finds them in crash-before.txt; after a clean end there is
// none. Any thread may call.
#pragma once

#include <string_view>

namespace CrashKeeper {
// In the data folder, once. From here on fatal signals and uncaught exceptions add their line.
void Start();
// The text is cut at 1,200 bytes, never inside a character.
void SetKey(std::string_view key, std::string_view text);
}  // namespace CrashKeeper
