// Numbers as text: in plain form for files and logs, or by a format in the style of the player's language ("1 234,5").
//     std::string text;
//     AppendFormatted(text, "{0}d {1:00}:{2:00}", {{3, 4, 5}});    3d 04:05
#pragma once

#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/NamedEnum.h"

// An argument of a format or a part of a log line: a number, bool, text or enumeration value. Don't keep it after the
// call, as it may point to the caller's text.
class FormatValue {
public:
    template <std::same_as<bool> T>  // accepts only bool itself: otherwise text literals would be converted to bool
    FormatValue(T flag) : kind_(Kind::Text), text_(flag ? "True" : "False") {}
    FormatValue(const char* text) : kind_(Kind::Text), text_(text ? text : "") {}
    FormatValue(std::string_view text) : kind_(Kind::Text), text_(text) {}
    FormatValue(const std::string& text) : kind_(Kind::Text), text_(text) {}
    FormatValue(char letter) : kind_(Kind::OwnedText), ownedText_(1, letter) {}
    template <std::integral T>
        requires(!std::same_as<T, bool>)
    FormatValue(T number)
        : kind_(Kind::Integer), negative_(number < 0), magnitude_(static_cast<std::uint64_t>(number)) {
        if (negative_) magnitude_ = 0 - magnitude_;
    }
    FormatValue(float number) : kind_(Kind::Float), number_(number) {}
    FormatValue(double number) : kind_(Kind::Double), number_(number) {}
    template <class T>
        requires std::is_enum_v<T>
    FormatValue(T value) : FormatValue(static_cast<int>(value)) {
        if constexpr (requires { NamedEnumText(value); }) {
            if (const auto name = EnumName(value); !name.empty()) *this = FormatValue(name);
        }
    }
    // Accepts anything that converts to std::string, such as TextKey.
    template <class T>
        requires(!std::is_arithmetic_v<T> && !std::is_enum_v<T> && !std::convertible_to<const T&, std::string_view> &&
                 std::convertible_to<const T&, std::string>)
    FormatValue(const T& text) : kind_(Kind::OwnedText), ownedText_(text) {}

    // Appends the plain form. Numbers with decimals get just enough digits to be read back as the same value.
    void AppendTo(std::string& out) const;
    // Formats are N0 to N3, F0 to F4, P0, P1, and patterns of 0 # , . % such as "00", "0.##", "#,0"; the exact value is
    // rounded, halves to even. For any other format it appends nothing and returns false. Texts and bools ignore it.
    bool AppendTo(std::string& out, std::string_view format) const;

private:
    enum class Kind : std::uint8_t { Text, OwnedText, Integer, Float, Double };
    bool IsText() const { return kind_ <= Kind::OwnedText; }

    Kind kind_;
    bool negative_ = false;
    union {
        std::uint64_t magnitude_ = 0;
        double number_;
    };
    std::string_view text_;
    std::string ownedText_;
};

// Appends `format` with the arguments in place of {0}, {1:00} and so on; "{{" and "}}" become braces. Arguments with
// letters that run from right to left are put between kDirectionalIsolateStart and kDirectionalIsolateEnd
// (TextDirection.h). Returns false for a wrong format or a missing argument; `out` is then incomplete.
bool AppendFormatted(std::string& out, std::string_view format, std::span<const FormatValue> args);
