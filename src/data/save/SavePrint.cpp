/*
 * Turns the tree from ParseSavedFile into text by walking it depth first. A record and its plain
 * fields fill one line, followed by the lines of the records inside it, whose paths join field
 * names, list indexes and map keys with dots.
 */
#include "data/save/SavePrint.h"

#include <fmt/format.h>

#include "data/save/SavedTree.h"

namespace {
// Plain values, and lists and maps of them, are printed on the line of their record.
void AppendLines(std::string& out, const std::string& path, const SavedNode& node) {
    using Shape = SavedType::Shape;
    const auto pathOf = [&](const SavedNode& child) { return path.empty() ? child.name : path + "." + child.name; };
    if (node.type && (node.type->shape == Shape::List || node.type->shape == Shape::Map)) {
        for (const SavedNode& entry : node.children) AppendLines(out, pathOf(entry), entry);
        return;
    }
    // The lines of nested records are collected apart, because plain fields that follow them still
    // belong on this line. node.text is the kind of a union, or the whole value of a list entry
    // without a type.
    std::string recordText = node.text, childLines;
    for (const SavedNode& field : node.children) {
        if (field.type) {
            AppendLines(childLines, pathOf(field), field);
        } else {
            recordText += (recordText.empty() ? "" : "  ") + field.name + " " + field.text;
        }
    }
    if (!path.empty()) out += path + (recordText.empty() ? ":" : ": ");
    out += recordText + "\n" + childLines;
}
}  // namespace

PrintedSave FormatSavedFile(std::string_view fileName, std::string_view bytes) {
    SavedTree tree = ParseSavedFile(fileName, bytes);
    PrintedSave printed{"", std::move(tree.errorMessage)};
    // Without a type nothing could be read, so only the message is returned.
    if (!tree.root.type) return printed;
    printed.text = fmt::format("{}: {}, {} bytes\n", fileName, tree.root.type->name, bytes.size());
    AppendLines(printed.text, "", tree.root);
    return printed;
}
