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
enum class PrizeKind { ByRank = 1, ByStatistics = 2 };  // the numbers are those of the column GroupType
// Returns the reward group that replaces `regularGroup` during a festival, or `regularGroup` itself if none replaces it
// at this time.
int RewardGroupAt(PrizeKind kind, int regularGroup, std::int64_t nowSecond);
}  // namespace FestivalUtil

namespace i18nEnumTool {
std::string Name(ConfCountryEnum country);  // returns the name of the United States for an unknown country
std::string Local(ConfPlayStyleEnum playStyle);
}  // namespace i18nEnumTool
