// Enumerations whose values can be converted to their names and back:
//     NAMED_ENUM(Mood, GOOD = 1, BAD = 2, AWFUL);
//     EnumName(Mood::BAD) == "BAD"
//     EnumFromName<Mood>("GOOD") == Mood::GOOD
//     for (const auto& [name, value] : EnumList<Mood>())
#pragma once

#include <iosfwd>
#include <optional>
#include <string_view>
#include <vector>

struct EnumEntry {
    std::string_view name;
    int value;
};

namespace named_enum {
std::vector<EnumEntry> Parse(std::string_view enumerators);
void Print(std::string_view enumerators, int value, std::ostream& out);
}  // namespace named_enum

// Each value is a plain number or left out, which makes it one more than the value before, as in C++. PrintTo is for
// the messages of failed tests.
#define NAMED_ENUM(Type, ...)                                                   \
    enum class Type : int { __VA_ARGS__ };                                      \
    constexpr const char* NamedEnumText(Type) { return #__VA_ARGS__; }          \
    constexpr const char* NamedEnumType(Type) { return #Type; }                 \
    inline void PrintTo(Type value, std::ostream* out) {                        \
        named_enum::Print(NamedEnumText(value), static_cast<int>(value), *out); \
    }                                                                           \
    static_assert(true, "a semicolon may follow")

// Declares an enumeration for headers that only pass its values on. A file that names or prints values must include the
// definition; otherwise the compiler warns of a function that is used but never defined.
#define DECLARE_NAMED_ENUM(Type)               \
    enum class Type : int;                     \
    constexpr const char* NamedEnumText(Type); \
    constexpr const char* NamedEnumType(Type); \
    inline void PrintTo(Type, std::ostream* out)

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
