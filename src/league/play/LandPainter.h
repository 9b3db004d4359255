// Paints the land that players see from behind the ball, and the evening sky above it.
//     const LandPicture picture = PaintLand(land, LandView(ball, hole, {720, 665}), pixelsPerUnit);
#pragma once

#include <cstdint>
#include <vector>

#include "league/play/HoleLand.h"

// 0xAARRGGBB, row by row from the top.
struct LandPicture {
    int width = 0, height = 0;
    std::vector<std::uint32_t> pixels;
};
LandPicture PaintLand(const HoleLand& land, const LandView& view, float pixelsPerUnit);
