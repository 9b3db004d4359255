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
    int across, high;    // pixels
    float left, top;     // where the first stripe begins
    float stripe, lean;  // pixels; radians
    bool operator==(const Turf&) const = default;
};

TexturePtr Paint(const Turf& turf) {
    // Stripes per pixel, to the right and down.
    const float stepX = std::cos(turf.lean) / turf.stripe, stepY = std::sin(turf.lean) / turf.stripe;
    const float edge = 1 / turf.stripe;  // a pixel's width, in stripes
    std::vector<std::uint32_t> pixels(static_cast<std::size_t>(turf.across) * static_cast<std::size_t>(turf.high));
    for (int y = 0; y < turf.high; ++y) {
        for (int x = 0; x < turf.across; ++x) {
            const float at = (static_cast<float>(x) - turf.left) * stepX + (static_cast<float>(y) - turf.top) * stepY;
            const float in = (at / 2 - std::floor(at / 2)) * 2;  // 0 to 1: plain stripe, 1 to 2: light stripe
            const float share = std::clamp(std::min(in - 1, 2 - in) / edge + 0.5f, 0.0f, 1.0f);
            const auto part = [&](float a, float b) {
                return static_cast<std::uint32_t>(std::lround((a + (b - a) * share) * 255));
            };
            pixels[static_cast<std::size_t>(y) * turf.across + x] =
                0xFF000000u | part(turf.plain.r, turf.light.r) << 16 | part(turf.plain.g, turf.light.g) << 8 |
                part(turf.plain.b, turf.light.b);
        }
    }
    return CanvasPorts::ThePainter()->MakeTexture(turf.across, turf.high, pixels);
}

// Keeps one picture of the window's size for each pair of colours, which a template's `mood` chooses. All screens share
// it, until none has shown it for a while.
TexturePtr PictureOf(const Turf& turf) {
    constexpr std::int64_t kKeptFrames = 1800;
    struct Painted {
        Turf turf;
        TexturePtr picture;
        std::int64_t seen = 0;
    };
    static std::vector<Painted>& all = *new std::vector<Painted>;
    std::erase_if(all, [](const Painted& one) { return one.seen + kKeptFrames < Clock::Frame(); });
    auto known = std::ranges::find_if(
        all, [&](const Painted& one) { return one.turf.plain == turf.plain && one.turf.light == turf.light; });
    if (known == all.end()) known = all.insert(known, {turf, nullptr, Clock::Frame()});
    if (!known->picture || !(known->turf == turf)) *known = {turf, Paint(turf)};
    known->seen = Clock::Frame();
    return known->picture;
}
}  // namespace

void Backdrop::Draw(Brush& brush) {
    const auto& camera = Canvas::Camera();
    const auto across = static_cast<float>(camera.Width()), high = static_cast<float>(camera.Height());
    const float unit = camera.PixelsPerUnit();
    // The first stripe begins in the content's top-left corner.
    const TexturePtr picture = PictureOf({CanvasPorts::ThePainter(), color, stripe, camera.Width(), camera.Height(),
                                          (across - Rect()->Width() * unit) / 2, (high - Rect()->Height() * unit) / 2,
                                          width * unit, (angle - 90) * std::numbers::pi_v<float> / 180});
    if (!picture) return;
    brush.paint = {};
    brush.Picture(picture, {0, 0, across, high}, OpaqueBox());
}

Box Backdrop::OpaqueBox() const {
    const auto& camera = Canvas::Camera();
    const Vec2 size =
        Vec2{static_cast<float>(camera.Width()), static_cast<float>(camera.Height())} * (1 / camera.PixelsPerUnit());
    const Box box = Rect()->LocalBox();
    return {box.x + (box.width - size.x) / 2, box.y + (box.height - size.y) / 2, size.x, size.y};
}
