// Paints the land that players see from behind the ball, and the evening sky above it.
//     PaintLand(land, LandView(ball, hole, {720, 665}), 1, 720, pixels);
#pragma once

#include <cstdint>
#include <span>

#include "league/play/HoleLand.h"

// `width`: pixels of a row. `pixels`: as many rows as fit, 0xAARRGGBB, from the top.
void PaintLand(const HoleLand& land, const LandView& view, float pixelsPerUnit, int width,
               std::span<std::uint32_t> pixels);
