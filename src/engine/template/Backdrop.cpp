/*
 * Paints diagonal stripes in two colours, pixel by pixel, into one texture of the window's size
 * and draws that. Draw turns the content's rectangle, in units, into a description in window
 * pixels. FindOrPaintPicture compares this with the pictures it has kept and calls PaintTurf when
 * something differs. OpaqueBox gives the area that Draw fills.
 */
#include "engine/template/Backdrop.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/canvas/Brush.h"
#include "engine/canvas/Canvas.h"

namespace {
struct Turf {
    const Painter* painter;
    Color plain, light;
    int width, height;    // pixels
    float left, top;      // where the first stripe begins
    float stripe, angle;  // pixels; radians
    bool operator==(const Turf&) const = default;
};

// Projects a pixel's offset from the first stripe onto the direction across the stripes, which
// gives its distance in stripes. The stripe width must not be zero, as the steps are divided by
// it.
TexturePtr PaintTurf(const Turf& turf) {
    // Stripes per pixel, to the right and down.
    const float stepX = std::cos(turf.angle) / turf.stripe, stepY = std::sin(turf.angle) / turf.stripe;
    const float edge = 1 / turf.stripe;  // a pixel's width, in stripes
    std::vector<std::uint32_t> pixels(static_cast<std::size_t>(turf.width) * static_cast<std::size_t>(turf.height));
    for (int y = 0; y < turf.height; ++y) {
        for (int x = 0; x < turf.width; ++x) {
            const float at = (static_cast<float>(x) - turf.left) * stepX + (static_cast<float>(y) - turf.top) * stepY;
            // With floor this also works to the left of the first stripe: a distance of -0.5 gives
            // 1.5, a light stripe.
            const float stripePosition =
                (at / 2 - std::floor(at / 2)) * 2;  // 0 to 1: plain stripe, 1 to 2: light stripe
            const float share = std::clamp(std::min(stripePosition - 1, 2 - stripePosition) / edge + 0.5f, 0.0f, 1.0f);
            const auto blend = [&](float a, float b) {
                return static_cast<std::uint32_t>(std::lround((a + (b - a) * share) * 255));
            };
            // Alpha is full, whatever alpha the colours have. Their channels must lie within 0 to
            // 1, or one spills into the bits of its neighbour.
            pixels[static_cast<std::size_t>(y) * turf.width + x] =
                0xFF000000u | blend(turf.plain.r, turf.light.r) << 16 | blend(turf.plain.g, turf.light.g) << 8 |
                blend(turf.plain.b, turf.light.b);
        }
    }
    return CanvasBackend::ThePainter()->MakeTexture(turf.width, turf.height, pixels);
}

// Keeps one picture of the window's size for each pair of colours, which a template's `mood` chooses. All screens share
// it, until none has shown it for a while.
TexturePtr FindOrPaintPicture(const Turf& turf) {
    constexpr std::int64_t kKeptFrames = 1800;
    struct Painted {
        Turf turf;
        TexturePtr picture;
        std::int64_t lastUsedFrame = 0;
    };
    static std::vector<Painted>& pictures = *new std::vector<Painted>;
    std::erase_if(pictures,
                  [](const Painted& entry) { return entry.lastUsedFrame + kKeptFrames < Clock::FrameCount(); });
    // Matches by the colours alone, so a new window size or painter replaces the picture of a pair
    // instead of adding another.
    auto known = std::ranges::find_if(pictures, [&](const Painted& entry) {
        return entry.turf.plain == turf.plain && entry.turf.light == turf.light;
    });
    if (known == pictures.end()) known = pictures.insert(known, {turf, nullptr, Clock::FrameCount()});
    // The assignment puts lastUsedFrame back to 0, so the next line has to follow it.
    if (!known->picture || !(known->turf == turf)) *known = {turf, PaintTurf(turf)};
    known->lastUsedFrame = Clock::FrameCount();
    return known->picture;
}
}  // namespace

void Backdrop::Draw(Brush& brush) {
    const auto& camera = Canvas::Camera();
    const auto across = static_cast<float>(camera.Width()), high = static_cast<float>(camera.Height());
    // In a window 1000 pixels wide, content of 800 pixels starts the stripes at 100. Subtracting
    // 90 measures the angle from the right instead of from up: 115 becomes 25, to the right and a
    // little down.
    const float unit = camera.PixelsPerUnit();
    // The first stripe begins in the content's top-left corner.
    const TexturePtr picture =
        FindOrPaintPicture({CanvasBackend::ThePainter(), color, stripe, camera.Width(), camera.Height(),
                            (across - Rect()->Width() * unit) / 2, (high - Rect()->Height() * unit) / 2, width * unit,
                            (angle - 90) * std::numbers::pi_v<float> / 180});
    if (!picture) return;
    brush.paint = {};
    brush.DrawPicture(picture, {0, 0, across, high}, OpaqueBox());
}

Box Backdrop::OpaqueBox() const {
    const auto& camera = Canvas::Camera();
    // Pixels become units: 1000 pixels at 2 per unit are 500. Around a box 400 wide that begins at
    // -200, the result begins at -250.
    const Vec2 size =
        Vec2{static_cast<float>(camera.Width()), static_cast<float>(camera.Height())} * (1 / camera.PixelsPerUnit());
    const Box box = Rect()->LocalBox();
    return {box.x + (box.width - size.x) / 2, box.y + (box.height - size.y) / 2, size.x, size.y};
}
