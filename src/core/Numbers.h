// Rounding is part of the rules: these names say which one a rule means.
#pragma once

#include <cmath>
#include <cstdint>
#include <limits>

// To the nearest whole number, halves to the even neighbour.
inline double RoundHalfEven(double value) { return std::nearbyint(value); }
// The same at that many decimals.
inline double RoundHalfEven(double value, int decimals) {
    const double power = std::pow(10.0, decimals);
    return std::nearbyint(value * power) / power;
}

// A number as `int`: cut toward zero; beyond its range the nearest there is, 0 for no number.
inline int ToWhole(double value) {
    if (std::isnan(value)) return 0;
    if (value >= std::numeric_limits<int>::max()) return std::numeric_limits<int>::max();
    if (value <= std::numeric_limits<int>::min()) return std::numeric_limits<int>::min();
    return static_cast<int>(value);
}
inline int RoundToInt(double value) { return ToWhole(RoundHalfEven(value)); }
inline int FloorToInt(double value) { return ToWhole(std::floor(value)); }
inline int CeilToInt(double value) { return ToWhole(std::ceil(value)); }
