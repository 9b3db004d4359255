/*
 * Keeps the golfer's history in the saved career data, filed under the year of the current day.
 * Counters add up over a year, while a rank replaces the one before it. The competition methods
 * all reach their entry through TryGetYearMatchData.
 */
#include "career/sim/CareerManager.h"

#include "core/GolfDebug.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"

namespace GameLogic {
void CareerManager::SyncMatchData(ConfMatchEnum matchId, const MatchCounters& oneMatch) {
    auto& counters = TryGetYearMatchData(matchId).matchData;
    for (const auto& [id, value] : oneMatch) counters[id] += value;
}

void CareerManager::AddMatchData(ConfMatchEnum matchId, MatchDataId dataId, int value) {
    TryGetYearMatchData(matchId).matchData[dataId] += value;
}

void CareerManager::SyncMatchRank(ConfMatchEnum matchId, int rank) { TryGetYearMatchData(matchId).rank = rank; }

YearMatchData& CareerManager::TryGetYearMatchData(ConfMatchEnum matchId) {
    const int year = FastLink::Today().Year();
    YearMatchData& log = FastLink::RoleData().careerData.matchLogs[matchId][year];
    // A newly created entry doesn't know its own keys, so both are written on each access.
    log.year = year;
    log.matchId = matchId;
    return log;
}

void CareerManager::AddHonorLog(ConfHonorEnum honorId) {
    FastLink::RoleData().careerData.honorLogs[FastLink::Today().Year()].Add(honorId);
}

void GrandSlamManager::AddInviteEvent(int eventContentId) {
    GolfDebug::Log("4大满贯赛 AddInviteEvent: ", eventContentId);
}
}  // namespace GameLogic
