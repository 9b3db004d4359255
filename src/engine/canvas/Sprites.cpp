/*
 * Finds sprites by path through a replaceable SpriteSource and counts living textures. FindSprite
 * and Read both go through LookUpSprite and fall back to a placeholder, but they report a missing
 * sprite differently: the first logs a warning, the second returns false.
 */
#include "engine/canvas/Sprites.h"

#include <set>

#include "engine/base/Log.h"

namespace {
int textureCount = 0;

class NoSprites final : public SpriteSource {
public:
    SpritePtr FindIcon(const std::string&) override { return nullptr; }
    SpritePtr FindInAtlas(const std::string&, const std::string&) override { return nullptr; }
    std::vector<std::string> SpriteNames(const std::string&) override { return {}; }
};

std::shared_ptr<SpriteSource>& CurrentSource() {
    static std::shared_ptr<SpriteSource> source;
    return source;
}

SpritePtr LookUpSprite(std::string_view path) {
    auto& source = CanvasBackend::TheSprites();
    const std::string name(path);
    const auto slash = path.rfind('/');
    // Icons and names without a slash go to the source whole. Other paths are split at the last
    // slash: "Units/Blue/tank" asks for "tank" in "SpriteAtlas/Units/Blue".
    if (path.starts_with("Icons/") || slash == path.npos) return source.FindIcon(name);
    return source.FindInAtlas("SpriteAtlas/" + name.substr(0, slash), name.substr(slash + 1));
}
SpritePtr PlaceholderSprite() { return CanvasBackend::TheSprites().FindIcon("Icons/default"); }
}  // namespace

Texture::Texture() { ++textureCount; }
Texture::~Texture() { --textureCount; }
int Texture::Count() { return textureCount; }

Box Texture::PixelsToUv(const Box& pixels) const {
    const auto textureWidth = static_cast<float>(width), textureHeight = static_cast<float>(height);
    return {pixels.x / textureWidth, pixels.y / textureHeight, pixels.width / textureWidth,
            pixels.height / textureHeight};
}

void CanvasBackend::Set(std::shared_ptr<SpriteSource> sprites) { CurrentSource() = std::move(sprites); }
SpriteSource& CanvasBackend::TheSprites() {
    static NoSprites none;
    // Until a source is set, lookups find nothing, and callers need no null check.
    return CurrentSource() ? *CurrentSource() : none;
}

SpritePtr FindSprite(std::string_view path) {
    if (path.empty()) return nullptr;
    if (SpritePtr found = LookUpSprite(path)) return found;
    static std::set<std::string, std::less<>> loggedPaths;
    // emplace tells whether the path is new, so a missing path is logged once, however often it is
    // asked for.
    if (loggedPaths.emplace(path).second) Log::Warning("There is no sprite \"" + std::string(path) + "\"");
    return PlaceholderSprite();
}

bool Read(std::string_view text, SpritePtr& value) {
    // Empty text is valid and means no sprite, so it gets no placeholder.
    value = text.empty() ? nullptr : LookUpSprite(text);
    if (value || text.empty()) return true;
    value = PlaceholderSprite();
    return false;
}
