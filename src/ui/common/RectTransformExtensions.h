// Helpers for what screens often do with rectangles: set one coordinate or side, find an edge on the screen, measure
// an overlap.
//     RectTransformExtensions::SetAnchoredPositionX(knob, 40);
//     const float left = RectTransformExtensions::GetLeftPosFromScreen(card);
#pragma once

#include "core/Numbers.h"
#include "engine/canvas/Canvas.h"

namespace RectTransformExtensions {
// ── position and size ──
inline void SetAnchoredPosition(RectTransform* rect, float x, float y) { rect->SetAnchoredPosition({x, y}); }
// Reads the current position first, since the rectangle takes both coordinates at once. The other
// setters for one coordinate or side do the same and leave the rest as it was.
inline void SetAnchoredPositionX(RectTransform* rect, float x) {
    rect->SetAnchoredPosition({x, rect->AnchoredPosition().y});
}
inline void SetAnchoredPositionY(RectTransform* rect, float y) {
    rect->SetAnchoredPosition({rect->AnchoredPosition().x, y});
}
// Distances from the anchors' box; positive is inside.
inline void SetLeft(RectTransform* rect, float x) { rect->SetBottomLeftOffset({x, rect->BottomLeftOffset().y}); }
inline void SetBottom(RectTransform* rect, float y) { rect->SetBottomLeftOffset({rect->BottomLeftOffset().x, y}); }
// The top-right offset counts outwards, hence the minus here and in SetTop: SetRight(rect, 12)
// stores an x of -12, which puts the right side 12 units inside.
inline void SetRight(RectTransform* rect, float x) { rect->SetTopRightOffset({-x, rect->TopRightOffset().y}); }
inline void SetTop(RectTransform* rect, float y) { rect->SetTopRightOffset({rect->TopRightOffset().x, -y}); }
inline void SetSizeDeltaWidth(RectTransform* rect, float w) { rect->SetSizeDelta({w, rect->SizeDelta().y}); }
inline void SetSizeDeltaHeight(RectTransform* rect, float h) { rect->SetSizeDelta({rect->SizeDelta().x, h}); }

inline void SetLocalPosition(RectTransform* rect, Vec3 v) { rect->SetLocalPosition(v); }
void SetLocalPositionX(RectTransform* rect, float x);
void SetLocalPositionY(RectTransform* rect, float y);
void SetLocalPositionZ(RectTransform* rect, float z);
// Sets z as well, and replaces scales that differed between the axes.
inline void SetLocalScale(RectTransform* rect, float s) { rect->SetScale({s, s, s}); }
void SetLocalScaleX(RectTransform* rect, float x);
void SetLocalScaleY(RectTransform* rect, float y);
void SetLocalScaleZ(RectTransform* rect, float z);
inline void SetLocalRotationZ(RectTransform* rect, float z) { rect->SetRotation(z); }
inline float GetLocalRotationZ(const RectTransform* rect) { return rect->Rotation(); }  // degrees, 0 to below 360
using ::RoundToInt;

// ── on the screen: in world units, in pixels of the window, or from 0 to 1 over the window ──
enum class Space { World, Screen, Viewport };
using Corners = std::array<Vec2, 4>;  // bottom-left, top-left, top-right, bottom-right
// Returns a copy in the order of Corners for each space. It doesn't follow the rectangle or the
// camera when they move later.
Corners GetCorners(Space space, const RectTransform* rect, const InterfaceCamera& camera);

// A function object: the constants below fix the space and the corner and are then called like
// functions, as in GetLeftTopFromScreen(card). The default camera is fetched at each call, not
// when the constant is made. `corner` is an index into Corners, 0 to 3, and isn't checked.
struct CornerGetter {
    Space space;
    int corner;
    Vec2 operator()(const RectTransform* rect, const InterfaceCamera& camera = Canvas::Camera()) const {
        return GetCorners(space, rect, camera)[corner];
    }
};
// The numbers in these four groups rely on the order in Corners, clockwise from the bottom left.
// If that order changes, they must change with it.
inline constexpr CornerGetter GetLeftBottomFromWorld{Space::World, 0}, GetLeftBottomFromScreen{Space::Screen, 0},
    GetLeftBottomFromViewport{Space::Viewport, 0};
inline constexpr CornerGetter GetLeftTopFromWorld{Space::World, 1}, GetLeftTopFromScreen{Space::Screen, 1},
    GetLeftTopFromViewport{Space::Viewport, 1};
inline constexpr CornerGetter GetRightTopFromWorld{Space::World, 2}, GetRightTopFromScreen{Space::Screen, 2},
    GetRightTopFromViewport{Space::Viewport, 2};
inline constexpr CornerGetter GetRightBottomFromWorld{Space::World, 3}, GetRightBottomFromScreen{Space::Screen, 3},
    GetRightBottomFromViewport{Space::Viewport, 3};

// The first four are coordinates in the chosen space. Width and Height are lengths, never
// negative, and Area is their product.
enum class Measure { Left, Right, Top, Bottom, Width, Height, Area };
// Expects the order of Corners and reads only the bottom-left and top-right ones.
float GetMeasure(Measure measure, const Corners& corners);

// Like CornerGetter, but returns one number. The corners are converted before they are measured,
// which is why lengths come out in the units of the space and not in world units.
struct MeasureGetter {
    Space space;
    Measure measure;
    float operator()(const RectTransform* rect, const InterfaceCamera& camera = Canvas::Camera()) const {
        return GetMeasure(measure, GetCorners(space, rect, camera));
    }
};
inline constexpr MeasureGetter GetLeftPosFromWorld{Space::World, Measure::Left},
    GetLeftPosFromScreen{Space::Screen, Measure::Left}, GetLeftPosFromViewport{Space::Viewport, Measure::Left};
inline constexpr MeasureGetter GetRightPosFromWorld{Space::World, Measure::Right},
    GetRightPosFromScreen{Space::Screen, Measure::Right}, GetRightPosFromViewport{Space::Viewport, Measure::Right};
inline constexpr MeasureGetter GetTopPosFromWorld{Space::World, Measure::Top},
    GetTopPosFromScreen{Space::Screen, Measure::Top}, GetTopPosFromViewport{Space::Viewport, Measure::Top};
inline constexpr MeasureGetter GetBottomPosFromWorld{Space::World, Measure::Bottom},
    GetBottomPosFromScreen{Space::Screen, Measure::Bottom}, GetBottomPosFromViewport{Space::Viewport, Measure::Bottom};
inline constexpr MeasureGetter GetWidthFromWorld{Space::World, Measure::Width},
    GetWidthFromScreen{Space::Screen, Measure::Width}, GetWidthFromViewport{Space::Viewport, Measure::Width};
inline constexpr MeasureGetter GetHeightFromWorld{Space::World, Measure::Height},
    GetHeightFromScreen{Space::Screen, Measure::Height}, GetHeightFromViewport{Space::Viewport, Measure::Height};
// In the viewport this is a share of the window: a rectangle half as wide and half as high as the
// window has an area of 0.25.
inline constexpr MeasureGetter GetAreaFromWorld{Space::World, Measure::Area},
    GetAreaFromScreen{Space::Screen, Measure::Area}, GetAreaFromViewport{Space::Viewport, Measure::Area};

// ── overlap of two rectangles; touching edges don't count ──
bool IsOverlap(const RectTransform* rect1, const RectTransform* rect2);
// The area that both rectangles cover, or 0 if they don't overlap. Whether they do is decided in
// world units for each space; only the size is measured in the chosen one.
struct OverlapGetter {
    Space space;
    float operator()(const RectTransform* rect1, const RectTransform* rect2,
                     const InterfaceCamera& camera = Canvas::Camera()) const;
};
// For example, an overlap of 30 by 20 pixels in a window of 1200 by 800 gives 600 on the screen
// and 0.025 * 0.025 = 0.000625 in the viewport.
inline constexpr OverlapGetter GetOverlapAreaFromWorld{Space::World}, GetOverlapAreaFromScreen{Space::Screen},
    GetOverlapAreaFromViewport{Space::Viewport};
}  // namespace RectTransformExtensions
