// Numbers as text: plain ones for files and logs, and with a format as the player's language has them, "1 234,5".
//     std::string text;
//     AppendFormatted(text, "{0}d {1:00}:{2:00}", {3, 4, 5});      3d 04:05
#pragma once

#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/NamedEnum.h"

// One argument of a format or part of a log line: a number, flag, text or named value. Lives as long as the call.
class FormatValue {
public:
    template <std::same_as<bool> T>  // not what merely turns into a flag, such as a text literal
    FormatValue(T flag) : kind_(Kind::Text), text_(flag ? "True" : "False") {}
    FormatValue(const char* text) : kind_(Kind::Text), text_(text ? text : "") {}
    FormatValue(std::string_view text) : kind_(Kind::Text), text_(text) {}
    FormatValue(const std::string& text) : kind_(Kind::Text), text_(text) {}
    FormatValue(char letter) : kind_(Kind::Own), own_(1, letter) {}
    template <std::integral T>
        requires(!std::same_as<T, bool>)
    FormatValue(T number) : kind_(Kind::Whole), negative_(number < 0), whole_(static_cast<std::uint64_t>(number)) {
        if (negative_) whole_ = 0 - whole_;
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
    // What gives its text when asked, such as a translated cell.
    template <class T>
        requires(!std::is_arithmetic_v<T> && !std::is_enum_v<T> && !std::convertible_to<const T&, std::string_view> &&
                 std::convertible_to<const T&, std::string>)
    FormatValue(const T& text) : kind_(Kind::Own), own_(text) {}

    // In its own form: whole numbers in decimal, others in the shortest form that reads back equal.
    void AppendTo(std::string& out) const;
    // N0 to N3, F0 to F4, P0, P1, and patterns of 0 # , . % such as "00", "0.##", "#,0"; rounded half to even on the
    // exact value. False, with nothing appended, for any other format. Texts and flags take no notice of it.
    bool AppendTo(std::string& out, std::string_view format) const;

private:
    enum class Kind : std::uint8_t { Text, Own, Whole, Float, Double };
    struct Digits;
    bool IsText() const { return kind_ <= Kind::Own; }

    Kind kind_;
    bool negative_ = false;
    union {
        std::uint64_t whole_ = 0;
        double number_;
    };
    std::string_view text_;
    std::string own_;
};

// Puts the arguments in place of {0}, {1:00} and so on; "{{" and "}}" are braces. False for a wrong format or a missing
// argument; `out` then holds nothing useful.
bool AppendFormatted(std::string& out, std::string_view format, std::span<const FormatValue> args);
