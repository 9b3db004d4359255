// The draft is the way up to the next tier. It is announced, the player may sign up, and on one day of the career the
// tier's best golfers play several rounds, with a cut after each.
#pragma once

#include "core/Singleton.h"
#include "data/conf/ConfEnumTypes.h"
#include "facade/Seasons.h"

namespace GameLogic {
class DraftManager : public Singleton<DraftManager>, public IDraftManager {
public:
    bool ConfirmDraftSignUp() override;
    void PlayerMatchUp(ConfMatchEnum next) override;

    void DraftSignUp(ConfMatchEnum matchId, const std::string& name, int minAge, int maxRank);
    // Plays the tier's draft with the best `fieldSize` golfers; the first `lastPromotedRank` places move up. The
    // player's golfer takes part if they have signed up or are at least `autoEntryAge` years old, and then always moves
    // up. Returns how many golfers move up; 0 if the tier has no season.
    int Draft(ConfMatchEnum matchId, int autoEntryAge, int fieldSize, int lastPromotedRank,
              std::vector<PlayerData>& playerRanks, std::shared_ptr<MatchSchedule>& schedule);

private:
    friend class Singleton<DraftManager>;
    DraftManager() = default;
};
}  // namespace GameLogic
