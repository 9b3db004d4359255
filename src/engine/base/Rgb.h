#pragma once

#include "engine/base/Types.h"

// A colour from a number such as 0x1C5138.
constexpr Color Rgb(int rgb) {
    const auto channel = [rgb](int shift) { return static_cast<float>(rgb >> shift & 255) / 255; };
    return {channel(16), channel(8), channel(0), 1};
}
