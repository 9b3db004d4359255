// The order in which the letters of a line stand, by Unicode: Hebrew and Arabic run from right to left, the numbers
// among them do not. Whoever draws or measures a line, or puts a cursor into it, asks here.
#pragma once

#include <string_view>
#include <vector>

// Letters that stand beside each other and run one way.
struct Stretch {
    std::string_view text;
    bool leftward;
};
std::vector<Stretch> LineOrder(std::string_view line);  // from left to right

bool HasLeftward(std::string_view text);  // letters that run from right to left

// Around a name inside a sentence: neither changes the other's order. They are never seen.
constexpr std::string_view kNameBegins = "\u2068", kNameEnds = "\u2069";
constexpr bool IsNameMark(char32_t character) { return character == 0x2068 || character == 0x2069; }
