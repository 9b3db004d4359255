#include "engine/canvas/Mask.h"

#include <algorithm>

RectTransform* Mask::Area() const { return area ? area.Get() : RectTransform::Of(GetNode()); }

bool Mask::Shows(Vec2 world) const {
    const RectTransform* rect = Area();
    const Box box = rect->LocalBox();
    const Vec2 place = rect->ToLocal(world);
    bool inside = !rect->ToWorld().IsDegenerate() && box.Contains(place);
    if (inside && shape != MaskShape::Box) {
        // Only the corners are cut off: measure the distance from the centre of the nearest corner's circle.
        const float shorter = std::min(box.width, box.height) / 2;
        const float round = shape == MaskShape::Circle ? shorter : std::min(radius.Get(), shorter);
        const float x = place.x - std::max(box.x + round, std::min(place.x, box.Right() - round));
        const float y = place.y - std::max(box.y + round, std::min(place.y, box.Top() - round));
        inside = x * x + y * y <= round * round;
    }
    return inside != inverse;
}
