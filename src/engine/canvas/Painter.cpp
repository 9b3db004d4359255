#include "engine/canvas/Painter.h"

#include "engine/base/Utf8.h"

namespace {
int textures = 0;

class FallbackFontMetrics final : public FontMetrics {
public:
    float Width(std::string_view text, float size, bool) override {
        return static_cast<float>(CharacterCount(text)) * size / 2;
    }
    float Ascent(float size, bool) override { return size; }
    float LineHeight(float size, bool) override { return size * 1.25f; }
};

class NoSprites final : public SpriteSource {
public:
    SpritePtr Icon(const std::string&) override { return nullptr; }
    SpritePtr FromAtlas(const std::string&, const std::string&) override { return nullptr; }
    std::vector<std::string> Names(const std::string&) override { return {}; }
};

struct Ports {
    std::shared_ptr<Painter> painter;
    std::shared_ptr<FontMetrics> meter;
    std::shared_ptr<SpriteSource> sprites;
};
Ports& ThePorts() {
    static Ports ports;
    return ports;
}
}  // namespace

Texture::Texture() { ++textures; }
Texture::~Texture() { --textures; }

Box Texture::Uv(const Box& pixels) const {
    const auto across = static_cast<float>(width), down = static_cast<float>(height);
    return {pixels.x / across, pixels.y / down, pixels.width / across, pixels.height / down};
}

void CanvasPorts::Set(std::shared_ptr<Painter> painter) { ThePorts().painter = std::move(painter); }
void CanvasPorts::Set(std::shared_ptr<FontMetrics> meter) { ThePorts().meter = std::move(meter); }
void CanvasPorts::Set(std::shared_ptr<SpriteSource> sprites) { ThePorts().sprites = std::move(sprites); }

Painter* CanvasPorts::ThePainter() { return ThePorts().painter.get(); }
FontMetrics& CanvasPorts::TheFontMetrics() {
    static FallbackFontMetrics plain;
    return ThePorts().meter ? *ThePorts().meter : plain;
}
SpriteSource& CanvasPorts::TheSprites() {
    static NoSprites none;
    return ThePorts().sprites ? *ThePorts().sprites : none;
}
int CanvasPorts::TextureCount() { return textures; }
