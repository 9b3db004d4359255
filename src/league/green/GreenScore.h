// What a round of the green challenge is worth, and how its boards tell it.
#pragma once

#include <cstdint>
#include <string>

#include "data/conf/ConfPvpMatches.h"

namespace GreenScore {
struct Score {
    std::int64_t strokes = 0, seconds = 0;
    bool operator==(const Score&) const = default;
};
// Boards keep one number: the higher, the better. Fewer strokes come before fewer seconds.
double EncodeScore(const Score& score);
Score DecodeScore(double record);  // zeros for what is no round

std::string FormatTime(std::int64_t seconds);  // "01:30"

// The league reward of a band of places; where several take turns, the season's own.
std::string GetRewardString(const ConfPvPGreenReward& config, int season);
}  // namespace GreenScore
