// The visual order of the letters in a line, by Unicode: Hebrew and Arabic run from right to left, but numbers in them
// do not. Needed to draw or measure a line and to place a cursor in it.
#pragma once

#include <string_view>
#include <vector>

// Neighbouring letters that run in the same direction.
struct DirectionRun {
    std::string_view text;
    bool isRightToLeft;
};
std::vector<DirectionRun> SplitByDirection(std::string_view line);  // the runs as drawn, from left to right

bool HasRightToLeftLetters(std::string_view text);  // true when any letter runs from right to left

// Invisible marks around a name in a sentence. Without them, a name in another direction could change the order of the
// words around it.
constexpr std::string_view kDirectionalIsolateStart = "\u2068", kDirectionalIsolateEnd = "\u2069";
constexpr bool IsDirectionalIsolate(char32_t character) { return character == 0x2068 || character == 0x2069; }
