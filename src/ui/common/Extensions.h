// Helpers for what screens often do with nodes and pictures: fade, grey out, bring to the front, find, fill with rows.
//     Extensions::SetAlpha(card, 0.5f);   ImageExtensions::SetGrey(icon, true);
#pragma once

#include <string>
#include <vector>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/Group.h"

namespace Extensions {
void SetAlpha(Graphic* graphic, float alpha);  // clamped to 0 to 1
// Fades everything below the node, too. Not clamped.
inline void SetAlpha(Group* group, float alpha) { group->alpha = alpha; }
inline void SetAlpha(Node* node, float alpha) { SetAlpha(Group::Of(node), alpha); }
inline float GetAlpha(Node* node) { return Group::Of(node)->alpha; }

// Takes an element out of the tree's drawing order: a higher level lies on top, for touches too.
void SetPriority(RectTransform* rect, int level);
void RecoverPriority(RectTransform* rect);

inline const std::vector<Node*>& GetChildren(const Node* node) { return node->Children(); }
template <class T>
std::vector<T*> GetChildren(const Node* node) {  // skips children without this component
    std::vector<T*> found;
    for (const Node* child : node->Children()) {
        if (T* component = child->Get<T>()) found.push_back(component);
    }
    return found;
}

// Shows and fills `count` rows or cells. Copies the container's first child when there are too few, and hides those
// that are left over. Each is named by its index, so that drive files can find it: ShopUI.rows/2.buyBtn
//     Extensions::FillChildren<RewardItem>(grid, items.size(), [&](RewardItem& cell, int i) { ... });
template <class T, class Fill>
void FillChildren(Node* container, std::size_t count, const Fill& fill) {
    if (!container || container->Children().empty()) return;  // the template is damaged, which is already logged
    const auto& children = container->Children();
    while (children.size() < count) children.front()->Copy(container);
    for (std::size_t i = 0; i < children.size(); ++i) {
        children[i]->SetName(std::to_string(i));
        children[i]->SetActive(i < count);
        if (i < count) fill(*children[i]->template GetOrThrow<T>(), static_cast<int>(i));
    }
}
// Throws when the template lacks the container, like any use of a missing field.
template <class T, class Fill>
void FillChildren(const Field<Node>& container, std::size_t count, const Fill& fill) {
    FillChildren<T>(container.operator->(), count, fill);
}

Node* GetNodeAtPath(const Node* node, const std::string& path);  // null, with an error in the log, when there is none
template <class T>
T* GetComponentAtPath(const Node* node, const std::string& path) {
    const Node* found = GetNodeAtPath(node, path);
    return found ? found->Get<T>() : nullptr;
}
}  // namespace Extensions

namespace ImageExtensions {
// 0: full colour, 1: greyscale.
inline void SetGrey(Graphic* graphic, float grayProgress) { graphic->grey = grayProgress; }
inline void SetGrey(Graphic* graphic, bool isGrey) { SetGrey(graphic, isGrey ? 1.0f : 0.0f); }
inline void SetFluxay(Graphic* graphic, bool isFluxay) { graphic->shine = isFluxay; }  // a band of light runs over it
}  // namespace ImageExtensions

namespace Utility {
// SetLayer and SetTag change the node and all nodes below it, even inactive ones.
void SetLayer(Node* node, int layer);
void SetTag(Node* node, const std::string& tag);
// The first sprite with this name, or null.
SpritePtr GetItemSprite(const std::vector<SpritePtr>& sprites, std::string_view name);
}  // namespace Utility
