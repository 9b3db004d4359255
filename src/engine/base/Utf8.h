// The characters of UTF-8 texts. Upper and lower case follow Unicode, not the rules of a language.
#pragma once

#include <string>
#include <string_view>

constexpr char32_t kInvalidCharacter = 0x110000;  // stands for a byte that is not valid UTF-8

// The character that begins at this byte. `length` receives its size in bytes, which is 1 for an invalid byte.
char32_t CharacterAt(std::string_view text, std::size_t at, std::size_t& length);
std::size_t CharacterCount(std::string_view text);
std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);
