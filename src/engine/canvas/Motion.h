// Tweens for what often moves in the interface. The key of each is the component that changes: tweens of a node's
// rectangle, image, text and group are killed separately.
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

Tween Anchored(RectTransform* rect, Vec2 end, float seconds);
Tween AnchoredX(RectTransform* rect, float end, float seconds);
Tween AnchoredY(RectTransform* rect, float end, float seconds);
Tween Local(RectTransform* rect, Vec3 end, float seconds);
Tween LocalX(RectTransform* rect, float end, float seconds);
Tween LocalY(RectTransform* rect, float end, float seconds);
Tween World(RectTransform* rect, Vec3 end, float seconds);
Tween Scale(RectTransform* rect, float end, float seconds);  // all three axes
Tween Scale(RectTransform* rect, Vec3 end, float seconds);
Tween ScaleX(RectTransform* rect, float end, float seconds);
Tween ScaleY(RectTransform* rect, float end, float seconds);
Tween Size(RectTransform* rect, Vec2 end, float seconds);  // SizeDelta
Tween Width(RectTransform* rect, float end, float seconds);
Tween Height(RectTransform* rect, float end, float seconds);

Tween TurnTo(RectTransform* rect, float degrees, float seconds);  // to this world rotation, the shorter way
Tween TurnBy(RectTransform* rect, float degrees, float seconds);  // by any amount; its sign is the direction

Tween ScrollX(ScrollView* view, float end, float seconds);  // normalised positions
Tween ScrollY(ScrollView* view, float end, float seconds);

// These end where they began.
Tween ShakePlace(RectTransform* rect, float seconds, float strength, int vibrato = 10, float randomness = 90,
                 bool snapping = false, bool fadeOut = true);
Tween ShakeAnchored(RectTransform* rect, float seconds, Vec2 strength, int vibrato = 10, float randomness = 90,
                    bool snapping = false, bool fadeOut = true);
Tween ShakeTurn(RectTransform* rect, float seconds, float degrees, int vibrato = 10, float randomness = 90,
                bool fadeOut = true);
}  // namespace Motion
