/*
 * Keeps the golfer's single season goal, which lives in the save data as TargetData and refers to
 * a ConfTarget row by its ID. ChooseNewTarget draws a goal, the two CheckTarget overloads count
 * successes towards it, and SummaryTarget pays the reward and reports the outcome. SummaryTarget
 * has to run before the next ChooseNewTarget, which clears the progress.
 */
#include "career/sim/TargetManager.h"

#include "career/sim/DayResultKinds.h"
#include "career/sim/Entrants.h"
#include "career/sim/Schedules.h"
#include "core/RandUtil.h"
#include "core/Utility.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfStory.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/Belongings.h"
#include "facade/DayResults.h"

namespace {
// A rank below 1 means no placing and never passes. TEAM_PLAYOFF_RANK fails here because a
// tournament cannot decide it; the overload of CheckTarget for a single value does. Types without
// a case count as met.
bool IsConditionMet(TargetType type, int value, const PlayerData& player) {
    switch (type) {
        case TargetType::RANK: return player.rank >= 1 && player.rank <= value;
        case TargetType::BIRDIE: return GetMatchData(player.stats, MatchDataId::BIRDIE) >= value;
        case TargetType::Eagle: return GetMatchData(player.stats, MatchDataId::EAGLE) >= value;
        case TargetType::TOTAL:
            return GetMatchData(player.stats, MatchDataId::TOTAL) <= value;  // strokes: less is better
        case TargetType::TEAM_PLAYOFF_RANK: return false;
    }
    return true;
}

// The table row of a target that has not been met yet; null if there is none.
const ConfTarget* UnmetTargetRow(const TargetData& target) { return target.targetAchieve ? nullptr : target.Cfg(); }

// With Schedules at 3, the third success sets targetAchieve. From then on UnmetTargetRow returns
// null and the count stands still.
void CountSuccessfulTournament(TargetData& target, const ConfTarget& row) {
    if (++target.times >= row.Schedules) target.targetAchieve = true;
}
}  // namespace

namespace GameLogic {
void TargetManager::ChooseNewTarget(ConfMatchEnum matchId) {
    TargetData& target = FastLink::RoleData().targetData;
    // Counts seasons in a row in the same match and starts again at 1 after a change. It has to
    // come before matchId is overwritten.
    target.season = target.matchId == matchId ? target.season + 1 : 1;
    target.matchId = matchId;
    // A targetId of 0 means that there is no goal. It stays so if the table has no fitting row,
    // and SummaryTarget then does nothing.
    target.targetId = target.times = 0;
    target.targetAchieve = false;

    std::vector<int> seasonTargetIds, generalTargetIds;
    for (const ConfTarget& row : ConfTable<ConfTarget>().GetList()) {
        if (row.MatchId != matchId) continue;
        if (row.MatchSeason == target.season) seasonTargetIds.push_back(row.Id);
        if (row.MatchSeason == 0) generalTargetIds.push_back(row.Id);
    }
    // Rows for exactly this season take precedence; rows with MatchSeason 0 are the fallback for
    // any season.
    const std::vector<int>& ids = seasonTargetIds.empty() ? generalTargetIds : seasonTargetIds;
    if (ids.empty()) return;
    target.targetId = ids[Utility::GetRandomInt(0, static_cast<int>(ids.size()) - 1)];
    FastLink::Result().SafeAdd(std::make_shared<TargetPublishResult>(ConfEventEnum::TargetPublish, target));
}

void TargetManager::CheckTarget(MatchSchedule* schedule, PlayerData* playerData) {
    TargetData& target = FastLink::RoleData().targetData;
    const ConfTarget* row = UnmetTargetRow(target);
    if (!row || Cfg(*schedule).MatchId != target.matchId) return;
    // All conditions must hold in the same tournament. With RANK 10 and BIRDIE 15, a 7th place
    // with 14 birdies counts for nothing.
    for (const auto& [type, value] : Utility::GetKeyValuePairs(row->Targets, "|", ":")) {
        if (!IsConditionMet(static_cast<TargetType>(type), value, *playerData)) return;
    }
    CountSuccessfulTournament(target, *row);
}

// Looks at the one condition of the given type and ignores others in the row. A place must lie
// between 1 and the required value, while other values must reach it: for a required 4, place 3
// passes as a rank, but a plain value of 3 does not.
void TargetManager::CheckTarget(TargetType targetType, int value, bool isRank) {
    TargetData& target = FastLink::RoleData().targetData;
    const ConfTarget* row = UnmetTargetRow(target);
    if (!row) return;
    const auto targets = Utility::GetKeyValuePairs(row->Targets, "|", ":");
    const int* requiredValue = targets.Find(static_cast<int>(targetType));
    if (!requiredValue) return;
    if (isRank ? value >= 1 && value <= *requiredValue : value >= *requiredValue)
        CountSuccessfulTournament(target, *row);
}

void TargetManager::SummaryTarget(ConfMatchEnum matchId) {
    const TargetData& target = FastLink::RoleData().targetData;
    if (matchId != target.matchId || target.targetId == 0) return;
    const ConfTarget* row = target.Cfg();
    // Nothing here records that the reward was paid, so this must be called once per season.
    if (target.targetAchieve && row) Item().AddReward(row->Reward, ItemChangeReason::MatchTarget, true);
    FastLink::Result().SafeAdd(std::make_shared<TargetAchieveResult>(ConfEventEnum::TargetAchieve, target));
}
}  // namespace GameLogic
