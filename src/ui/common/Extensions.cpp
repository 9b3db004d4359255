#include "ui/common/Extensions.h"

#include <algorithm>

#include "engine/base/Log.h"

void Extensions::SetAlpha(Graphic* graphic, float alpha) { graphic->SetAlpha(std::clamp(alpha, 0.0f, 1.0f)); }

void Extensions::SetPriority(RectTransform* rect, int level) { rect->GetNode()->GetOrAdd<Canvas>()->order = level; }

void Extensions::RecoverPriority(RectTransform* rect) {
    if (Canvas* canvas = rect->GetNode()->Get<Canvas>()) canvas->Destroy();
}

Node* Extensions::GetNodeAtPath(const Node* node, const std::string& path) {
    Node* const found = path.empty() ? nullptr : node->Find(path);
    if (!found) Log::Error(path.empty() ? "路径为空" : "找不到路径为：" + path + "的组件");
    return found;
}
