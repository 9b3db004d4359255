/*
 * Changes single coordinates of rectangles and measures them. A setter reads the whole vector,
 * replaces one coordinate and writes the vector back. Measuring starts from the world corners,
 * which GetCorners converts to the wanted space. What follows uses only two opposite corners,
 * bottom-left and top-right, and so takes the rectangles as upright.
 */
#include "ui/common/RectTransformExtensions.h"

#include <algorithm>
#include <cmath>

namespace RectTransformExtensions {
namespace {
// `get` and `set` must belong to the same property, or the other two coordinates would be copied
// from one property to another.
void ChangeCoordinate(RectTransform* rect, Vec3 (RectTransform::*get)() const, void (RectTransform::*set)(Vec3),
                      float Vec3::* coordinate, float value) {
    Vec3 changed = (rect->*get)();
    changed.*coordinate = value;
    (rect->*set)(changed);
}
void ChangePosition(RectTransform* rect, float Vec3::* coordinate, float value) {
    ChangeCoordinate(rect, &RectTransform::LocalPosition, &RectTransform::SetLocalPosition, coordinate, value);
}
void ChangeScale(RectTransform* rect, float Vec3::* coordinate, float value) {
    ChangeCoordinate(rect, &RectTransform::Scale, &RectTransform::SetScale, coordinate, value);
}

// Width and height of the overlap; one is 0 or less when the boxes don't overlap.
Vec2 OverlapSize(const Corners& a, const Corners& b) {
    // The nearer of the two far edges minus the farther of the two near edges: 0..10 and 6..20
    // give 10 - 6 = 4, while 0..10 and 15..20 give 10 - 15 = -5. Sorting each pair first makes
    // mirrored boxes work.
    const auto overlapOnAxis = [](float a1, float a2, float b1, float b2) {
        return std::min(std::max(a1, a2), std::max(b1, b2)) - std::max(std::min(a1, a2), std::min(b1, b2));
    };
    return {overlapOnAxis(a[0].x, a[2].x, b[0].x, b[2].x), overlapOnAxis(a[0].y, a[2].y, b[0].y, b[2].y)};
}
}  // namespace

void SetLocalPositionX(RectTransform* rect, float x) { ChangePosition(rect, &Vec3::x, x); }
void SetLocalPositionY(RectTransform* rect, float y) { ChangePosition(rect, &Vec3::y, y); }
void SetLocalPositionZ(RectTransform* rect, float z) { ChangePosition(rect, &Vec3::z, z); }
void SetLocalScaleX(RectTransform* rect, float x) { ChangeScale(rect, &Vec3::x, x); }
void SetLocalScaleY(RectTransform* rect, float y) { ChangeScale(rect, &Vec3::y, y); }
void SetLocalScaleZ(RectTransform* rect, float z) { ChangeScale(rect, &Vec3::z, z); }

Corners GetCorners(Space space, const RectTransform* rect, const InterfaceCamera& camera) {
    Corners corners = rect->WorldCorners();
    // World corners need no conversion and pass through unchanged.
    for (Vec2& corner : corners) {
        if (space == Space::Screen) corner = camera.WorldToWindow(corner);
        if (space == Space::Viewport) corner = camera.WorldToView(corner);
    }
    return corners;
}

float GetMeasure(Measure measure, const Corners& corners) {
    const Vec2 bottomLeft = corners[0], topRight = corners[2];
    // Absolute, so that a mirrored rectangle or a flipped axis doesn't give a negative size.
    const float width = std::abs(topRight.x - bottomLeft.x), height = std::abs(topRight.y - bottomLeft.y);
    switch (measure) {
        case Measure::Left: return bottomLeft.x;
        case Measure::Right: return topRight.x;
        case Measure::Top: return topRight.y;
        case Measure::Bottom: return bottomLeft.y;
        case Measure::Width: return width;
        case Measure::Height: return height;
        case Measure::Area: return width * height;
    }
    return 0;
}

bool IsOverlap(const RectTransform* rect1, const RectTransform* rect2) {
    const Vec2 overlap = OverlapSize(rect1->WorldCorners(), rect2->WorldCorners());
    return overlap.x > 0 && overlap.y > 0;
}

float OverlapGetter::operator()(const RectTransform* rect1, const RectTransform* rect2,
                                const InterfaceCamera& camera) const {
    // Must come before the product: boxes apart on both axes, by -5 and -3, would otherwise yield
    // an area of 15.
    if (!IsOverlap(rect1, rect2)) return 0;
    const Vec2 overlap = OverlapSize(GetCorners(space, rect1, camera), GetCorners(space, rect2, camera));
    return overlap.x * overlap.y;
}
}  // namespace RectTransformExtensions
