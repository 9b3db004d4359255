// The one goal of a season in college or in a tier: conditions that a number of the golfer's tournaments must meet,
// or the place that their college must reach in the playoffs.
#pragma once

#include "core/Singleton.h"
#include "data/conf/ConfEnumTypes.h"
#include "facade/Goals.h"

namespace GameLogic {
class TargetManager : public Singleton<TargetManager>, public ITargetManager {
public:
    // Called when a tournament has been settled, with the result of the player's golfer.
    void CheckTarget(MatchSchedule* schedule, PlayerData* playerData) override;
    void CheckTarget(TargetType targetType, int value, bool isRank) override;  // for a single value, such as a place

    void ChooseNewTarget(ConfMatchEnum matchId);
    void SummaryTarget(ConfMatchEnum matchId);

private:
    friend class Singleton<TargetManager>;
    TargetManager() = default;
};
}  // namespace GameLogic
