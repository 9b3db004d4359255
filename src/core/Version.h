#pragma once

#include <string_view>
#include <vector>

// "1.2.10" as numbers, to be compared; empty for a text that is no version.
std::vector<int> VersionNumbers(std::string_view text);
