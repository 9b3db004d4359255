#include "engine/canvas/Sprites.h"

#include <set>

#include "engine/base/Log.h"

namespace {
SpritePtr LookUpSprite(std::string_view path) {
    auto& source = CanvasBackend::TheSprites();
    const std::string name(path);
    const auto slash = path.rfind('/');
    if (path.starts_with("Icons/") || slash == path.npos) return source.FindIcon(name);
    return source.FindInAtlas("SpriteAtlas/" + name.substr(0, slash), name.substr(slash + 1));
}
SpritePtr PlaceholderSprite() { return CanvasBackend::TheSprites().FindIcon("Icons/default"); }
}  // namespace

SpritePtr FindSprite(std::string_view path) {
    if (path.empty()) return nullptr;
    if (SpritePtr found = LookUpSprite(path)) return found;
    static std::set<std::string, std::less<>> loggedPaths;
    if (loggedPaths.emplace(path).second) Log::Warning("There is no sprite \"" + std::string(path) + "\"");
    return PlaceholderSprite();
}

bool Read(std::string_view text, SpritePtr& value) {
    value = text.empty() ? nullptr : LookUpSprite(text);
    if (value || text.empty()) return true;
    value = PlaceholderSprite();
    return false;
}
