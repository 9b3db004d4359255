// Enumerations whose values can be converted to their names and back:
//     NAMED_ENUM(Mood, GOOD = 1, BAD = 2, AWFUL);
//     EnumName(Mood::BAD) == "BAD"
//     EnumFromName<Mood>("GOOD") == Mood::GOOD
//     for (const auto& [name, value] : EnumList<Mood>())
#pragma once

#include <optional>
#include <string_view>
#include <vector>

struct EnumEntry {
    std::string_view name;
    int value;
};

// Each value is a plain number or left out, which makes it one more than the value before, as in C++.
#define NAMED_ENUM(Type, ...)                                          \
    enum class Type : int { __VA_ARGS__ };                             \
    constexpr const char* NamedEnumText(Type) { return #__VA_ARGS__; } \
    constexpr const char* NamedEnumType(Type) { return #Type; }        \
    static_assert(true, "a semicolon may follow")

namespace named_enum {
std::vector<EnumEntry> Parse(std::string_view text);
}  // namespace named_enum

template <class Enum>
const std::vector<EnumEntry>& EnumList() {
    static const std::vector<EnumEntry> entries = named_enum::Parse(NamedEnumText(Enum{}));
    return entries;
}

// Empty for a value without a name.
template <class Enum>
std::string_view EnumName(Enum value) {
    for (const auto& entry : EnumList<Enum>()) {
        if (entry.value == static_cast<int>(value)) return entry.name;
    }
    return {};
}

template <class Enum>
std::optional<Enum> EnumFromName(std::string_view name) {
    for (const auto& entry : EnumList<Enum>()) {
        if (entry.name == name) return static_cast<Enum>(entry.value);
    }
    return std::nullopt;
}
