// Rounding affects the game's results, so each rule names the kind of rounding that it needs.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>
#include <type_traits>

// Rounds to the nearest whole number, and halves to the even neighbour.
inline double RoundHalfEven(double value) { return std::nearbyint(value); }
// Rounds to this many decimals, and halves to the even digit.
inline double RoundHalfEven(double value, int decimals) {
    const double power = std::pow(10.0, decimals);
    return std::nearbyint(value * power) / power;
}

// Converts to int by dropping the decimals. Values out of range become the nearest int, NaN becomes 0.
inline int TruncateToInt(double value) {
    if (std::isnan(value)) return 0;
    if (value >= std::numeric_limits<int>::max()) return std::numeric_limits<int>::max();
    if (value <= std::numeric_limits<int>::min()) return std::numeric_limits<int>::min();
    return static_cast<int>(value);
}
// RoundToInt, FloorToInt and CeilToInt don't call the maths library, which would be slower: simulating a single hole
// takes several of these calls. RoundToInt rounds halves to the even neighbour.
inline int RoundToInt(double value) {
    constexpr double kRoundingOffset = 0x1.8p52;  // a sum with it has no bits for a fraction, so adding it rounds
    return TruncateToInt(value + kRoundingOffset - kRoundingOffset);
}
inline int FloorToInt(double value) {
    const int truncated = TruncateToInt(value);
    return truncated - (truncated > value && truncated > std::numeric_limits<int>::min());
}
inline int CeilToInt(double value) {
    const int truncated = TruncateToInt(value);
    return truncated + (truncated < value && truncated < std::numeric_limits<int>::max());
}

// Returns the sum, or the type's largest or smallest value if the sum would overflow. For money, goods and counters.
template <class Number>
Number SumWithoutOverflow(Number a, std::type_identity_t<Number> b) {
    Number sum;
    if (!__builtin_add_overflow(a, b, &sum)) return sum;
    return b < 0 ? std::numeric_limits<Number>::min() : std::numeric_limits<Number>::max();
}
// Returns the nearest 32-bit number.
inline int ClampToInt(std::int64_t number) {
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<std::int64_t>(number, Limits::min(), Limits::max()));
}
