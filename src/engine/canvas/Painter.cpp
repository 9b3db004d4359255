#include "engine/canvas/Painter.h"

#include "engine/base/Utf8.h"

namespace {
int textureCount = 0;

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
    SpritePtr FindIcon(const std::string&) override { return nullptr; }
    SpritePtr FindInAtlas(const std::string&, const std::string&) override { return nullptr; }
    std::vector<std::string> SpriteNames(const std::string&) override { return {}; }
};

struct Backend {
    std::shared_ptr<Painter> painter;
    std::shared_ptr<FontMetrics> metrics;
    std::shared_ptr<SpriteSource> sprites;
};
Backend& TheBackend() {
    static Backend backend;
    return backend;
}
}  // namespace

Texture::Texture() { ++textureCount; }
Texture::~Texture() { --textureCount; }

Box Texture::PixelsToUv(const Box& pixels) const {
    const auto textureWidth = static_cast<float>(width), textureHeight = static_cast<float>(height);
    return {pixels.x / textureWidth, pixels.y / textureHeight, pixels.width / textureWidth,
            pixels.height / textureHeight};
}

void CanvasBackend::Set(std::shared_ptr<Painter> painter) { TheBackend().painter = std::move(painter); }
void CanvasBackend::Set(std::shared_ptr<FontMetrics> metrics) { TheBackend().metrics = std::move(metrics); }
void CanvasBackend::Set(std::shared_ptr<SpriteSource> sprites) { TheBackend().sprites = std::move(sprites); }

Painter* CanvasBackend::ThePainter() { return TheBackend().painter.get(); }
FontMetrics& CanvasBackend::TheFontMetrics() {
    static FallbackFontMetrics fallback;
    return TheBackend().metrics ? *TheBackend().metrics : fallback;
}
SpriteSource& CanvasBackend::TheSprites() {
    static NoSprites none;
    return TheBackend().sprites ? *TheBackend().sprites : none;
}
int CanvasBackend::TextureCount() { return textureCount; }
