// The visual order of the letters in a line, by Unicode: Hebrew and Arabic run from right to left, but numbers in them
// do not. Needed to draw or measure a line and to place a cursor in it.
#pragma once

#include <string_view>
#include <vector>

// Neighbouring letters that run in the same direction.
struct Stretch {
    std::string_view text;
    bool leftward;
};
std::vector<Stretch> LineOrder(std::string_view line);  // from left to right

bool HasLeftward(std::string_view text);  // true when any letter runs from right to left

// Invisible marks around a name in a sentence. They keep the direction of either from changing the order of the other.
constexpr std::string_view kNameBegins = "\u2068", kNameEnds = "\u2069";
constexpr bool IsNameMark(char32_t character) { return character == 0x2068 || character == 0x2069; }
