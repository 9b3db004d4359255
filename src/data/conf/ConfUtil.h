// Small look-ups in tables.
#pragma once

#include <cstdint>
#include <string>

#include "core/i18nManager.h"
#include "data/conf/ConfEnums.h"

struct ConfIndividualFestivalRewardGroup;

// Random names for a new golfer.
struct NameGenerator {
    static std::string RandomName();
    static std::string GetOneName();
};

namespace FestivalUtil {
// The festival at this time (Unix seconds); null when there is none.
const ConfIndividualFestivalRewardGroup* GetIndividualFestival(std::int64_t nowSecond);
// The reward group that a festival puts in place of `group` at this time, or `group` itself. `type` is 1 for prizes by
// place, 2 for prizes by statistics.
int PrizeGroup(int type, int group, std::int64_t nowSecond);
}  // namespace FestivalUtil

namespace i18nEnumTool {
std::string Name(ConfCountryEnum country);  // returns the name of the United States for an unknown country
std::string Local(ConfPlayStyleEnum playStyle);
}  // namespace i18nEnumTool
