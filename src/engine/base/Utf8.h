// Texts by their characters, which are Unicode ones in UTF-8. Letter case follows Unicode, not a language.
#pragma once

#include <string>
#include <string_view>

constexpr char32_t kNoCharacter = 0x110000;  // a byte that is out of place

// The character that begins at this byte, and its length in bytes. A byte out of place has a length of 1.
char32_t CharacterAt(std::string_view text, std::size_t at, std::size_t& length);
std::size_t CharacterCount(std::string_view text);
std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);
