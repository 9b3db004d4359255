/*
 * Classifies characters and cleans up texts with the Unicode tables of utf8proc. The loops over a
 * text advance by the length that CharacterAt reports, which is at least 1, so they also get past
 * invalid bytes. Nothing is kept between calls.
 */
#include "engine/base/Unicode.h"

#include <utf8proc.h>

#include <cstdlib>
#include <memory>

#include "engine/base/Utf8.h"

bool IsUtf8(std::string_view text) {
    std::size_t length;
    for (std::size_t at = 0; at < text.size(); at += length) {
        if (CharacterAt(text, at, length) == kInvalidCharacter) return false;
    }
    return true;
}

// `at` must lie before the end of the text. An "e" followed by U+0301, an accent of two bytes,
// ends at 3 when it begins at 0.
std::size_t CharacterEnd(std::string_view text, std::size_t at) {
    std::size_t length;
    auto previous = static_cast<utf8proc_int32_t>(CharacterAt(text, at, length));
    // Carries over what the break rules must know of earlier characters. Four regional indicators
    // in a row, for example, are two flags, which the last two characters alone can't tell.
    utf8proc_int32_t state = 0;
    for (at += length; at < text.size(); at += length) {
        const auto next = static_cast<utf8proc_int32_t>(CharacterAt(text, at, length));
        if (utf8proc_grapheme_break_stateful(previous, next, &state)) break;
        previous = next;
    }
    return at;
}

std::string NormalizeToNfc(std::string_view text) {
    utf8proc_uint8_t* composed = nullptr;
    const auto length =
        utf8proc_map(reinterpret_cast<const utf8proc_uint8_t*>(text.data()), static_cast<utf8proc_ssize_t>(text.size()),
                     &composed, static_cast<utf8proc_option_t>(UTF8PROC_STABLE | UTF8PROC_COMPOSE));
    // utf8proc_map allocates the result with malloc, so it must go back through free, after the
    // return value has copied it.
    const std::unique_ptr<utf8proc_uint8_t, void (*)(void*)> owner(composed, &std::free);
    if (length < 0) return std::string(text);  // not valid UTF-8
    return {reinterpret_cast<const char*>(composed), static_cast<std::size_t>(length)};
}

bool IsLetterOrDigit(char32_t character) {
    const auto category = utf8proc_category(static_cast<utf8proc_int32_t>(character));
    // Relies on the five letter categories being neighbours in the enum, from LU to LO. Marks such
    // as a separate accent are outside of it, and ND leaves out fractions and Roman numerals.
    const bool isLetter = category >= UTF8PROC_CATEGORY_LU && category <= UTF8PROC_CATEGORY_LO;
    return (isLetter && !IsInvisible(character)) || category == UTF8PROC_CATEGORY_ND;
}

bool IsInvisible(char32_t character) {
    // The fillers of Hangul are invisible, although Unicode counts them among the letters.
    if (character == 0x115F || character == 0x1160 || character == 0x3164 || character == 0xFFA0) return true;
    const auto category = utf8proc_category(static_cast<utf8proc_int32_t>(character));
    // CN is unassigned. From ZL on, the enum holds line and paragraph separators, controls, format
    // characters, surrogates and private use. The plain space is in ZS, just before them.
    return category == UTF8PROC_CATEGORY_CN || category >= UTF8PROC_CATEGORY_ZL;
}

bool IsJoiner(char32_t character) { return character == 0x200C || character == 0x200D; }
bool CanTakeJoiners(char32_t letter) { return letter >= 0x600 && letter <= 0x18AF; }

std::string RemoveStrayJoiners(std::string_view text) {
    std::string result;
    std::string_view joiner;  // the last joiner, if no letter has followed yet
    // Takes no joiners, so a joiner at the start of the text is dropped. One at the end is dropped
    // because no letter follows to add it.
    char32_t previous = kInvalidCharacter;
    std::size_t length;
    for (std::size_t at = 0; at < text.size(); at += length) {
        const char32_t character = CharacterAt(text, at, length);
        if (IsJoiner(character)) {
            joiner = text.substr(at, length);
            continue;
        }
        if (CanTakeJoiners(previous) && CanTakeJoiners(character)) result += joiner;
        // Without this, a joiner rejected here would turn up between two later letters.
        joiner = {};
        result += text.substr(at, length);
        previous = character;
    }
    return result;
}
