/*
 * Keeps a painted picture of the land and repaints it only when something it depends on has
 * changed. Show stores the place and clears isPainted_ if it differs; Draw clears the flag as well
 * when the window or the pixel density has changed, then has Paint fill the texture before it
 * copies the picture to the screen. A graphic that has no land of its own can still draw a picture
 * taken over from another one.
 */
#include "league/play/screens/LandAhead.h"

#include <cmath>
#include <utility>

#include "core/GolfDebug.h"
#include "engine/base/Resources.h"
#include "engine/canvas/Brush.h"
#include "league/play/LandPainter.h"
#include "league/screens/WidenToWindow.h"

namespace {
std::optional<HoleLand> FindLand(const std::string& mapId) {
    const auto text = Resources::Text("PvpLand/" + mapId);
    if (!text) return std::nullopt;
    try {
        return ReadHoleLand(*text);
    } catch (const std::exception& error) {
        GolfDebug::LogError("LandAhead , FindLand , mapId = ", mapId, " , ", error.what());
        return std::nullopt;
    }
}
}  // namespace

void LandAhead::Show(const std::string& mapId, Vector2Double ball, Vector2Double hole) {
    const bool isSameHole = std::exchange(mapId_, mapId) == mapId;
    // Land that could not be read is not looked for again until a different map id is shown.
    if (!isSameHole) land_ = FindLand(mapId);
    if (!land_) picture_ = nullptr;
    // Neither distance can be negative, so the sum is 0 only if both points have stayed in place.
    // The &= can only clear the flag; Paint alone sets it.
    isPainted_ &= isSameHole && Vector2Double::Distance(ball, ball_) + Vector2Double::Distance(hole, hole_) == 0;
    ball_ = ball;
    hole_ = hole;
}

Box LandAhead::OpaqueBox() const {
    if (!land_) return {};
    const Box box = Rect()->LocalBox();
    return WidenToWindow({box.x + box.width / 2, box.y, 0, box.height});
}

void LandAhead::Draw(Brush& brush) {
    if (land_) {
        const Box window = OpaqueBox();
        const float pixelsPerUnit = Canvas::Camera().PixelsPerUnit();
        isPainted_ &= window == paintedWindow_ && pixelsPerUnit == paintedPixelsPerUnit_;
        if (!isPainted_) Paint(window, pixelsPerUnit);
    }
    if (!picture_) return;
    const float width = std::ceil(paintedWindow_.width * paintedPixelsPerUnit_),
                height = std::ceil(paintedWindow_.height * paintedPixelsPerUnit_);
    // Whole pixels turned back into units, so that one pixel of the picture covers one on the
    // screen: 100.3 units at 2 pixels per unit give 201 pixels, drawn 100.5 units wide. The
    // surplus hangs below the lower edge.
    const Vec2 size = Vec2{width, height} * (1 / paintedPixelsPerUnit_);
    brush.DrawPicture(picture_, {0, 0, width, height},
                      {paintedWindow_.x, paintedWindow_.Top() - size.y, size.x, size.y});
}

void LandAhead::TakeOverPictureOf(LandAhead& other) {
    picture_ = other.picture_;
    // The other graphic must not paint over the picture shown here, so it goes on with its spare
    // one. Repeated calls make it alternate between two textures.
    std::swap(other.picture_, other.sparePicture_);
    other.isPainted_ = false;
    paintedWindow_ = other.paintedWindow_;
    paintedPixelsPerUnit_ = other.paintedPixelsPerUnit_;
}

void LandAhead::Paint(const Box& window, float pixelsPerUnit) {
    isPainted_ = true;
    paintedWindow_ = window;
    paintedPixelsPerUnit_ = pixelsPerUnit;
    Painter& painter = *CanvasBackend::ThePainter();
    const int width = static_cast<int>(std::ceil(window.width * pixelsPerUnit)),
              height = static_cast<int>(std::ceil(window.height * pixelsPerUnit));
    const std::size_t size = std::size_t{1} * width * height;
    // Rows are packed without gaps, so the width must match exactly, while surplus rows at the end
    // do no harm.
    if (!picture_ || picture_->width != width || picture_->height < height)
        picture_ = painter.MakeTexture(width, height, std::vector<std::uint32_t>(size));
    if (!picture_) return;
    PaintLand(*land_, LandView(ball_, hole_, {window.width, window.height}), pixelsPerUnit, width,
              painter.WritablePixels(picture_).first(size));
}
