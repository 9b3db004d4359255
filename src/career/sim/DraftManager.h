// How golfers move up a tier: an announcement, a sign-up, and a knock-out of some days among the tier's best.
#pragma once

#include "core/Singleton.h"
#include "facade/GameLogic.h"

namespace GameLogic {
class DraftManager : public Singleton<DraftManager>, public IDraftManager {
public:
    bool ConfirmDraftSignUp() override;
    void PlayerMatchUp(ConfMatchEnum next) override;

    void DraftSignUp(ConfMatchEnum matchId, const std::string& name, int minAge, int rank);
    // Gives the number of golfers who move up. A role that is in the draft is always one of them.
    int Draft(ConfMatchEnum matchId, int forceAge, int totalCount, int upRank, std::vector<PlayerData>& playerRanks,
              std::shared_ptr<MatchSchedule>& schedule);

private:
    friend class Singleton<DraftManager>;
    DraftManager() = default;
};
}  // namespace GameLogic
