#include "data/save/SavePrint.h"

#include <fmt/format.h>

#include "data/save/SavedTree.h"

namespace {
// Plain values, and lists and maps of them, are printed on the line of their record.
void AppendLines(std::string& out, const std::string& path, const SavedNode& node) {
    using Shape = SavedType::Shape;
    const auto below = [&](const SavedNode& one) { return path.empty() ? one.name : path + "." + one.name; };
    if (node.type && (node.type->shape == Shape::List || node.type->shape == Shape::Map)) {
        for (const SavedNode& entry : node.inner) AppendLines(out, below(entry), entry);
        return;
    }
    std::string own = node.text, inner;
    for (const SavedNode& field : node.inner) {
        if (field.type) {
            AppendLines(inner, below(field), field);
        } else {
            own += (own.empty() ? "" : "  ") + field.name + " " + field.text;
        }
    }
    if (!path.empty()) out += path + (own.empty() ? ":" : ": ");
    out += own + "\n" + inner;
}
}  // namespace

PrintedSave PrintSave(std::string_view fileName, std::string_view bytes) {
    SavedTree tree = ReadSavedFile(fileName, bytes);
    PrintedSave printed{"", std::move(tree.errorMessage)};
    if (!tree.root.type) return printed;
    printed.text = fmt::format("{}: {}, {} bytes\n", fileName, tree.root.type->name, bytes.size());
    AppendLines(printed.text, "", tree.root);
    return printed;
}
