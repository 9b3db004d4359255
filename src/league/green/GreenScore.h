// The scores of the green challenge: how its leaderboard stores and shows them, and the rewards for them.
#pragma once

#include <cstdint>
#include <string>

#include "data/conf/ConfPvpMatches.h"

namespace GreenScore {
struct Score {
    std::int64_t strokes = 0, seconds = 0;
    bool operator==(const Score&) const = default;
};
// The single number that leaderboards store for a score; higher is better. Strokes decide first, then seconds.
double EncodeScore(const Score& score);
Score DecodeScore(double record);  // returns zeros when `record` is not a valid score

std::string FormatTime(std::int64_t seconds);  // "01:30"

// The reward for a range of ranks. If the row lists several rewards, each season gives the next one.
std::string GetRewardString(const ConfPvPGreenReward& config, int season);
}  // namespace GreenScore
