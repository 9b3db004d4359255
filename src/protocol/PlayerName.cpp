#include "protocol/PlayerName.h"

#include "core/Text.h"
#include "engine/base/Letters.h"

bool IsPlayerName(std::string_view name) {
    constexpr std::size_t kShortest = 3, kLongest = 16;  // in 16-bit units; in characters
    if (!IsUtf8(name) || name != Trim(name) || ToUnits(name).size() < kShortest || CharacterCount(name) > kLongest)
        return false;
    bool isReadable = false;
    std::size_t length;
    for (std::size_t at = 0; at < name.size(); at += length) {
        const char32_t character = CharacterAt(name, at, length);
        if (IsInvisible(character) || character == '<' || character == '>') return false;
        isReadable |= IsLetterOrDigit(character);
    }
    return isReadable;
}
