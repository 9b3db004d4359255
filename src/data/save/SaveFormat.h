// The format of the save records. Each record has one list of fields (Records.cpp); writing, reading, printing and the
// tests of the format all use that list.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/NamedEnum.h"

// Describes a type that is saved.
struct SavedType;

struct SavedField {
    int key;  // index in the record's array
    std::string name;
    const SavedType* type;
    int onlyKind;  // only written for this kind of a union; -1: for all
};

struct SavedType {
    enum class Shape { Bool, Int, Long, Float, Double, Text, Time, Date, Enum, List, Map, Record, Union };
    Shape shape;
    std::string name;                                // "int", "map int to PlayerData"
    const std::vector<EnumEntry>* values = nullptr;  // of an enumeration; for a union its kinds, by tag
    const SavedType* key = nullptr;                  // of a map
    const SavedType* element = nullptr;              // of a list, set or map
    std::vector<SavedField> fields;                  // of a record or union, by rising keys

    // A single value, not a list, map or record.
    bool Plain() const { return shape < Shape::List; }
};

// Defined for every record of the save files.
template <class Record>
const SavedType& SavedTypeOf();
template <class Record>
std::string Encode(const Record& record);
// `record` must be newly created, because fields that are missing in `bytes` are not changed. Throws DamagedSave.
template <class Record>
void Decode(std::string_view bytes, Record& record);

// All record types, each after those that it contains.
const std::vector<const SavedType*>& SavedRecords();
