#include "league/play/screens/LandAhead.h"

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
    if (std::exchange(mapId_, mapId) != mapId) {
        land_ = FindLand(mapId);
        picture_ = nullptr;
    }
    if (Vector2Double::Distance(ball, ball_) + Vector2Double::Distance(hole, hole_) > 0) picture_ = nullptr;
    ball_ = ball;
    hole_ = hole;
}

Box LandAhead::OpaqueBox() const {
    if (!land_) return {};
    const Box box = Rect()->LocalBox();
    return WidenToWindow({box.x + box.width / 2, box.y, 0, box.height});
}

void LandAhead::Draw(Brush& brush) {
    if (!land_) return;
    const Box window = OpaqueBox();
    const float pixelsPerUnit = Canvas::Camera().PixelsPerUnit();  // also while the land is zoomed
    if (!picture_ || window != paintedWindow_ || pixelsPerUnit != paintedPixelsPerUnit_) Paint(window, pixelsPerUnit);
    if (!picture_) return;
    const auto width = static_cast<float>(picture_->width), height = static_cast<float>(picture_->height);
    const Vec2 size = Vec2{width, height} * (1 / paintedPixelsPerUnit_);
    brush.DrawPicture(picture_, {0, 0, width, height}, {window.x, window.Top() - size.y, size.x, size.y});
}

void LandAhead::CopyFrom(const Component& original, const CopyMap& copies) {
    Graphic::CopyFrom(original, copies);
    const auto& other = static_cast<const LandAhead&>(original);
    land_ = other.land_;
    picture_ = other.picture_;
    paintedWindow_ = other.paintedWindow_;
    paintedPixelsPerUnit_ = other.paintedPixelsPerUnit_;
}

void LandAhead::Paint(const Box& window, float pixelsPerUnit) {
    paintedWindow_ = window;
    paintedPixelsPerUnit_ = pixelsPerUnit;
    const LandPicture land = PaintLand(*land_, LandView(ball_, hole_, {window.width, window.height}), pixelsPerUnit);
    picture_ = CanvasBackend::ThePainter()->MakeTexture(land.width, land.height, land.pixels);
}
