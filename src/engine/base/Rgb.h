#pragma once

#include "engine/base/Types.h"

// Makes a colour from a number such as 0x1C5138.
constexpr Color Rgb(int rgb) {
    const auto channel = [rgb](int shift) { return static_cast<float>(rgb >> shift & 255) / 255; };
    return {channel(16), channel(8), channel(0), 1};
}

// A colour between two others. `share` is the second one's, 0 to 1.
constexpr Color MixColors(Color a, Color b, float share) { return a + (b - a) * share; }
