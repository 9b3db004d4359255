/*
 * Stateless geometry for the wipes, which converts points between the spaces of different
 * rectangles.
 */
#include "ui/common/screens/WipeCircle.h"

#include <cmath>

#include "engine/canvas/Canvas.h"
#include "ui/common/LayoutExtensions.h"

Vec3 WipeCircle::ComputeCenter(const BattleAnimData& data, const RectTransform* parent) {
    // A given point on the covered panel comes first, then the button's position, then (0, 0, 0).
    if (data.useTargetLocalPosition && data.fitPanel)
        return Utility::ConvertLocalPosition(data.fitPanel.Get(), data.targetLocalPosition, parent);
    return data.nextBtn ? Utility::ConvertLocalPosition(data.nextBtn.Get(), {}, parent) : Vec3{};
}

void WipeCircle::FitToCoveredPanel(RectTransform* rect, const BattleAnimData& data) {
    if (!data.fitPanel) return;
    const Box box = data.fitPanel->LocalBox();
    const Vec3 center{box.x + box.width / 2, box.y + box.height / 2, 0};
    rect->SetSizeDelta({box.width, box.height});
    rect->SetLocalPosition(Utility::ConvertLocalPosition(data.fitPanel.Get(), center, rect->ParentRect()));
}

float WipeCircle::CoveringDiameter(Vec2 size, Vec3 center) {
    // Measures to the farthest corner, then adds 2 units: a 600 x 800 box with its centre at (0,
    // 0) gives 2 * 500 + 2 = 1002.
    return 2 * std::hypot(size.x / 2 + std::abs(center.x), size.y / 2 + std::abs(center.y)) + 2;
}

void WipeCircle::ShowScreenshot(RawImage* image, const TexturePtr& screenshot) {
    const auto& camera = Canvas::Camera();
    const Box world = image->Rect()->WorldBox();
    const Vec2 from = camera.WorldToView({world.x, world.y}), to = camera.WorldToView({world.Right(), world.Top()});
    // Calculated from the image's present corners, so call this again if the image moves.
    image->part = Box{from.x, from.y, to.x - from.x, to.y - from.y};
    image->texture = screenshot;
}
