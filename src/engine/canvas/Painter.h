// The interfaces through which the canvas draws and measures text; the window layer implements them.
// Coordinates here are pixels of the target, y DOWN from its top edge: the canvas converts its units to these.
#pragma once

#include <span>
#include <vector>

#include "engine/base/NamedEnum.h"
#include "engine/canvas/Sprites.h"

struct Paint {
    Color tint;      // multiplied with the picture
    float grey = 0;  // 0: full colour, 1: greyscale
    float glow = 0;  // 0: none, 1: white
};

struct Vertex {
    Vec2 position;
    Color color;
    Vec2 uv;  // 0 to 1 over the texture
};

NAMED_ENUM(MaskShape, Box, Round, Circle);

// Text on one line in a single style, size and colour.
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
    // False while no window shows the frames: there is none, it is minimised, or drawing is switched off. Drawings for
    // Snapshot and SavePng still work then.
    virtual bool IsWindowVisible() const = 0;
    // Starts a drawing of this size (pixels), which lasts until End. If `isOffscreen` is true, the drawing is only for
    // Snapshot and SavePng; otherwise the window shows the boxes that were given to BeginRedraw.
    virtual void Begin(int width, int height, bool isOffscreen) = 0;
    virtual void End() = 0;
    // Fills this box with black; what is drawn next is visible only there. All else stays as the last frame left it.
    virtual void BeginRedraw(const Box& box) = 0;

    // Draws an upright picture. With a negative width it is mirrored and extends from target.x to the left. The same
    // goes for the height.
    virtual void DrawPicture(const TexturePtr& texture, const Box& source, const Box& target, const Paint& paint) = 0;
    virtual void Fill(const Box& target, Color color) = 0;
    // A convex shape with soft edges. The cheapest way to draw many shapes, and the only fast one without a graphics
    // card.
    virtual void DrawPolygon(std::span<const Vec2> corners, Color color) = 0;
    // For rotated pictures and custom meshes. Without a texture it draws plain colours.
    virtual void DrawTriangles(const TexturePtr& texture, std::span<const Vertex> vertices,
                               std::span<const int> indices, const Paint& paint) = 0;
    // `scale`: pixels per unit. `baseline`: where the left end of the baseline lies. `transform`: null for upright
    // text, otherwise a matrix (pixels to pixels) that is applied to the upright text.
    virtual void DrawTextRun(const TextRun& run, Vec2 baseline, float scale, const struct Affine* transform) = 0;

    // Draws a text into a texture of its own, so that a MeshModifier can change the mesh that shows it. `ascent`:
    // pixels from the top of the texture to the baseline.
    virtual TexturePtr MakeTextTexture(const TextRun& run, float scale, float& ascent) = 0;

    virtual void PushClip(const Box& box) = 0;  // clips to the part of `box` inside the current clip
    virtual void PopClip() = 0;
    // Everything drawn until PopMask is visible only inside the shape, or with `inverse` only outside.
    // `radius`: pixels.
    virtual void PushMask(const Box& box, MaskShape shape, float radius, bool inverse) = 0;
    virtual void PopMask() = 0;

    // Makes a texture from pixels: 0xAARRGGBB, row by row from the top.
    virtual TexturePtr MakeTexture(int width, int height, std::span<const std::uint32_t> pixels) = 0;
    // Returns the pixels of such a texture, premultiplied with their alpha, to change them in place: a new texture
    // would cost milliseconds. Call it before each change.
    virtual std::span<std::uint32_t> WritablePixels(const TexturePtr& texture) = 0;
    // What has been drawn so far, without alpha.
    virtual TexturePtr Snapshot() = 0;
    virtual bool SavePng(const std::string& file) = 0;  // the last frame as PNG
};

// Measures text in units, whatever the size of the window, so that lines break in the same places on every device.
class FontMetrics {
public:
    virtual ~FontMetrics() = default;
    virtual float Width(std::string_view text, float size, bool bold) = 0;
    virtual float Ascent(float size, bool bold) = 0;      // the ascent of the first font in the fallback chain
    virtual float LineHeight(float size, bool bold) = 0;  // the same for all texts of this size
    virtual bool HasGlyph(char32_t) { return true; }      // false: the letter is drawn as a box
};

namespace CanvasBackend {
void Set(std::shared_ptr<Painter> painter);
void Set(std::shared_ptr<FontMetrics> metrics);
Painter* ThePainter();          // null in most tests
FontMetrics& TheFontMetrics();  // until Set is called, letters are half as wide as high
}  // namespace CanvasBackend
