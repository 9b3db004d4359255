/*
 * Carries out the small node and picture helpers that are too long for the header. They act
 * directly on the nodes they are given and keep no state between calls.
 */
#include "ui/common/Extensions.h"

#include <algorithm>

#include "engine/base/Log.h"

void Extensions::SetAlpha(Graphic* graphic, float alpha) { graphic->SetAlpha(std::clamp(alpha, 0.0f, 1.0f)); }

// Reuses a Canvas that the node already has, so repeated calls just change its order.
void Extensions::SetPriority(RectTransform* rect, int level) { rect->GetNode()->GetOrAdd<Canvas>()->order = level; }

// Removes the whole Canvas, even one that SetPriority did not add. Without a Canvas nothing
// happens.
void Extensions::RecoverPriority(RectTransform* rect) {
    if (Canvas* canvas = rect->GetNode()->Get<Canvas>()) canvas->Destroy();
}

Node* Extensions::GetNodeAtPath(const Node* node, const std::string& path) {
    Node* const found = path.empty() ? nullptr : node->Find(path);
    if (!found) Log::Error(path.empty() ? "路径为空" : "找不到路径为：" + path + "的组件");
    return found;
}

void Utility::SetLayer(Node* node, int layer) {
    node->layer = layer;
    for (Node* child : node->Children()) SetLayer(child, layer);
}

void Utility::SetTag(Node* node, const std::string& tag) {
    node->tag = tag;
    for (Node* child : node->Children()) SetTag(child, tag);
}

// Null entries in the list are skipped.
SpritePtr Utility::GetItemSprite(const std::vector<SpritePtr>& sprites, std::string_view name) {
    const auto found = std::find_if(sprites.begin(), sprites.end(),
                                    [name](const SpritePtr& sprite) { return sprite && sprite->name == name; });
    return found == sprites.end() ? nullptr : *found;
}
