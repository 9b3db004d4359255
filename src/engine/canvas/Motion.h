// Tweens for common movements in the interface. Tweens::Kill finds each by the component that it changes, so tweens of
// a node's rectangle, image, text and group are killed separately.
#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/canvas/Group.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/RectTransform.h"
#include "engine/canvas/ScrollView.h"
#include "engine/scene/Tween.h"

namespace Motion {
Tween Alpha(Group* group, float end, float seconds);
Tween Alpha(Graphic* graphic, float end, float seconds);
Tween Tint(Graphic* graphic, Color end, float seconds);
Tween Glow(Graphic* graphic, float end, float seconds);
Tween Fill(Image* image, float end, float seconds);

Tween AnchoredPosition(RectTransform* rect, Vec2 end, float seconds);
Tween AnchoredX(RectTransform* rect, float end, float seconds);
Tween AnchoredY(RectTransform* rect, float end, float seconds);
Tween LocalPosition(RectTransform* rect, Vec3 end, float seconds);
Tween LocalX(RectTransform* rect, float end, float seconds);
Tween LocalY(RectTransform* rect, float end, float seconds);
Tween WorldPosition(RectTransform* rect, Vec3 end, float seconds);
Tween Scale(RectTransform* rect, float end, float seconds);  // scales all three axes
Tween Scale(RectTransform* rect, Vec3 end, float seconds);
Tween ScaleX(RectTransform* rect, float end, float seconds);
Tween ScaleY(RectTransform* rect, float end, float seconds);
Tween Size(RectTransform* rect, Vec2 end, float seconds);  // changes SizeDelta
Tween Width(RectTransform* rect, float end, float seconds);
Tween Height(RectTransform* rect, float end, float seconds);

Tween RotateTo(RectTransform* rect, float degrees, float seconds);  // rotates the shorter way to this world rotation
Tween RotateBy(RectTransform* rect, float degrees, float seconds);  // by any angle; positive: counter-clockwise

Tween ScrollX(ScrollView* view, float normalizedEnd, float seconds);  // `normalizedEnd`: 0 to 1, see ScrollView
Tween ScrollY(ScrollView* view, float normalizedEnd, float seconds);

// These end at the value with which they began. Tweens::Shake explains `vibrato` and `randomness`.
Tween ShakePosition(RectTransform* rect, float seconds, float strength, int vibrato = 10, float randomness = 90,
                    bool snapping = false, bool fadeOut = true);
Tween ShakeAnchoredPosition(RectTransform* rect, float seconds, Vec2 strength, int vibrato = 10, float randomness = 90,
                            bool snapping = false, bool fadeOut = true);
Tween ShakeRotation(RectTransform* rect, float seconds, float degrees, int vibrato = 10, float randomness = 90,
                    bool fadeOut = true);
}  // namespace Motion
