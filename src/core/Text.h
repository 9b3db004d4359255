// Small operations on texts; those on single characters come along with Utf8.h.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Utf8.h"

// Empty, or nothing but white space.
bool IsBlank(std::string_view text);
// Without blanks, tabs and line ends at both ends.
std::string_view Trim(std::string_view text);
// The pieces between the separators, empty ones too; an empty separator leaves the text whole.
std::vector<std::string> Split(std::string_view text, std::string_view separator);
std::string Replace(std::string_view text, std::string_view what, std::string_view with);

// A text as 16-bit units and back; half of a pair that stands alone survives the way there and back.
std::u16string ToUnits(std::string_view text);
std::string FromUnits(std::u16string_view units);

// True when the whole text is a number in range; blanks around it do not matter. Decimals may have an exponent, and ","
// between groups of digits.
bool TryParse(std::string_view text, int& number);
bool TryParse(std::string_view text, float& number);
// std::invalid_argument in place of false.
int ParseInt(std::string_view text);
