// The draft is the way up to the next tier. It is announced, the player may sign up, and on one day of the career the
// tier's best golfers play several rounds, with a cut after each.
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
