// The scores of the green challenge: how its leaderboard stores and shows them, and what they earn.
#pragma once

#include <cstdint>
#include <string>

#include "data/conf/ConfPvpMatches.h"

namespace GreenScore {
struct Score {
    std::int64_t strokes = 0, seconds = 0;
    bool operator==(const Score&) const = default;
};
// Leaderboards store one number, the higher the better. Strokes decide first, then seconds.
double EncodeScore(const Score& score);
Score DecodeScore(double record);  // zeros when `record` is no such score

std::string FormatTime(std::int64_t seconds);  // "01:30"

// The reward for a range of places. Where the row lists several, each season gives the next one.
std::string GetRewardString(const ConfPvPGreenReward& config, int season);
}  // namespace GreenScore
