// Small questions that a table answers.
#pragma once

#include <cstdint>
#include <string>

#include "core/i18nManager.h"
#include "data/conf/ConfEnums.h"

struct ConfIndividualFestivalRewardGroup;

// Names for a new golfer.
struct NameGenerator {
    static std::string RandomName();
    static std::string GetOneName();
};

namespace FestivalUtil {
// The festival of a moment in Unix seconds; null when there is none.
const ConfIndividualFestivalRewardGroup* GetIndividualFestival(std::int64_t nowSecond);
// What is paid then instead of a group of prizes for places (type 1) or statistics (2): mostly the group itself.
int PrizeGroup(int type, int group, std::int64_t nowSecond);
}  // namespace FestivalUtil

namespace i18nEnumTool {
std::string Name(ConfCountryEnum country);  // an unknown country has the name of the United States
std::string Local(ConfPlayStyleEnum playStyle);
}  // namespace i18nEnumTool
