// An id that is created once and never changes, such as that of the league account or of this installation. It is saved
// twice: as a preference, and in a file of its own in case the preferences get damaged.
#pragma once

#include <string>

// Returns the id. If there is none, creates it and sets `isNew`. Any thread may call this.
std::string PersistentId(const std::string& key, bool* isNew = nullptr);
