#include "core/Format.h"

#include <charconv>
#include <cmath>

#include "core/i18nManager.h"
#include "engine/base/TextDirection.h"

namespace {
constexpr int kMaxDecimals = 30;

// How the player's language writes numbers. Where decimals follow a comma, "1,500" would be read as one and a half.
struct NumberSymbols {
    std::string_view group = ",", point = ".", percent = "%";
};
NumberSymbols CurrentNumberSymbols() {
    const std::string language = i18nManager::GetLanguageType();
    if (language == "de" || language == "fr" || language == "es") return {"\u202F", ",", "\u00A0%"};
    if (language == "it" || language == "pt") return {"\u202F", ",", "%"};
    return {};
}

// A number format after parsing.
struct NumberFormat {
    int minDigits = 1;    // fewest digits before the point
    int minDecimals = 0;  // fewest decimals
    int maxDecimals = 0;  // most decimals
    bool groups = false;  // separate groups of three digits
    bool percent = false;
};

bool ParseNumberFormat(std::string_view format, NumberFormat& shape) {
    if (format.size() == 2 && format[1] >= '0' && format[1] <= '9') {
        const int decimals = format[1] - '0';
        const char kind = static_cast<char>(format[0] & ~32);  // either letter case
        const int highest = kind == 'N' ? 3 : kind == 'F' ? 4 : kind == 'P' ? 1 : -1;
        if (highest >= 0) {
            shape.minDecimals = shape.maxDecimals = decimals;
            shape.groups = kind != 'F';
            shape.percent = kind == 'P';
            return decimals <= highest;
        }
    }
    bool point = false, digit = false;
    shape.minDigits = 0;
    for (std::size_t i = 0; i < format.size(); ++i) {
        const char c = format[i];
        if (shape.percent) return false;  // "%" must be the last character
        if (c == '0' || c == '#') {
            digit = true;
            if (point) {
                ++shape.maxDecimals;
                if (c == '0') shape.minDecimals = shape.maxDecimals;
            } else if (c == '0' || shape.minDigits > 0) {
                ++shape.minDigits;
            }
        } else if (c == ',') {
            // A comma is only allowed between digits, where it groups them. Elsewhere it would have another meaning.
            if (point || !digit || i + 1 == format.size() || (format[i + 1] != '0' && format[i + 1] != '#'))
                return false;
            shape.groups = true;
        } else if (c == '.' && !point) {
            point = true;
        } else if (c == '%') {
            shape.percent = true;
        } else {
            return false;
        }
    }
    return digit && shape.maxDecimals <= kMaxDecimals && shape.minDigits <= kMaxDecimals;
}

void AppendGrouped(std::string& out, std::string_view digits, int minDigits, std::string_view mark) {
    const std::size_t count = std::max<std::size_t>(digits.size(), minDigits);
    for (std::size_t i = 0; i < count; ++i) {
        const std::size_t left = count - i;
        if (i > 0 && left % 3 == 0) out += mark;
        out += left > digits.size() ? '0' : digits[digits.size() - left];
    }
}
}  // namespace

void FormatValue::AppendTo(std::string& out) const {
    char buffer[400];
    char* end = buffer;
    switch (kind_) {
        case Kind::Text: out += text_; return;
        case Kind::Own: out += own_; return;
        case Kind::Whole:
            if (negative_) out += '-';
            end = std::to_chars(buffer, buffer + sizeof buffer, whole_).ptr;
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
            if (number_ == 0) {
                out += '0';
                return;
            }
            const double size = std::fabs(number_);
            const auto form = size >= 1e-5 && size < 1e15 ? std::chars_format::fixed : std::chars_format::scientific;
            char* const last = buffer + sizeof buffer;
            end = kind_ == Kind::Float ? std::to_chars(buffer, last, static_cast<float>(number_), form).ptr
                                       : std::to_chars(buffer, last, number_, form).ptr;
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
    NumberFormat shape;
    if (!ParseNumberFormat(format, shape)) return false;
    if (kind_ != Kind::Whole && !std::isfinite(number_)) {
        AppendTo(out);
        return true;
    }

    // Write all digits with `maxDecimals` decimals. For a percentage write two more and then move the point:
    // multiplying by 100 first would be inexact and could change how the value is rounded.
    const int shift = shape.percent ? 2 : 0;
    char buffer[400];
    char* end = buffer;
    int decimals = 0;
    bool negative = negative_;
    if (kind_ == Kind::Whole) {
        end = std::to_chars(buffer, buffer + sizeof buffer, whole_).ptr;
        for (; decimals < shift; ++decimals) *end++ = '0';
    } else {
        negative = std::signbit(number_);
        decimals = shape.maxDecimals + shift;
        end = std::to_chars(buffer, buffer + sizeof buffer, std::fabs(number_), std::chars_format::fixed, decimals).ptr;
        if (decimals > 0) {  // remove the point
            for (char* c = end - decimals - 1; c + 1 < end; ++c) *c = c[1];
            --end;
        }
    }
    const int kept = kind_ == Kind::Whole ? 0 : shape.maxDecimals;  // decimals in the buffer after the point was moved
    std::string_view digits(buffer, end - buffer);
    std::string_view after = digits.substr(digits.size() - kept);
    digits.remove_suffix(kept);
    while (!digits.empty() && digits.front() == '0') digits.remove_prefix(1);
    while (static_cast<int>(after.size()) > shape.minDecimals && after.back() == '0') after.remove_suffix(1);

    const NumberSymbols marks = CurrentNumberSymbols();
    if (negative && (!digits.empty() || after.find_first_not_of('0') != after.npos)) out += '-';
    AppendGrouped(out, digits, shape.minDigits, shape.groups ? marks.group : "");
    if (!after.empty() || shape.minDecimals > 0) {
        out += marks.point;
        out += after;
        out.append(std::max<int>(0, shape.minDecimals - static_cast<int>(after.size())), '0');
    }
    if (shape.percent) out += marks.percent;
    return true;
}

bool AppendFormatted(std::string& out, std::string_view format, std::span<const FormatValue> args) {
    for (std::size_t i = 0; i < format.size();) {
        const std::size_t brace = format.find_first_of("{}", i);
        out += format.substr(i, brace - i);
        if (brace == format.npos) return true;
        i = brace + 1;
        if (i < format.size() && format[i] == format[brace]) {
            out += format[i++];
            continue;
        }
        if (format[brace] == '}') return false;
        std::size_t index = 0, digits = 0;
        for (; i < format.size() && format[i] >= '0' && format[i] <= '9' && digits < 6; ++i, ++digits) {
            index = index * 10 + static_cast<std::size_t>(format[i] - '0');
        }
        const std::size_t close = format.find('}', i), start = out.size();
        if (digits == 0 || index >= args.size() || close == format.npos) return false;
        if (close == i) {
            args[index].AppendTo(out);
        } else if (format[i] != ':' || !args[index].AppendTo(out, format.substr(i + 1, close - i - 1))) {
            return false;
        }
        if (HasRightToLeftLetters(std::string_view(out).substr(start))) {
            out.insert(start, kDirectionalIsolateStart);
            out += kDirectionalIsolateEnd;
        }
        i = close + 1;
    }
    return true;
}
