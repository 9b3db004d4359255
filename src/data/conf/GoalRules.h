// Rules for achievements and battle passes that are the same in the career and in the league.
#pragma once

#include <algorithm>
#include <charconv>
#include <cstdint>
#include <optional>
#include <string_view>

namespace GoalRules {
// The value that a condition asks for: the number after its last "|". If that is not a number, returns none, and the
// condition can never be met.
inline std::optional<std::int64_t> ParseThreshold(std::string_view condition) {
    const char* const begin = condition.data() + (condition.rfind('|') + 1);
    const char* const end = condition.data() + condition.size();
    std::int64_t threshold = 0;
    const auto [stop, error] = std::from_chars(begin, end, threshold);
    if (error != std::errc() || stop != end) return std::nullopt;
    return threshold;
}

inline bool IsReached(std::string_view compareType, std::int64_t value, std::int64_t threshold) {
    if (compareType == "=") return value == threshold;
    if (compareType == "<") return value < threshold;
    if (compareType == "<=") return value <= threshold;
    if (compareType == ">=") return value >= threshold;
    if (compareType == ">") return value > threshold;
    return false;
}

// Returns the price in diamonds for the points that are missing until the next pass level: a multiple of 5, from 5 to
// 300.
inline int BattlePassLevelPrice(std::int64_t points, int diamondsPerThousand) {
    const double cost = static_cast<double>(points * diamondsPerThousand) / 1000;
    return static_cast<int>(
        std::clamp(5 * static_cast<std::int64_t>((cost + 4) / 5), std::int64_t{5}, std::int64_t{300}));
}
}  // namespace GoalRules
