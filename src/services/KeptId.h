// An id that is made once and never changes, such as that of the league account or of this installation. It is saved
// twice: as a preference, and in a file of its own in case the preferences get damaged.
#pragma once

#include <string>

// Makes the id when there is none, and then sets `isNew`. Any thread may call it.
std::string KeptId(const std::string& key, bool* isNew = nullptr);
