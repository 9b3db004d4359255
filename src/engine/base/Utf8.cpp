/*
 * Decodes UTF-8 with utf8proc and converts case one character at a time. CharacterAt is the step
 * that the loops share: it gives the character and the distance to the next one.
 */
#include "engine/base/Utf8.h"

#include <utf8proc.h>

namespace {
// Invalid bytes are copied as they are. The result may differ in size from the text: "ı" has two
// bytes, its capital "I" has one.
std::string MapCharacters(std::string_view text, utf8proc_int32_t (*convert)(utf8proc_int32_t)) {
    std::string result;
    std::size_t length;
    for (std::size_t at = 0; at < text.size(); at += length) {
        const char32_t character = CharacterAt(text, at, length);
        if (character == kInvalidCharacter) {
            result += text[at];
            continue;
        }
        // Four bytes hold the longest UTF-8 character. No terminator is written, hence the
        // explicit size below.
        utf8proc_uint8_t bytes[4];
        const auto size = utf8proc_encode_char(convert(static_cast<utf8proc_int32_t>(character)), bytes);
        result.append(reinterpret_cast<const char*>(bytes), static_cast<std::size_t>(size));
    }
    return result;
}
}  // namespace

// `at` must lie before the end of the text. A failed read still sets `length` to 1, since a loop
// that advances by 0 would never end.
char32_t CharacterAt(std::string_view text, std::size_t at, std::size_t& length) {
    utf8proc_int32_t character = 0;
    const auto* bytes = reinterpret_cast<const utf8proc_uint8_t*>(text.data() + at);
    const auto read = utf8proc_iterate(bytes, static_cast<utf8proc_ssize_t>(text.size() - at), &character);
    length = read > 0 ? static_cast<std::size_t>(read) : 1;
    return read > 0 ? static_cast<char32_t>(character) : kInvalidCharacter;
}

// Counts code points, not what a reader sees as one letter: "e" with a separate accent counts as
// two. Each invalid byte counts as one.
std::size_t CharacterCount(std::string_view text) {
    std::size_t count = 0, length;
    for (std::size_t at = 0; at < text.size(); at += length) {
        CharacterAt(text, at, length);
        ++count;
    }
    return count;
}

std::string ToUpper(std::string_view text) {
    // Few fonts have the capital of "ß".
    return MapCharacters(text, [](utf8proc_int32_t c) { return c == 0xDF ? c : utf8proc_toupper(c); });
}
std::string ToLower(std::string_view text) { return MapCharacters(text, &utf8proc_tolower); }
