/*
 * Turns values into text, alone or in place of the numbered holes of a template. The plain
 * AppendTo ignores the player's language. The one with a format parses it into a NumberFormat,
 * writes rounded digits to a buffer, splits them into whole part and decimals, and joins these
 * with the current language's symbols. AppendFormatted walks the template from left to right and
 * hands each argument to one of the two. Where it returns false, the text appended so far stays in
 * `out`.
 */
#include "core/Format.h"

#include <charconv>
#include <cmath>

#include "core/i18nManager.h"
#include "engine/base/TextDirection.h"

namespace {
// Keeps the output within the 400-character buffers: the largest double has 309 digits before the
// point, and with the point and 32 decimals (30 plus 2 for a percentage) that makes 342.
constexpr int kMaxDecimals = 30;

// How the player's language writes numbers. Where decimals follow a comma, "1,500" would be read as one and a half.
struct NumberSymbols {
    std::string_view groupSeparator = ",", decimalPoint = ".", percentSign = "%";
};
// Asked again for each formatted number, so the next one follows a change of language. Languages
// not named here use the defaults.
NumberSymbols CurrentNumberSymbols() {
    const std::string language = i18nManager::GetLanguageType();
    // The separators are no-break spaces, so a line break can't split a number: 1234.5 as N1
    // becomes "1 234,5".
    if (language == "de" || language == "fr" || language == "es") return {"\u202F", ",", "\u00A0%"};
    if (language == "it" || language == "pt") return {"\u202F", ",", "%"};
    return {};
}

// A number format after parsing.
struct NumberFormat {
    int minDigits = 1;          // fewest digits before the point
    int minDecimals = 0;        // fewest decimals
    int maxDecimals = 0;        // most decimals
    bool groupsDigits = false;  // separate groups of three digits
    bool isPercent = false;
};

bool ParseNumberFormat(std::string_view format, NumberFormat& parsed) {
    // Handles "N2" and the like. A pattern such as "00" also has two characters and ends in a
    // digit, but its first character matches no kind, so it goes on to the loop below.
    if (format.size() == 2 && format[1] >= '0' && format[1] <= '9') {
        const int decimals = format[1] - '0';
        const char kind = static_cast<char>(format[0] & ~32);  // either letter case
        const int allowedDecimals = kind == 'N' ? 3 : kind == 'F' ? 4 : kind == 'P' ? 1 : -1;
        if (allowedDecimals >= 0) {
            parsed.minDecimals = parsed.maxDecimals = decimals;
            parsed.groupsDigits = kind != 'F';
            parsed.isPercent = kind == 'P';
            return decimals <= allowedDecimals;
        }
    }
    bool hasPoint = false, hasDigit = false;
    // A pattern sets its own minimum: with "#.##" it stays 0 and 0.5 becomes ".5", while "0.##"
    // gives "0.5".
    parsed.minDigits = 0;
    for (std::size_t i = 0; i < format.size(); ++i) {
        const char c = format[i];
        if (parsed.isPercent) return false;  // "%" must be the last character
        if (c == '0' || c == '#') {
            hasDigit = true;
            if (hasPoint) {
                ++parsed.maxDecimals;
                // A 0 also makes the places before it mandatory: "0.#0" demands two decimals,
                // "0.0#" demands one and allows two.
                if (c == '0') parsed.minDecimals = parsed.maxDecimals;
            } else if (c == '0' || parsed.minDigits > 0) {
                // After the first 0 a # counts too: "0#" asks for two digits, "#0" for one.
                ++parsed.minDigits;
            }
        } else if (c == ',') {
            // A comma is only allowed between digits, where it groups them. Elsewhere it would have another meaning.
            if (hasPoint || !hasDigit || i + 1 == format.size() || (format[i + 1] != '0' && format[i + 1] != '#'))
                return false;
            parsed.groupsDigits = true;
        } else if (c == '.' && !hasPoint) {
            hasPoint = true;
        } else if (c == '%') {
            parsed.isPercent = true;
        } else {
            return false;
        }
    }
    return hasDigit && parsed.maxDecimals <= kMaxDecimals && parsed.minDigits <= kMaxDecimals;
}

void AppendGroupedDigits(std::string& out, std::string_view digits, int minDigits, std::string_view separator) {
    const std::size_t count = std::max<std::size_t>(digits.size(), minDigits);
    for (std::size_t i = 0; i < count; ++i) {
        const std::size_t remaining = count - i;
        // Groups are counted from the right: "1234567" gets a separator where 6 and where 3 digits
        // remain. Padding zeros are grouped as well, so "5" with at least four digits becomes
        // "0,005".
        if (i > 0 && remaining % 3 == 0) out += separator;
        out += remaining > digits.size() ? '0' : digits[digits.size() - remaining];
    }
}
}  // namespace

