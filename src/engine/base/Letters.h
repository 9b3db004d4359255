// What the characters of a text are, by Unicode.
#pragma once

#include <string_view>

bool IsUtf8(std::string_view text);
bool IsLetterOrDigit(char32_t character);
bool IsInvisible(char32_t character);  // also one that only changes how its neighbours stand; a blank is none
