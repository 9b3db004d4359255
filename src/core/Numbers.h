// Rounding is part of the rules: these names say which one a rule means.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>
#include <type_traits>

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

// Money, goods and counters stop at the largest or smallest value of their type instead of wrapping round.
template <class Number>
Number CappedSum(Number a, std::type_identity_t<Number> b) {
    Number sum;
    if (!__builtin_add_overflow(a, b, &sum)) return sum;
    return b < 0 ? std::numeric_limits<Number>::min() : std::numeric_limits<Number>::max();
}
// The nearest 32-bit number.
inline int Capped(std::int64_t number) {
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<std::int64_t>(number, Limits::min(), Limits::max()));
}