void FormatValue::AppendTo(std::string& out) const {
    char buffer[400];
    char* end = buffer;
    switch (kind_) {
        case Kind::Text: out += text_; return;
        case Kind::OwnedText: out += ownedText_; return;
        case Kind::Integer:
            if (negative_) out += '-';
            end = std::to_chars(buffer, buffer + sizeof buffer, magnitude_).ptr;
            break;
        case Kind::Float:
        case Kind::Double: {
            if (std::isnan(number_)) {
                out += "NaN";
                return;
            }
            if (std::isinf(number_)) {
                out += number_ < 0 ? "-Infinity" : "Infinity";
                return;
            }
            // Also catches negative zero, which to_chars would write as "-0".
            if (number_ == 0) {
                out += '0';
                return;
            }
            const double absolute = std::fabs(number_);
            const auto notation =
                absolute >= 1e-5 && absolute < 1e15 ? std::chars_format::fixed : std::chars_format::scientific;
            char* const bufferEnd = buffer + sizeof buffer;
            // A float must be converted back first to get its own shortest digits: 0.1f gives
            // "0.1", but as a double it would give "0.10000000149011612".
            end = kind_ == Kind::Float ? std::to_chars(buffer, bufferEnd, static_cast<float>(number_), notation).ptr
                                       : std::to_chars(buffer, bufferEnd, number_, notation).ptr;
            break;
        }
    }
    out.append(buffer, end);
}

bool FormatValue::AppendTo(std::string& out, std::string_view format) const {
    if (IsText()) {
        AppendTo(out);
        return true;
    }
    NumberFormat parsed;
    if (!ParseNumberFormat(format, parsed)) return false;
    if (kind_ != Kind::Integer && !std::isfinite(number_)) {
        AppendTo(out);
        return true;
    }

    // Write all digits with `maxDecimals` decimals. For a percentage write two more and then move the point:
    // multiplying by 100 first would be inexact and could change how the value is rounded.
    const int shift = parsed.isPercent ? 2 : 0;
    char buffer[400];
    char* end = buffer;
    int decimals = 0;
    bool negative = negative_;
    if (kind_ == Kind::Integer) {
        end = std::to_chars(buffer, buffer + sizeof buffer, magnitude_).ptr;
        // An integer has no decimals to move, so two appended zeros multiply it by 100: 5 becomes
        // "500".
        for (; decimals < shift; ++decimals) *end++ = '0';
    } else {
        negative = std::signbit(number_);
        decimals = parsed.maxDecimals + shift;
        end = std::to_chars(buffer, buffer + sizeof buffer, std::fabs(number_), std::chars_format::fixed, decimals).ptr;
        // For 0.125 as P1 the buffer holds "0.125" and here becomes "0125". The last digit is then
        // the decimal and the rest the whole part, which gives "12.5%".
        if (decimals > 0) {  // remove the point
            for (char* c = end - decimals - 1; c + 1 < end; ++c) *c = c[1];
            --end;
        }
    }
    const int decimalCount =
        kind_ == Kind::Integer ? 0 : parsed.maxDecimals;  // decimals in the buffer after the point was moved
    std::string_view digits(buffer, end - buffer);
    std::string_view fraction = digits.substr(digits.size() - decimalCount);
    digits.remove_suffix(decimalCount);
    while (!digits.empty() && digits.front() == '0') digits.remove_prefix(1);
    while (static_cast<int>(fraction.size()) > parsed.minDecimals && fraction.back() == '0') fraction.remove_suffix(1);

    const NumberSymbols symbols = CurrentNumberSymbols();
    // No minus sign if rounding left only zeros: -0.001 as "0.00" gives "0.00".
    if (negative && (!digits.empty() || fraction.find_first_not_of('0') != fraction.npos)) out += '-';
    AppendGroupedDigits(out, digits, parsed.minDigits, parsed.groupsDigits ? symbols.groupSeparator : "");
    if (!fraction.empty() || parsed.minDecimals > 0) {
        out += symbols.decimalPoint;
        out += fraction;
        // Pads integers, whose fraction is empty: 5 as "0.00" gets both zeros here. Other numbers
        // already have enough decimals.
        out.append(std::max<int>(0, parsed.minDecimals - static_cast<int>(fraction.size())), '0');
    }
    if (parsed.isPercent) out += symbols.percentSign;
    return true;
}

bool AppendFormatted(std::string& out, std::string_view format, std::span<const FormatValue> args) {
    for (std::size_t i = 0; i < format.size();) {
        const std::size_t brace = format.find_first_of("{}", i);
        // If no brace is left, `brace - i` exceeds the remaining length and substr stops at the
        // end.
        out += format.substr(i, brace - i);
        if (brace == format.npos) return true;
        i = brace + 1;
        if (i < format.size() && format[i] == format[brace]) {
            out += format[i++];
            continue;
        }
        if (format[brace] == '}') return false;
        std::size_t index = 0, digits = 0;
        // The limit of six digits keeps `index` from overflowing. A seventh digit is neither '}'
        // nor ':' and so makes the call fail below.
        for (; i < format.size() && format[i] >= '0' && format[i] <= '9' && digits < 6; ++i, ++digits) {
            index = index * 10 + static_cast<std::size_t>(format[i] - '0');
        }
        const std::size_t closingBrace = format.find('}', i), start = out.size();
        if (digits == 0 || index >= args.size() || closingBrace == format.npos) return false;
        if (closingBrace == i) {
            args[index].AppendTo(out);
        } else if (format[i] != ':' || !args[index].AppendTo(out, format.substr(i + 1, closingBrace - i - 1))) {
            return false;
        }
        // Tests the text of this argument alone. `start` is an offset because appending may move
        // the string's memory.
        if (HasRightToLeftLetters(std::string_view(out).substr(start))) {
            out.insert(start, kDirectionalIsolateStart);
            out += kDirectionalIsolateEnd;
        }
        i = closingBrace + 1;
    }
    return true;
}
