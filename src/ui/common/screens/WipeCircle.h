// Calculates the circle of both wipes between a lobby and a match: its centre, what it covers, how large it grows.
#pragma once

#include "engine/canvas/Image.h"
#include "ui/common/PopUpData.h"

namespace WipeCircle {
constexpr float kFullCircleSize = 3000;

// The centre of the circle, relative to the pivot of `parent`.
Vec3 ComputeCenter(const BattleAnimData& data, const RectTransform* parent);

// Lays a rectangle exactly over the one that the wipe covers.
void FitToCoveredPanel(RectTransform* rect, const BattleAnimData& data);

// The diameter of a circle around `center` that covers a box of this size around (0, 0).
float CoveringDiameter(Vec2 size, Vec3 center);

// Fills the image with the part of a window's screenshot that lies at the same place on the screen.
void ShowScreenshot(RawImage* image, const TexturePtr& screenshot);
}  // namespace WipeCircle
