/*
 * Tests whether a world point is visible through a box, round or circular shape, or outside it
 * when inverse is set.
 */
#include "engine/canvas/Mask.h"

#include <algorithm>

RectTransform* Mask::Area() const { return area ? area.Get() : RectTransform::Of(GetNode()); }

bool Mask::Shows(Vec2 world) const {
    const RectTransform* rect = Area();
    const Box box = rect->LocalBox();
    const Vec2 point = rect->ToLocal(world);
    bool inside = !rect->ToWorld().IsDegenerate() && box.Contains(point);
    if (inside && shape != MaskShape::Box) {
        // Only the corners are cut off: measure the distance from the centre of the nearest corner's circle.
        const float maxRadius = std::min(box.width, box.height) / 2;
        const float cornerRadius = shape == MaskShape::Circle ? maxRadius : std::min(radius.Get(), maxRadius);
        // Zero between the corner centres. In a 100 by 60 box at the origin with radius 20, (95,
        // 58) gives 15 and 18: 549 > 400, so it is outside.
        const float x = point.x - std::max(box.x + cornerRadius, std::min(point.x, box.Right() - cornerRadius));
        const float y = point.y - std::max(box.y + cornerRadius, std::min(point.y, box.Top() - cornerRadius));
        inside = x * x + y * y <= cornerRadius * cornerRadius;
    }
    return inside != inverse;
}
