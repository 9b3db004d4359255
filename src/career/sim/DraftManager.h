// The draft moves golfers up a tier: it is announced, the player may sign up, and the tier's best golfers play a
// knock-out over several days.
#pragma once

#include "core/Singleton.h"
#include "facade/GameLogic.h"

namespace GameLogic {
class DraftManager : public Singleton<DraftManager>, public IDraftManager {
public:
    bool ConfirmDraftSignUp() override;
    void PlayerMatchUp(ConfMatchEnum next) override;

    void DraftSignUp(ConfMatchEnum matchId, const std::string& name, int minAge, int rank);
    // Returns how many golfers move up. If the player's golfer takes part, they are always among them.
    int Draft(ConfMatchEnum matchId, int forceAge, int totalCount, int upRank, std::vector<PlayerData>& playerRanks,
              std::shared_ptr<MatchSchedule>& schedule);

private:
    friend class Singleton<DraftManager>;
    DraftManager() = default;
};
}  // namespace GameLogic
