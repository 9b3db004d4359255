// The ports through which the canvas draws, measures and finds its sprites; the window layer fills them. Coordinates
// here are pixels of the target, y DOWN from its top edge: the canvas turns its own units into these.
#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/NamedEnum.h"
#include "engine/base/Types.h"

// A picture in the painter's memory.
class Texture {
public:
    Texture();
    virtual ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;
    int width = 0, height = 0;        // pixels
    Box Uv(const Box& pixels) const;  // the same place, 0 to 1
    // Alpha of a pixel, 0 to 1: touches on clear corners fall through.
    virtual float Alpha(int, int) { return 1; }
    // Another one when it looks sharper than before: what shows it is drawn anew. Each frame asks what it shows.
    virtual int Version() { return 0; }
};
using TexturePtr = std::shared_ptr<Texture>;

struct Sprite {
    std::string name;
    TexturePtr texture;  // null in some tests: size and slices are known all the same
    Box source;          // pixels in the texture, y down, the corner is the left-top one
    Vec2 size;           // units
    Insets slice;        // units; all zero: it is stretched as a whole
    float pixelsPerUnit = 1;
};
using SpritePtr = std::shared_ptr<const Sprite>;

struct Paint {
    Color tint;      // multiplied with the picture
    float grey = 0;  // 0 its colours, 1 none
    float glow = 0;  // 0 nothing, 1 white
};

struct Vertex {
    Vec2 place;
    Color color;
    Vec2 uv;  // 0 to 1 over the texture
};

NAMED_ENUM(MaskShape, Box, Round, Circle);

// One line of one face, size and colour.
struct TextRun {
    std::string_view text;
    float size = 26;  // units
    bool bold = false, italic = false;
    Color color;
    Color outline{0, 0, 0, 0};
    float outlineWidth = 0;  // units
};

class Painter {
public:
    virtual ~Painter() = default;
    // False without a window, or while it is minimised: frames need not be drawn, but pictures still can be.
    virtual bool Seen() const = 0;
    // Everything up to End is drawn at this size (pixels): with `picture` only for Snapshot and Save, else into those
    // parts of the window that are named.
    virtual void Begin(int width, int height, bool picture) = 0;
    virtual void End() = 0;
    // What follows is drawn in this box alone, from the ground up; all else stays as the last frame left it.
    virtual void Part(const Box& box) = 0;

    // Upright picture. With a negative width it runs from target.x to the left, mirrored; so with the height.
    virtual void Copy(const TexturePtr& texture, const Box& source, const Box& target, const Paint& paint) = 0;
    virtual void Fill(const Box& target, Color color) = 0;
    // A convex shape with soft edges. The cheapest way to many of them, and the only one that is quick without a
    // graphics card.
    virtual void Polygon(std::span<const Vec2> corners, Color color) = 0;
    // Turned pictures, own meshes. A null texture draws plain colours.
    virtual void Triangles(const TexturePtr& texture, std::span<const Vertex> vertices, std::span<const int> indices,
                           const Paint& paint) = 0;
    // `scale`: pixels a unit. The baseline's left end lies at `baseline`. With `turn`, the text that would stand there
    // upright is then turned by this matrix (pixels to pixels).
    virtual void Text(const TextRun& run, Vec2 baseline, float scale, const struct Affine* turn) = 0;

    // The same line as a picture, for those who change its mesh; `ascent`: pixels from its top to the baseline.
    virtual TexturePtr Letters(const TextRun& run, float scale, float& ascent) = 0;

    virtual void PushClip(const Box& box) = 0;  // cut to the clip before
    virtual void PopClip() = 0;
    // What follows is drawn aside and then shown through the shape (`inverse`: outside of it). `radius` in pixels.
    virtual void PushMask(const Box& box, MaskShape shape, float radius, bool inverse) = 0;
    virtual void PopMask() = 0;

    // Own pictures: pixels as 0xAARRGGBB, row after row from the top.
    virtual TexturePtr MakeTexture(int width, int height, std::span<const std::uint32_t> pixels) = 0;
    // What stands in the target now, without alpha.
    virtual TexturePtr Snapshot() = 0;
    virtual bool Save(const std::string& file) = 0;  // the last frame as PNG
};

// Sizes of letters. Measured at scale 1, so that lines break alike on every device.
class FontMeter {
public:
    virtual ~FontMeter() = default;
    virtual float Width(std::string_view text, float size, bool bold) = 0;
    virtual float Ascent(float size, bool bold) = 0;      // of the first face of the chain
    virtual float LineHeight(float size, bool bold) = 0;  // the same for all lines of a size
    virtual bool Has(char32_t) { return true; }           // else the letter is drawn as a box
};

// Finds sprites: "Icons/default" alone, or atlas and name.
class SpriteSource {
public:
    virtual ~SpriteSource() = default;
    virtual SpritePtr Icon(const std::string& path) = 0;  // "Icons/lock"; null when missing
    virtual SpritePtr FromAtlas(const std::string& atlas,
                                const std::string& name) = 0;  // ("SpriteAtlas/country", "840")
    virtual std::vector<std::string> Names(const std::string& atlas) = 0;
};

namespace CanvasPorts {
void Set(std::shared_ptr<Painter> painter);
void Set(std::shared_ptr<FontMeter> meter);
void Set(std::shared_ptr<SpriteSource> sprites);
Painter* ThePainter();       // null in most tests
FontMeter& TheMeter();       // without a real one, letters are half as wide as high
SpriteSource& TheSprites();  // without a real one, nothing is found
int TextureCount();          // alive, for leak tests; textures register themselves
}  // namespace CanvasPorts
