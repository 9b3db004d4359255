// A save as names and texts, for whoever looks at saves and does not play them. Needs no tables, repairs nothing.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/save/SaveFormat.h"

struct SavedNode {
    std::string name;                 // of the field; of an entry its number or key
    std::string text;                 // of a value, or of a list or map of plain ones; of a union its kind
    const SavedType* type = nullptr;  // of what holds more: a record, or a list or map of such; null for a value
    std::vector<SavedNode> inner;     // without what is nil
};

struct SavedTree {
    SavedNode root;
    std::string fault;  // blank for a sound file; else one line for the reader, and `root` holds all before the damage
};

// The file's name tells what is in it; .old, .new and .bad files are known too.
SavedTree ReadSavedFile(std::string_view fileName, std::string_view bytes);
SavedTree ReadSavedTree(std::string_view name, const SavedType& type, std::string_view bytes);
