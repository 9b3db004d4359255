/*
 * Packs strokes and seconds into one negative number, so that fewer strokes, then fewer seconds,
 * rank higher, and unpacks it again.
 */
#include "league/green/GreenScore.h"

#include <fmt/format.h>

#include <algorithm>

#include "league/economy/Prizes.h"

namespace {
constexpr std::int64_t kStrokeWeight = 1'000'000'000;
constexpr double kMinRecord = -9.2e18;  // about the smallest 64-bit number
}  // namespace

double GreenScore::EncodeScore(const Score& score) {
    // Two strokes in 90 seconds give -2000000090; seconds must stay below kStrokeWeight, or they
    // would count as a stroke.
    return -static_cast<double>(score.strokes * kStrokeWeight + score.seconds);
}

GreenScore::Score GreenScore::DecodeScore(double record) {
    // NaN fails both comparisons, so it gives zeros too.
    if (!(record < 0 && record > kMinRecord)) return {};
    const std::int64_t packed = -static_cast<std::int64_t>(record);
    return {packed / kStrokeWeight, packed % kStrokeWeight};
}

std::string GreenScore::FormatTime(std::int64_t seconds) {
    seconds = std::max<std::int64_t>(0, seconds);
    return fmt::format("{:02}:{:02}", seconds / 60, seconds % 60);
}

std::string GreenScore::GetRewardString(const ConfPvPGreenReward& config, int season) {
    return Prizes::PickRotatingReward(config.Reward, config.RewardPool, season);
}
