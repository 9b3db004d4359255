// A save as a tree of names and texts, for tools that show or compare saves. Needs no tables and repairs nothing.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/save/SaveFormat.h"

struct SavedNode {
    std::string name;                 // name of the field, or for an entry of a list or map its index or key
    std::string text;                 // a value, a list or map of plain values, or the kind of a union
    const SavedType* type = nullptr;  // type of a record, or of a list or map of records; null for a value
    std::vector<SavedNode> children;  // the fields or entries that are not nil
};

struct SavedTree {
    SavedNode root;
    // Empty for an intact file. Otherwise one line that says what is wrong; `root` has everything before the damage.
    std::string errorMessage;
};

// The type of the record follows from the file's name, which may end with .old, .new or .bad.
SavedTree ParseSavedFile(std::string_view fileName, std::string_view bytes);
SavedTree ParseSavedRecord(std::string_view name, const SavedType& type, std::string_view bytes);
