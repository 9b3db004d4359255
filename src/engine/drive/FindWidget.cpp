/*
 * Turns a textual path into a node of the running scene, and a node into the window point at its
 * middle. The first word selects an active node below the scene's roots; each later segment moves
 * on from the node found so far, by field, child path or index. A segment that leads nowhere ends
 * the search with an exception that quotes the path.
 */
#include <charconv>
#include <stdexcept>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/List.h"
#include "engine/drive/Drive.h"
#include "engine/scene/Field.h"
#include "engine/scene/Scene.h"

namespace {
// Finds an active node by its name or by a class on it. Begins at the last one, which lies on top.
Node* FindScreen(const std::vector<Node*>& nodes, std::string_view name) {
    for (auto node = nodes.rbegin(); node != nodes.rend(); ++node) {
        // This skips the children too, so nothing below an inactive node is found.
        if (!(*node)->IsActive()) continue;
        if ((*node)->Name() == name) return *node;
        for (const Component* component : (*node)->Components()) {
            if (component->ClassName() == name) return *node;
        }
        if (Node* found = FindScreen((*node)->Children(), name)) return found;
    }
    return nullptr;
}

// Finds a field on the node or below it: the class of a row may be below the row's root.
const FieldBase* FindField(const Node* node, std::string_view name) {
    for (const Component* component : node->Components()) {
        const FieldBase* field = component->FindField(name);
        // A plain value does not end the search, so a field of the same name on another component
        // or further down can still match.
        if (field && field->GetKind() != FieldBase::Kind::Value) return field;
    }
    for (const Node* child : node->Children()) {
        if (const FieldBase* field = FindField(child, name)) return field;
    }
    return nullptr;
}
}  // namespace

Node* FindWidget(const std::string& name) {
    std::size_t at = std::min(name.find_first_of(".[/"), name.size());
    Node* node = FindScreen(Scene::Roots(), name.substr(0, at));
    const FieldBase* list = nullptr;  // the field before an index like [12], until that index is read
    while (true) {
        const std::string soFar = name.substr(0, at);
        // Checks the node that the previous segment gave, before anything uses it.
        if (!node) throw std::runtime_error("there is no " + soFar);
        if (at == name.size()) return node;
        const char kind = name[at++];
        // After a slash, further slashes stay in the segment, so "/DarkBg/Name" goes to Find as
        // one path. In "Shop.rows[12].icon" the segments are "rows", "12" and "icon".
        const std::size_t end = std::min(name.find_first_of(kind == '['   ? "]"
                                                            : kind == '/' ? ".["
                                                                          : ".[/",
                                                            at),
                                         name.size());
        const std::string segment = name.substr(at, end - at);
        at = end;
        if (kind == '.') {
            const FieldBase* const field = FindField(node, segment);
            if (!field) throw std::runtime_error(soFar + " has no field " + segment);
            list = field->GetKind() == FieldBase::Kind::List ? field : nullptr;
            node = field->NodeAt(0);
        } else if (kind == '/') {
            node = node->Find(segment);
        } else {
            // Stays -1 when the segment does not begin with a number.
            int index = -1;
            std::from_chars(segment.data(), segment.data() + segment.size(), index);
            at = std::min(end + 1, name.size());
            if (list) {
                // Clears `list`, so that a second index directly after this one looks for a List
                // component on the node instead.
                node = std::exchange(list, nullptr)->NodeAt(index);
            } else if (const auto* rows = node->Get<List>()) {
                const ListRow* const row = rows->FindLiveRow(index);
                if (!row) throw std::runtime_error("row " + segment + " of " + soFar + " is not visible");
                node = row->root.Get();
            } else {
                throw std::runtime_error(soFar + " is not a list");
            }
        }
    }
}

Vec2 MiddleOf(const Node* widget) {
    const auto* rect = widget->Get<RectTransform>();
    // The widget must have a RectTransform.
    const Box box = rect->LocalBox();
    return Canvas::Camera().WorldToWindow(rect->ToWorld()({box.x + box.width / 2, box.y + box.height / 2}));
}
