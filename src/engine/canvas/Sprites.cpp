#include "engine/canvas/Sprites.h"

#include <set>

#include "engine/base/Log.h"

SpritePtr FindSprite(std::string_view path) {
    if (path.empty()) return nullptr;
    auto& source = CanvasPorts::TheSprites();
    const std::string name(path);
    const auto slash = path.rfind('/');
    SpritePtr found;
    if (path.starts_with("Icons/") || slash == path.npos) {
        found = source.Icon(name);
    } else {
        found = source.FromAtlas("SpriteAtlas/" + name.substr(0, slash), name.substr(slash + 1));
    }
    if (found) return found;
    static std::set<std::string> named;
    if (named.insert(name).second) Log::Warning("There is no sprite \"" + name + "\"");
    return source.Icon("Icons/default");
}

bool Read(std::string_view text, SpritePtr& value) {
    value = FindSprite(text);
    return true;
}
