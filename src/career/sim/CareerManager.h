// The career's history by calendar year: the honours, and each competition's counters and final place. For the nations
// cup the place is 1 or missing; tours and the celebrity cup have none.
#pragma once

#include "core/Singleton.h"
#include "data/conf/ConfEnumTypes.h"
#include "facade/Seasons.h"

struct YearMatchData;

namespace GameLogic {
class CareerManager : public Singleton<CareerManager>, public ICareerManager {
public:
    void SyncMatchData(ConfMatchEnum matchId, const MatchCounters& oneMatch) override;
    void AddMatchData(ConfMatchEnum matchId, MatchDataId dataId, int value) override;
    void SyncMatchRank(ConfMatchEnum matchId, int rank) override;

    YearMatchData& TryGetYearMatchData(ConfMatchEnum matchId);  // this year's data; created if missing
    void AddHonorLog(ConfHonorEnum honorId);

private:
    friend class Singleton<CareerManager>;
    CareerManager() = default;
};

// Has no rules of its own: SeasonManager::MatchInvite handles the invitations to the four majors, too.
class GrandSlamManager : public Singleton<GrandSlamManager>, public IGrandSlamManager {
public:
    void AddInviteEvent(int eventContentId) override;
    bool IfPlayingGrandSlam(ConfMatchEnum) { return true; }

private:
    friend class Singleton<GrandSlamManager>;
    GrandSlamManager() = default;
};
}  // namespace GameLogic
