// Small look-ups in tables.
#pragma once

#include <cstdint>
#include <string>

#include "core/i18nManager.h"
#include "data/conf/ConfEnumTypes.h"

struct ConfIndividualFestivalRewardGroup;

// Random names for a new golfer.
struct NameGenerator {
    static std::string RandomName();
    static std::string GetOneName();
};

namespace FestivalUtil {
// The festival at this time (Unix seconds); null when there is none.
const ConfIndividualFestivalRewardGroup* GetIndividualFestival(std::int64_t nowSecond);
// Returns the reward group that replaces `regularGroup` during a festival, or `regularGroup` itself if none replaces it
// at this time. `type` is 1 for prizes by rank, 2 for prizes by statistics.
int RewardGroupAt(int type, int regularGroup, std::int64_t nowSecond);
}  // namespace FestivalUtil

namespace i18nEnumTool {
std::string Name(ConfCountryEnum country);  // returns the name of the United States for an unknown country
std::string Local(ConfPlayStyleEnum playStyle);
}  // namespace i18nEnumTool
