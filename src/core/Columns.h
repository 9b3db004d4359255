// The row class of a table is also the list of its columns. The CSV reader, the key index, the generator, the checks
// and ./play --table all use that list, so a new column takes one line:
//     struct ConfTeam : ConfigBase {
//         TABLE_ROW(ConfTeam);
//         COLUMN(int, Id);
//         COLUMN(TextKey, Name, .maxLetters = 24);
//         COLUMN(ConfMatchEnum, MatchId, .references = "conf_match");
//         TABLE_KEY(Id);
//     };
// A cell for an enumeration holds its number, which may be one without a name. Write only one column per line. If
// TABLE_KEY names several columns, look-ups pass the values in the same order.
#pragma once

#include <cstddef>
#include <string>
#include <type_traits>

#include "core/ListInt.h"
#include "core/TextKey.h"

struct ConfigBase {};

enum class CellKind { Int, Float, Bool, Text, List, Translated };
constexpr CellKind CellKindOf(const int*) { return CellKind::Int; }
constexpr CellKind CellKindOf(const float*) { return CellKind::Float; }
constexpr CellKind CellKindOf(const bool*) { return CellKind::Bool; }
constexpr CellKind CellKindOf(const std::string*) { return CellKind::Text; }
constexpr CellKind CellKindOf(const ListInt*) { return CellKind::List; }
constexpr CellKind CellKindOf(const TextKey*) { return CellKind::Translated; }
template <class Enum>
    requires std::is_enum_v<Enum>
constexpr CellKind CellKindOf(const Enum*) {
    static_assert(std::is_same_v<std::underlying_type_t<Enum>, int>);
    return CellKind::Int;
}

// What a text cell contains; content/check reports cells that contain something else.
enum class CellFormat {
    Plain,
    Reward,        // "type:id:count|...": items that are granted
    Cost,          // like Reward, but the items are a price
    LeagueReward,  // like Reward, but with items of the league
    LeaguePool,    // several LeagueRewards joined by ";"; they are granted in turn
    LeaguePrice,   // like Cost, but with items of the league; a missing count means 1
    Amount,        // an amount encoded by DecodeUtil; empty: none
    Pairs,         // "number:number|..."
    Number,        // a whole number
    Threshold,     // ends with a whole number of up to 64 bits, after the last "|"
    Picture        // the name of a picture
};

struct TableColumn {
    const char* name;
    CellKind kind;
    std::size_t offset;                // bytes from the start of the row to the member
    const char* references = nullptr;  // the cell, or each entry of its list, refers to a row of this table
    bool allowsZero = false;           // with `references`: the cell may also be 0, which refers to no row
    CellFormat format = CellFormat::Plain;
    int maxEntries = 3;  // how many entries of a reward or cost fit on the screens
    int maxLetters = 0;  // greatest length of the English text, or of each text in "one|another"; 0: no limit
};

template <int Line>
struct SourceLine {};

#define TABLE_ROW(Class) \
    using Self = Class;  \
    static constexpr int kFirstLine = __LINE__

#define COLUMN(Type, Name, ...)                                             \
    Type Name{};                                                            \
    static TableColumn ColumnAt(SourceLine<__LINE__>) {                     \
        return {.name = #Name,                                              \
                .kind = CellKindOf(static_cast<const Type*>(nullptr)),      \
                .offset = offsetof(Self, Name) __VA_OPT__(, ) __VA_ARGS__}; \
    }                                                                       \
    static_assert(true, "a semicolon may follow")

#define TABLE_KEY(...)                         \
    static constexpr int kLastLine = __LINE__; \
    [[maybe_unused]] static constexpr const char* kKey = #__VA_ARGS__
