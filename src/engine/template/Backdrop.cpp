#include "engine/template/Backdrop.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/canvas/Brush.h"
#include "engine/canvas/Canvas.h"

void Backdrop::Draw(Brush& brush) {
    const auto& camera = Canvas::Camera();
    const int across = camera.Width(), high = camera.Height();
    if (!picture_ || picture_->width != across || picture_->height != high) {
        const float unit = camera.PixelsPerUnit(), lean = (angle - 90) * std::numbers::pi_v<float> / 180;
        // A step of one width across the stripes leads to the next one. The first begins in the content's left-top
        // corner.
        const float stepX = std::cos(lean) / (width * unit), stepY = std::sin(lean) / (width * unit);
        const float left = (static_cast<float>(across) - Rect()->Width() * unit) / 2;
        const float top = (static_cast<float>(high) - Rect()->Height() * unit) / 2;
        const float edge = 1 / (width * unit);  // stripes, of one pixel
        const Color plain = color, light = stripe;
        std::vector<std::uint32_t> pixels(static_cast<std::size_t>(across) * static_cast<std::size_t>(high));
        for (int y = 0; y < high; ++y) {
            for (int x = 0; x < across; ++x) {
                const float at = (static_cast<float>(x) - left) * stepX + (static_cast<float>(y) - top) * stepY;
                const float in = (at / 2 - std::floor(at / 2)) * 2;  // 0 to 2: plain, then light
                const float share = std::clamp(std::min(in - 1, 2 - in) / edge + 0.5f, 0.0f, 1.0f);
                const auto part = [&](float a, float b) {
                    return static_cast<std::uint32_t>(std::lround((a + (b - a) * share) * 255));
                };
                pixels[static_cast<std::size_t>(y) * across + x] =
                    0xFF000000u | part(plain.r, light.r) << 16 | part(plain.g, light.g) << 8 | part(plain.b, light.b);
            }
        }
        picture_ = CanvasPorts::ThePainter()->MakeTexture(across, high, pixels);
        if (!picture_) return;
        picture_->opaque = true;
    }
    const Vec2 size = Vec2{static_cast<float>(across), static_cast<float>(high)} * (1 / camera.PixelsPerUnit());
    const Vec2 middle = {Rect()->LocalBox().x + Rect()->Width() / 2, Rect()->LocalBox().y + Rect()->Height() / 2};
    brush.paint = {};
    brush.Picture(picture_, {0, 0, static_cast<float>(across), static_cast<float>(high)},
                  {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y});
}
