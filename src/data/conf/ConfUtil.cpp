/*
 * Answers small questions from the loaded tables: a random name, the current festival and its
 * reward groups, and display names. Callers pass the time in, so nothing here reads a clock.
 */
#include "data/conf/ConfUtil.h"

#include "core/GolfDebug.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfigManger.h"
#include "engine/base/Random.h"

namespace {
bool IsFestivalActive(const ConfIndividualFestivalRewardGroup& festival, std::int64_t second) {
    // Both ends count: a festival from 100 to 200 is still active at 200, but not at 201.
    return festival.StartTime <= second && second <= festival.EndTime;
}
}  // namespace

std::string NameGenerator::RandomName() {
    const auto& names = ConfTable<ConfName>().GetList();
    if (names.empty()) return {};
    // Relies on `Range` leaving out its upper bound: 5 names need indices 0 to 4.
    const ConfName& name = names[static_cast<std::size_t>(Random::Range(0, static_cast<int>(names.size())))];
    return name.FirstName + name.LastName;
}

std::string NameGenerator::GetOneName() { return RandomName(); }

const ConfIndividualFestivalRewardGroup* FestivalUtil::GetIndividualFestival(std::int64_t nowSecond) {
    for (const auto& row : ConfTable<ConfIndividualFestivalRewardGroup>().GetList()) {
        // If festivals overlap, the first row in the table wins. The pointer leads into the
        // table's own list, so don't keep it across a reload.
        if (IsFestivalActive(row, nowSecond)) return &row;
    }
    return nullptr;
}

int FestivalUtil::RewardGroupAt(PrizeKind kind, int regularGroup, std::int64_t nowSecond) {
    for (const auto& row : ConfTable<ConfIndividualFestivalRewardGroup>().GetList()) {
        if (IsFestivalActive(row, nowSecond) && row.GroupType == static_cast<int>(kind) &&
            row.OldRewardGroup == regularGroup)
            return row.RewardGroup;
    }
    return regularGroup;
}

std::string i18nEnumTool::Name(ConfCountryEnum country) {
    const auto& countries = ConfTable<ConfCountry>();
    if (const ConfCountry* row = countries.GetByID(country)) return row->Name;
    GolfDebug::LogWarning("i18nEnumTool , Name , confCountry != null , confCountryEnum = ", EnumName(country));
    // Throws if the US row is missing too.
    return countries.GetOrThrow(ConfCountryEnum::US).Name;
}

std::string i18nEnumTool::Local(ConfPlayStyleEnum playStyle) {
    // Has no fallback: an unknown style throws.
    return ConfTable<ConfPlayStyle>().GetOrThrow(playStyle).Name;
}
