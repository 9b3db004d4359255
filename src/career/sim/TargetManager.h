// The one goal of a season in a tier: conditions that the golfer's events must meet a number of times.
#pragma once

#include "core/Singleton.h"
#include "facade/GameLogic.h"

namespace GameLogic {
class TargetManager : public Singleton<TargetManager>, public ITargetManager {
public:
    void CheckTarget(MatchSchedule* schedule, PlayerData* playerData) override;  // the role's place in a settled event
    void CheckTarget(TargetType targetType, int value, bool isRank) override;

    void ChooseNewTarget(ConfMatchEnum matchId);
    void SummaryTarget(ConfMatchEnum matchId);

private:
    friend class Singleton<TargetManager>;
    TargetManager() = default;
};
}  // namespace GameLogic
