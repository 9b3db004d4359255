// The records' form in the save files. Each record has one list of fields (Records.cpp); what is written, read, printed
// and guarded by tests all follows from it.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/NamedEnum.h"

// A saved type as data.
struct SavedType;

struct SavedField {
    int key;  // the place in the record's array
    std::string name;
    const SavedType* type;
    int onlyKind;  // written for this kind of a union only; -1 for all
};

struct SavedType {
    enum class Shape { Bool, Int, Long, Float, Double, Text, Time, Date, Enum, List, Map, Record, Union };
    Shape shape;
    std::string name;                                // "int", "map int to PlayerData"
    const std::vector<EnumEntry>* values = nullptr;  // of an enumeration; of a union its kinds by tag
    const SavedType* key = nullptr;                  // of a map
    const SavedType* element = nullptr;              // of a list, set or map
    std::vector<SavedField> fields;                  // of a record or union, keys rising

    // Its elements are neither records nor lists of their own.
    bool Plain() const { return shape < Shape::List; }
};

// Defined for every record of the save files.
template <class Record>
const SavedType& SavedTypeOf();
template <class Record>
std::string Encode(const Record& record);
// `record` must be new: what the bytes lack keeps its default. Throws DamagedSave.
template <class Record>
void Decode(std::string_view bytes, Record& record);

// Every record type, each after those that it holds.
const std::vector<const SavedType*>& SavedRecords();
