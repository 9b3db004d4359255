/*
 * Holds the one painter and the one set of font metrics that the whole program shares, and
 * estimates text sizes while no metrics are set.
 */
#include "engine/canvas/Painter.h"

#include "engine/base/Utf8.h"

namespace {
class FallbackFontMetrics final : public FontMetrics {
public:
    float Width(std::string_view text, float size, bool) override {
        return static_cast<float>(CharacterCount(text)) * size / 2;
    }
    float Ascent(float size, bool) override { return size; }
    float LineHeight(float size, bool) override { return size * 1.25f; }
};

struct Backend {
    std::shared_ptr<Painter> painter;
    std::shared_ptr<FontMetrics> metrics;
};
Backend& TheBackend() {
    static Backend backend;
    return backend;
}
}  // namespace

void CanvasBackend::Set(std::shared_ptr<Painter> painter) { TheBackend().painter = std::move(painter); }
void CanvasBackend::Set(std::shared_ptr<FontMetrics> metrics) { TheBackend().metrics = std::move(metrics); }

Painter* CanvasBackend::ThePainter() { return TheBackend().painter.get(); }
FontMetrics& CanvasBackend::TheFontMetrics() {
    static FallbackFontMetrics fallback;
    // Checked on each call, so setting null brings the fallback back. The reference doesn't keep
    // the metrics alive if Set replaces them later.
    return TheBackend().metrics ? *TheBackend().metrics : fallback;
}
