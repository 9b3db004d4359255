// Lists the fields that differ between two save records: "targetData.season: 1 -> 2".
//     PrintDiff(GetDeepPropertyDiff(&before, &after))
#pragma once

#include <optional>

#include "data/save/SavedTree.h"

struct PropertyDiff {
    std::string PropertyName;        // the path to the field: "targetData.season"
    std::string OldValue, NewValue;  // "nil" if missing; the type's name for a record, or a list or map of them
    std::string ToString() const { return PropertyName + ": " + OldValue + " -> " + NewValue; }
};

struct DeepPropertyDiffer {
    using Diffs = std::vector<PropertyDiff>;  // in the order of the fields

    // Either of the two records may be null.
    template <class Record>
    static Diffs GetDeepPropertyDiff(const Record* before, const Record* after) {
        const auto toTree = [](const Record* record) -> std::optional<SavedNode> {
            const SavedType& type = SavedTypeOf<Record>();
            if (!record) return std::nullopt;
            return ParseSavedRecord(type.name, type, Encode(*record)).root;
        };
        const auto oldTree = toTree(before), newTree = toTree(after);
        return GetDeepPropertyDiff(oldTree ? &*oldTree : nullptr, newTree ? &*newTree : nullptr);
    }
    static Diffs GetDeepPropertyDiff(const SavedNode* before, const SavedNode* after);
    static std::string PrintDiff(const Diffs& diffs);  // one line per difference
};
