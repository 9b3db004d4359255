#include "engine/canvas/Sprites.h"

#include <set>

#include "engine/base/Log.h"

namespace {
SpritePtr Look(std::string_view path) {
    auto& source = CanvasPorts::TheSprites();
    const std::string name(path);
    const auto slash = path.rfind('/');
    if (path.starts_with("Icons/") || slash == path.npos) return source.Icon(name);
    return source.FromAtlas("SpriteAtlas/" + name.substr(0, slash), name.substr(slash + 1));
}
SpritePtr Missing() { return CanvasPorts::TheSprites().Icon("Icons/default"); }
}  // namespace

SpritePtr FindSprite(std::string_view path) {
    if (path.empty()) return nullptr;
    if (SpritePtr found = Look(path)) return found;
    static std::set<std::string, std::less<>> named;
    if (named.emplace(path).second) Log::Warning("There is no sprite \"" + std::string(path) + "\"");
    return Missing();
}

bool Read(std::string_view text, SpritePtr& value) {
    value = text.empty() ? nullptr : Look(text);
    if (value || text.empty()) return true;
    value = Missing();
    return false;
}
