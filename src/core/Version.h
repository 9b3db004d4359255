#pragma once

#include <string_view>
#include <vector>

// The numbers of a version such as "1.2.10", so that versions can be compared. Empty when the text is not a version.
std::vector<int> VersionNumbers(std::string_view text);
