// The circle of both wipes between a lobby and a match: where it starts, what it covers, how large it grows.
#pragma once

#include "engine/canvas/Image.h"
#include "ui/common/PopUpData.h"

namespace WipeCircle {
constexpr float kLarge = 3000;

// The wipe's starting point in the space of `parent`.
Vec3 StartIn(const BattleAnimData& data, const RectTransform* parent);

// Lays a rectangle exactly over the one that the wipe covers.
void Cover(RectTransform* rect, const BattleAnimData& data);

// The circle around `middle` that holds all of a box around (0, 0).
float Around(Vec2 size, Vec3 middle);

// A picture of the whole window, cut to what lay under the rectangle.
void ShowPicture(RawImage* image, const TexturePtr& screenshot);
}  // namespace WipeCircle
