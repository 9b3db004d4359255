#include "data/save/DeepPropertyDiffer.h"

#include <map>

namespace {
std::string ValueOf(const SavedNode* node) {
    if (!node) return "nil";
    return node->type && node->text.empty() ? node->type->name : node->text;
}

void Compare(DeepPropertyDiffer::Diffs& diffs, const std::string& path, const SavedNode* before,
             const SavedNode* after) {
    if (ValueOf(before) != ValueOf(after)) return diffs.push_back({path, ValueOf(before), ValueOf(after)});
    if (!before || !after) return;
    const auto below = [&](const SavedNode& one) { return path.empty() ? one.name : path + "." + one.name; };
    std::map<std::string_view, const SavedNode*> added;
    for (const SavedNode& one : after->inner) added[one.name] = &one;
    for (const SavedNode& one : before->inner) {
        const auto same = added.extract(one.name);
        Compare(diffs, below(one), &one, same ? same.mapped() : nullptr);
    }
    for (const SavedNode& one : after->inner) {
        if (added.contains(one.name)) Compare(diffs, below(one), nullptr, &one);
    }
}
}  // namespace

DeepPropertyDiffer::Diffs DeepPropertyDiffer::GetDeepPropertyDiff(const SavedNode* before, const SavedNode* after) {
    Diffs diffs;
    Compare(diffs, "", before, after);
    return diffs;
}

std::string DeepPropertyDiffer::PrintDiff(const Diffs& diffs) {
    std::string text;
    for (const PropertyDiff& diff : diffs) text += (text.empty() ? "" : "\n") + diff.ToString();
    return text;
}
