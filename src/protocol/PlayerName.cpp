/*
 * Validates names and reduces them to a key for comparison, walking through UTF-8 text one
 * character at a time. FindNameError rejects a name that normalization would change instead of
 * correcting it.
 */
#include "protocol/PlayerName.h"

#include "core/Text.h"
#include "engine/base/Unicode.h"

std::string_view FindNameError(std::string_view name) {
    constexpr std::size_t kMinUtf16Units = 3, kMaxCharacters = 16;
    // UTF-8 is checked first because the later steps decode the text.
    if (!IsUtf8(name) || name != Trim(name) || name != RemoveStrayJoiners(NormalizeToNfc(name))) return "letters";
    // Many emoji take two UTF-16 units, so one of them and a letter reach the minimum of 3.
    if (ToUtf16(name).size() < kMinUtf16Units || CharacterCount(name) > kMaxCharacters) return "short";
    bool isReadable = false;
    std::size_t length;
    for (std::size_t offset = 0; offset < name.size(); offset += length) {
        const char32_t character = CharacterAt(name, offset, length);
        const bool isHidden = IsInvisible(character) && !IsJoiner(character);
        if (isHidden || character == '<' || character == '>') return "letters";
        isReadable |= IsLetterOrDigit(character);
    }
    return isReadable ? "" : "letters";
}

std::string NormalizedName(std::string_view name) {
    std::string key;
    std::size_t length;
    // CharacterAt sets length, so the loop moves on by whole characters.
    for (std::size_t offset = 0; offset < name.size(); offset += length) {
        if (!IsJoiner(CharacterAt(name, offset, length))) key += name.substr(offset, length);
    }
    return ToLower(key);
}
