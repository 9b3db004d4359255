// Short names for what screens do with nodes and pictures all the time: fade, grey out, lift, find.
//     Extensions::SetAlpha(card, 0.5f);   ImageExtensions::SetGrey(icon, true);
#pragma once

#include <string>
#include <vector>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/Group.h"

namespace Extensions {
void SetAlpha(Graphic* graphic, float alpha);  // 0 to 1
// With all below it; kept as given.
inline void SetAlpha(Group* group, float alpha) { group->alpha = alpha; }
inline void SetAlpha(Node* node, float alpha) { SetAlpha(Group::Of(node), alpha); }
inline float GetAlpha(Node* node) { return Group::Of(node)->alpha; }

// Lifts an element out of its place among the others, for drawing and touches; a higher level lies above.
void SetPriority(RectTransform* rect, int level);
void RecoverPriority(RectTransform* rect);

inline const std::vector<Node*>& GetChildren(const Node* node) { return node->Children(); }
template <class T>
std::vector<T*> GetChildren(const Node* node) {  // children without one are left out
    std::vector<T*> found;
    for (const Node* child : node->Children()) {
        if (T* component = child->Get<T>()) found.push_back(component);
    }
    return found;
}

// Rows or cells of which the data say how many there are. The container's first child is the pattern of those that are
// missing; those beyond the count are hidden. Each is named by its place, for drives: ShopUI.rows/2.buyBtn
//     Extensions::FillChildren<RewardItem>(grid, items.size(), [&](RewardItem& cell, int i) { ... });
template <class T, class Fill>
void FillChildren(Node* container, std::size_t count, const Fill& fill) {
    if (!container || container->Children().empty()) return;  // a damaged template, which the log has named
    const auto& children = container->Children();
    while (children.size() < count) children.front()->Copy(container);
    for (std::size_t i = 0; i < children.size(); ++i) {
        children[i]->SetName(std::to_string(i));
        children[i]->SetActive(i < count);
        if (i < count) fill(*children[i]->template Need<T>(), static_cast<int>(i));
    }
}
// A screen without the container fails at the next border, as with any field that its template lacks.
template <class T, class Fill>
void FillChildren(const Field<Node>& container, std::size_t count, const Fill& fill) {
    FillChildren<T>(container.operator->(), count, fill);
}

Node* GetNodeAtPath(const Node* node, const std::string& path);  // null and an error line when it leads nowhere
template <class T>
T* GetComponentAtPath(const Node* node, const std::string& path) {
    const Node* found = GetNodeAtPath(node, path);
    return found ? found->Get<T>() : nullptr;
}
}  // namespace Extensions

namespace ImageExtensions {
inline void SetGrey(Graphic* graphic, float grayProgress) { graphic->grey = grayProgress; }  // 0 its colours, 1 none
inline void SetGrey(Graphic* graphic, bool isGrey) { SetGrey(graphic, isGrey ? 1.0f : 0.0f); }
inline void SetFluxay(Graphic* graphic, bool isFluxay) { graphic->shine = isFluxay; }  // a light runs over it
}  // namespace ImageExtensions

namespace Utility {
// The node and all below it, inactive ones too.
void SetLayer(Node* node, int layer);
void SetTag(Node* node, const std::string& tag);
SpritePtr GetItemSprite(const std::vector<SpritePtr>& sprites, std::string_view name);  // the first; null for none
}  // namespace Utility
