#include "core/Text.h"

#include <utf8proc.h>

#include <charconv>
#include <cmath>
#include <stdexcept>

namespace {
constexpr std::string_view kBlanks = " \t\r\n\v\f";

template <class Number>
bool ParseWholeText(std::string_view text, Number& number) {
    if (text.starts_with('+')) {
        text.remove_prefix(1);
        if (text.starts_with('-')) return false;
    }
    Number parsed{};
    const char* const end = text.data() + text.size();
    const auto result = std::from_chars(text.data(), end, parsed);
    if (result.ec != std::errc() || result.ptr != end) return false;
    number = parsed;
    return true;
}
}  // namespace

bool IsBlank(std::string_view text) {
    std::size_t length;
    for (std::size_t index = 0; index < text.size(); index += length) {
        length = 1;
        if (kBlanks.find(text[index]) != kBlanks.npos) continue;
        if ((text[index] & 0x80) == 0) return false;
        const auto category = utf8proc_category(static_cast<utf8proc_int32_t>(CharacterAt(text, index, length)));
        if (category != UTF8PROC_CATEGORY_ZS && category != UTF8PROC_CATEGORY_ZL && category != UTF8PROC_CATEGORY_ZP)
            return false;
    }
    return true;
}

std::string_view Trim(std::string_view text) {
    const auto first = text.find_first_not_of(kBlanks);
    if (first == text.npos) return {};
    return text.substr(first, text.find_last_not_of(kBlanks) - first + 1);
}

std::vector<std::string> Split(std::string_view text, std::string_view separator) {
    std::vector<std::string> pieces;
    while (!separator.empty()) {
        const auto separatorIndex = text.find(separator);
        if (separatorIndex == text.npos) break;
        pieces.emplace_back(text.substr(0, separatorIndex));
        text.remove_prefix(separatorIndex + separator.size());
    }
    pieces.emplace_back(text);
    return pieces;
}

std::string Replace(std::string_view text, std::string_view searched, std::string_view replacement) {
    std::string result;
    for (;;) {
        const auto found = searched.empty() ? text.npos : text.find(searched);
        result += text.substr(0, found);
        if (found == text.npos) return result;
        result += replacement;
        text.remove_prefix(found + searched.size());
    }
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    for (std::size_t i = 0; i < text.size();) {
        const auto firstByte = static_cast<unsigned char>(text[i++]);
        const int followingBytes = firstByte < 0xC0 ? 0 : firstByte < 0xE0 ? 1 : firstByte < 0xF0 ? 2 : 3;
        char32_t character = followingBytes == 0 ? firstByte : firstByte & (0x3F >> followingBytes);
        for (int n = 0; n < followingBytes && i < text.size() && (text[i] & 0xC0) == 0x80; ++n) {
            character = character << 6 | (text[i++] & 0x3F);
        }
        if (character >= 0x10000) {
            units += static_cast<char16_t>(0xD7C0 + (character >> 10));
            character = 0xDC00 | (character & 0x3FF);
        }
        units += static_cast<char16_t>(character);
    }
    return units;
}

std::string FromUtf16(std::u16string_view units) {
    std::string text;
    for (std::size_t i = 0; i < units.size(); ++i) {
        char32_t character = units[i];
        const bool isPair = (character & 0xFC00) == 0xD800 && i + 1 < units.size() && (units[i + 1] & 0xFC00) == 0xDC00;
        if (isPair) character = ((character - 0xD7C0) << 10) | (units[++i] & 0x3FF);
        const int followingBytes = character < 0x80 ? 0 : character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
        text += static_cast<char>(followingBytes == 0
                                      ? character
                                      : (0xFF00 >> (followingBytes + 1) & 0xFF) | character >> (6 * followingBytes));
        for (int n = followingBytes; n-- > 0;) text += static_cast<char>(0x80 | (character >> (6 * n) & 0x3F));
    }
    return text;
}

bool TryParse(std::string_view text, int& number) { return ParseWholeText(Trim(text), number); }

bool TryParse(std::string_view text, float& number) {
    text = Trim(text);
    float parsed = 0;
    if (text.find(',') == text.npos) {
        if (!ParseWholeText(text, parsed)) return false;
    } else {
        // Commas must come after a digit and before the decimal point.
        const auto point = std::min(text.find('.'), text.size());
        const auto lastComma = text.rfind(',');
        if (lastComma > point || text.find_first_of("0123456789") > text.find(',')) return false;
        std::string withoutCommas;
        for (const char c : text) {
            if (c != ',') withoutCommas += c;
        }
        if (!ParseWholeText(std::string_view(withoutCommas), parsed)) return false;
    }
    if (!std::isfinite(parsed)) return false;
    number = parsed;
    return true;
}

int ParseInt(std::string_view text) {
    int number = 0;
    if (!TryParse(text, number)) throw std::invalid_argument("not a whole number: " + std::string(text));
    return number;
}
