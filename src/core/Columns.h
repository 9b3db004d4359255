// A table's row class is its list of columns. The CSV reader, the key index, the generator, the checks of the world and
// ./play --table all work from it, so a new column is one line:
//     struct ConfTeam : ConfigBase {
//         TABLE_ROW(ConfTeam);
//         COLUMN(int, Id);
//         COLUMN(TextKey, Name, .letters = 24);
//         COLUMN(int, AreaId, .of = "conf_n_c_a_a_area");
//         TABLE_KEY(Id);
//     };
// One column a line. A key of several parts names them in the order in which they are asked for.
#pragma once

#include <cstddef>
#include <string>

#include "core/ListInt.h"
#include "core/TextKey.h"

struct ConfigBase {};

enum class CellKind { Int, Float, Bool, Text, List, Translated };
constexpr CellKind KindOf(const int*) { return CellKind::Int; }
constexpr CellKind KindOf(const float*) { return CellKind::Float; }
constexpr CellKind KindOf(const bool*) { return CellKind::Bool; }
constexpr CellKind KindOf(const std::string*) { return CellKind::Text; }
constexpr CellKind KindOf(const ListInt*) { return CellKind::List; }
constexpr CellKind KindOf(const TextKey*) { return CellKind::Translated; }

// What a text cell holds, where it is more than a text.
enum class CellForm {
    Plain,
    Reward,        // "type:id:count|...", given
    Cost,          // the same, taken
    LeagueReward,  // "type:id:count|..." with the league's items
    LeaguePool,    // such rewards joined by ";", which take turns
    LeaguePrice,   // the same as a reward, but taken; without a count it is 1
    Amount,        // an encoded amount; blank for none
    Pairs,         // "number:number|..."
    Number,        // a whole number
    Threshold,     // a large whole number behind the last "|"
    Picture        // the name of a picture
};

struct TableColumn {
    const char* name;
    CellKind kind;
    std::size_t offset;        // of the member in its row
    const char* of = nullptr;  // the cell, or each number of its list, is a key of this table
    bool zero = false;         // ... or 0 for none
    CellForm form = CellForm::Plain;
    int entries = 3;  // most entries of a reward or cost that the screens have room for
    int letters = 0;  // longest English text, of each variant; 0: any
};

template <int Line>
struct ColumnLine {};

#define TABLE_ROW(Class) \
    using Self = Class;  \
    static constexpr int kFirstLine = __LINE__

#define COLUMN(Type, Name, ...)                                             \
    Type Name{};                                                            \
    static TableColumn ColumnAt(ColumnLine<__LINE__>) {                     \
        return {.name = #Name,                                              \
                .kind = KindOf(static_cast<const Type*>(nullptr)),          \
                .offset = offsetof(Self, Name) __VA_OPT__(, ) __VA_ARGS__}; \
    }                                                                       \
    static_assert(true, "a semicolon may follow")

#define TABLE_KEY(...)                         \
    static constexpr int kLastLine = __LINE__; \
    [[maybe_unused]] static constexpr const char* kKey = #__VA_ARGS__
