// An id that is made once and then stands for the player for good: his league account, this installation. It is a
// preference, and since that file may be damaged, the id has one of its own beside it.
#pragma once

#include <string>

// Made when there is none, which `isNew` tells. Any thread.
std::string KeptId(const std::string& key, bool* isNew = nullptr);
