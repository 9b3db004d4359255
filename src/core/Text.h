// Small functions for texts. Utf8.h, which is included here, has those for single characters.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Utf8.h"

// True when the text is empty or has only white space.
bool IsBlank(std::string_view text);
// Removes spaces, tabs and line breaks at both ends.
std::string_view Trim(std::string_view text);
// Returns the pieces between the separators, including empty ones. An empty separator returns the whole text as one
// piece.
std::vector<std::string> Split(std::string_view text, std::string_view separator);
std::string Replace(std::string_view text, std::string_view searched, std::string_view replacement);

// Convert UTF-8 to UTF-16 and back. Even an unpaired surrogate survives both.
std::u16string ToUtf16(std::string_view text);
std::string FromUtf16(std::u16string_view units);

// True when the whole text is a number in range, apart from spaces around it; otherwise `number` keeps its value. A
// float may have an exponent, and commas between groups of digits.
bool TryParse(std::string_view text, int& number);
bool TryParse(std::string_view text, float& number);
// Throws std::invalid_argument where TryParse returns false.
int ParseInt(std::string_view text);
