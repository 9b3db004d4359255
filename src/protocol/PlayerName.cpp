#include "protocol/PlayerName.h"

#include "core/Text.h"
#include "engine/base/Letters.h"

std::string_view NameFault(std::string_view name) {
    constexpr std::size_t kShortest = 3, kLongest = 16;  // kShortest in 16-bit units, kLongest in characters
    if (!IsUtf8(name) || name != Trim(name) || name != WithoutLooseJoiners(Composed(name))) return "letters";
    if (ToUnits(name).size() < kShortest || CharacterCount(name) > kLongest) return "short";
    bool isReadable = false;
    std::size_t length;
    for (std::size_t at = 0; at < name.size(); at += length) {
        const char32_t character = CharacterAt(name, at, length);
        const bool isHidden = IsInvisible(character) && !IsJoiner(character);
        if (isHidden || character == '<' || character == '>') return "letters";
        isReadable |= IsLetterOrDigit(character);
    }
    return isReadable ? "" : "letters";
}

std::string NameKey(std::string_view name) {
    std::string key;
    std::size_t length;
    for (std::size_t at = 0; at < name.size(); at += length) {
        if (!IsJoiner(CharacterAt(name, at, length))) key += name.substr(at, length);
    }
    return ToLower(key);
}
