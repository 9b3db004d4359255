#include "core/Text.h"

#include <utf8proc.h>

#include <charconv>
#include <cmath>
#include <stdexcept>

namespace {
constexpr std::string_view kBlanks = " \t\r\n\v\f";

template <class Number>
bool ParseAll(std::string_view text, Number& number) {
    if (text.starts_with('+')) {
        text.remove_prefix(1);
        if (text.starts_with('-')) return false;
    }
    Number read{};
    const char* const end = text.data() + text.size();
    const auto result = std::from_chars(text.data(), end, read);
    if (result.ec != std::errc() || result.ptr != end) return false;
    number = read;
    return true;
}
}  // namespace

bool IsBlank(std::string_view text) {
    std::size_t length;
    for (std::size_t at = 0; at < text.size(); at += length) {
        length = 1;
        if (kBlanks.find(text[at]) != kBlanks.npos) continue;
        if ((text[at] & 0x80) == 0) return false;
        const auto kind = utf8proc_category(static_cast<utf8proc_int32_t>(CharacterAt(text, at, length)));
        if (kind != UTF8PROC_CATEGORY_ZS && kind != UTF8PROC_CATEGORY_ZL && kind != UTF8PROC_CATEGORY_ZP) return false;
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
        const auto end = text.find(separator);
        if (end == text.npos) break;
        pieces.emplace_back(text.substr(0, end));
        text.remove_prefix(end + separator.size());
    }
    pieces.emplace_back(text);
    return pieces;
}

std::string Replace(std::string_view text, std::string_view what, std::string_view with) {
    std::string result;
    for (;;) {
        const auto found = what.empty() ? text.npos : text.find(what);
        result += text.substr(0, found);
        if (found == text.npos) return result;
        result += with;
        text.remove_prefix(found + what.size());
    }
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    for (std::size_t i = 0; i < text.size();) {
        const auto first = static_cast<unsigned char>(text[i++]);
        const int more = first < 0xC0 ? 0 : first < 0xE0 ? 1 : first < 0xF0 ? 2 : 3;
        char32_t character = more == 0 ? first : first & (0x3F >> more);
        for (int n = 0; n < more && i < text.size() && (text[i] & 0xC0) == 0x80; ++n) {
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
        const bool pair = (character & 0xFC00) == 0xD800 && i + 1 < units.size() && (units[i + 1] & 0xFC00) == 0xDC00;
        if (pair) character = ((character - 0xD7C0) << 10) | (units[++i] & 0x3FF);
        const int more = character < 0x80 ? 0 : character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
        text += static_cast<char>(more == 0 ? character : (0xFF00 >> (more + 1) & 0xFF) | character >> (6 * more));
        for (int n = more; n-- > 0;) text += static_cast<char>(0x80 | (character >> (6 * n) & 0x3F));
    }
    return text;
}

bool TryParse(std::string_view text, int& number) { return ParseAll(Trim(text), number); }

bool TryParse(std::string_view text, float& number) {
    text = Trim(text);
    float read = 0;
    if (text.find(',') == text.npos) {
        if (!ParseAll(text, read)) return false;
    } else {
        // Commas must come after a digit and before the decimal point.
        const auto point = std::min(text.find('.'), text.size());
        const auto last = text.rfind(',');
        if (last > point || text.find_first_of("0123456789") > text.find(',')) return false;
        std::string plain;
        for (const char c : text) {
            if (c != ',') plain += c;
        }
        if (!ParseAll(std::string_view(plain), read)) return false;
    }
    if (!std::isfinite(read)) return false;
    number = read;
    return true;
}

int ParseInt(std::string_view text) {
    int number = 0;
    if (!TryParse(text, number)) throw std::invalid_argument("not a whole number: " + std::string(text));
    return number;
}
