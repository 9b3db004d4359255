// Calculates the circle of both wipes between a lobby and a match: its centre, what it covers, how large it grows.
#pragma once

#include "engine/canvas/Image.h"
#include "ui/common/PopUpData.h"

namespace WipeCircle {
constexpr float kLarge = 3000;

// The centre of the circle, relative to the pivot of `parent`.
Vec3 StartIn(const BattleAnimData& data, const RectTransform* parent);

// Lays a rectangle exactly over the one that the wipe covers.
void Cover(RectTransform* rect, const BattleAnimData& data);

// The diameter of a circle around `middle` that covers a box of this size around (0, 0).
float Around(Vec2 size, Vec3 middle);

// Shows the part of a window's screenshot that was taken where the image lies.
void ShowPicture(RawImage* image, const TexturePtr& screenshot);
}  // namespace WipeCircle
