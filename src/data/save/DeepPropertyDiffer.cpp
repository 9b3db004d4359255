/*
 * Walks two trees of saved values together and collects their differences in one flat list.
 * Children are matched by name within their parent, not by position. The walk goes deeper only
 * where both nodes show the same value.
 */
#include "data/save/DeepPropertyDiffer.h"

#include <map>

namespace {
std::string ValueOf(const SavedNode* node) {
    if (!node) return "nil";
    return node->type && node->text.empty() ? node->type->name : node->text;
}

void AddDifferences(DeepPropertyDiffer::Diffs& diffs, const std::string& path, const SavedNode* before,
                    const SavedNode* after) {
    // A node missing on one side gives a single entry with "nil"; its children are not listed.
    if (ValueOf(before) != ValueOf(after)) return diffs.push_back({path, ValueOf(before), ValueOf(after)});
    if (!before || !after) return;
    const auto pathOf = [&](const SavedNode& child) { return path.empty() ? child.name : path + "." + child.name; };
    std::map<std::string_view, const SavedNode*> unmatched;
    for (const SavedNode& child : after->children) unmatched[child.name] = &child;
    for (const SavedNode& child : before->children) {
        const auto counterpart = unmatched.extract(child.name);
        AddDifferences(diffs, pathOf(child), &child, counterpart ? counterpart.mapped() : nullptr);
    }
    // Names still in the map exist only in `after`. The map is sorted by name, so the children are
    // walked instead to keep their order.
    for (const SavedNode& child : after->children) {
        if (unmatched.contains(child.name)) AddDifferences(diffs, pathOf(child), nullptr, &child);
    }
}
}  // namespace

DeepPropertyDiffer::Diffs DeepPropertyDiffer::GetDeepPropertyDiff(const SavedNode* before, const SavedNode* after) {
    Diffs diffs;
    AddDifferences(diffs, "", before, after);
    return diffs;
}

std::string DeepPropertyDiffer::PrintDiff(const Diffs& diffs) {
    std::string text;
    for (const PropertyDiff& diff : diffs) text += (text.empty() ? "" : "\n") + diff.ToString();
    return text;
}
