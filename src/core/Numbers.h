// Rounding affects the game's results, so each rule names the kind of rounding that it needs.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>
#include <type_traits>

// To the nearest whole number, halves to the even neighbour.
inline double RoundHalfEven(double value) { return std::nearbyint(value); }
// To this many decimals, halves to the even digit.
inline double RoundHalfEven(double value, int decimals) {
    const double power = std::pow(10.0, decimals);
    return std::nearbyint(value * power) / power;
}

// Converts to int by dropping the decimals. Values out of range become the nearest int, NaN becomes 0.
inline int ToWhole(double value) {
    if (std::isnan(value)) return 0;
    if (value >= std::numeric_limits<int>::max()) return std::numeric_limits<int>::max();
    if (value <= std::numeric_limits<int>::min()) return std::numeric_limits<int>::min();
    return static_cast<int>(value);
}
// These three don't call the maths library, which would be slower: a simulated hole rounds several times. RoundToInt
// rounds halves to the even neighbour.
inline int RoundToInt(double value) {
    constexpr double kWhole = 0x1.8p52;  // adding it leaves no bits for a fraction
    return ToWhole(value + kWhole - kWhole);
}
inline int FloorToInt(double value) {
    const int whole = ToWhole(value);
    return whole - (whole > value && whole > std::numeric_limits<int>::min());
}
inline int CeilToInt(double value) {
    const int whole = ToWhole(value);
    return whole + (whole < value && whole < std::numeric_limits<int>::max());
}

// The sum, or the largest or smallest value of the type if it would overflow. For money, goods and counters.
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
