// Sprites: pictures for templates and code, found by their path. Each is a part of a texture.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Types.h"

// A picture in the painter's memory.
class Texture {
public:
    Texture();
    virtual ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;
    int width = 0, height = 0;                // pixels
    Box PixelsToUv(const Box& pixels) const;  // converts pixels to texture coordinates, 0 to 1
    // Alpha of a pixel, 0 to 1. Touches can fall through where it is low.
    virtual float AlphaAt(int, int) { return 1; }
    // Changes when the picture has been loaded again in a higher resolution, so that everything that shows it is drawn
    // again. Called in each frame for each picture that is drawn.
    virtual int Version() { return 0; }
    static int Count();  // number of existing textures, for leak tests
};
using TexturePtr = std::shared_ptr<Texture>;

struct Sprite {
    std::string name;
    TexturePtr texture;  // null in some tests; the other values still hold
    Box source;          // pixels in the texture, y down from the top-left corner
    Vec2 size;           // units
    Insets slice;        // units: widths of the borders, which are never stretched; all 0: none
    float pixelsPerUnit = 1;
};
using SpritePtr = std::shared_ptr<const Sprite>;

// Finds sprites: single pictures by their path, others by atlas and name. The window layer implements it.
class SpriteSource {
public:
    virtual ~SpriteSource() = default;
    virtual SpritePtr FindIcon(const std::string& path) = 0;  // "Icons/lock"; null when missing
    // For example ("SpriteAtlas/country", "840"); null when missing.
    virtual SpritePtr FindInAtlas(const std::string& atlas, const std::string& name) = 0;
    virtual std::vector<std::string> SpriteNames(const std::string& atlas) = 0;
};

namespace CanvasBackend {
void Set(std::shared_ptr<SpriteSource> sprites);
SpriteSource& TheSprites();  // until Set is called, it finds nothing
}  // namespace CanvasBackend

// "Icons/lock" is a single picture, "mainBtn/lock" the sprite "lock" of the atlas "SpriteAtlas/mainBtn". A missing one
// is logged once and replaced by "Icons/default". An empty path returns null.
SpritePtr FindSprite(std::string_view path);
bool Read(std::string_view text, SpritePtr& value);  // reads a Value<SpritePtr>; false when the sprite is missing
