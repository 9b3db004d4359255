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
    int key;  // index in the array that the record is saved as
    std::string name;
    const SavedType* type;
    int onlyKind;  // the field is only saved for this kind of a union; -1: for all kinds
};

struct SavedType {
    enum class Shape { Bool, Int, Long, Float, Double, Text, Time, Date, Enum, List, Map, Record, Union };
    Shape shape;
    std::string name;                                // "int", "map int to PlayerData"
    const std::vector<EnumEntry>* values = nullptr;  // the values of an enumeration, or the kinds of a union by tag
    const SavedType* keyType = nullptr;              // type of a map's keys
    const SavedType* elementType = nullptr;          // type of the entries of a list, set or map
    std::vector<SavedField> fields;                  // fields of a record or union, sorted by their keys

    // True for a single value, false for a list, map or record.
    bool IsPlainValue() const { return shape < Shape::List; }
};

// Defined for every record of the save files.
template <class Record>
const SavedType& SavedTypeOf();
template <class Record>
std::string Encode(const Record& record);
// `record` must be newly created, because fields that are missing in `bytes` are not changed. Throws DamagedSaveError.
template <class Record>
void Decode(std::string_view bytes, Record& record);

// All record types, each after those that it contains.
const std::vector<const SavedType*>& SavedRecordTypes();
