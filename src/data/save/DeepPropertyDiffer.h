// What differs between two saved records, each field under its name: "careerData.age: 19 -> 20".
//     PrintDiff(GetDeepPropertyDiff(&before, &after))
#pragma once

#include <optional>

#include "data/save/SavedTree.h"

struct PropertyDiff {
    std::string PropertyName;        // the way to it from the record
    std::string OldValue, NewValue;  // "nil" for what is not there, the type's name for what holds more
    std::string ToString() const { return PropertyName + ": " + OldValue + " -> " + NewValue; }
};

struct DeepPropertyDiffer {
    using Diffs = std::vector<PropertyDiff>;  // in the order of the fields

    // Either may be null.
    template <class Record>
    static Diffs GetDeepPropertyDiff(const Record* before, const Record* after) {
        const auto read = [](const Record* record) -> std::optional<SavedNode> {
            const SavedType& type = SavedTypeOf<Record>();
            if (!record) return std::nullopt;
            return ReadSavedTree(type.name, type, Encode(*record)).root;
        };
        const auto old = read(before), now = read(after);
        return GetDeepPropertyDiff(old ? &*old : nullptr, now ? &*now : nullptr);
    }
    static Diffs GetDeepPropertyDiff(const SavedNode* before, const SavedNode* after);
    static std::string PrintDiff(const Diffs& diffs);  // a line for each
};
