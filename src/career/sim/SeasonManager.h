// Starts seasons when the timeline says so, closes them after their last tournament, and gives the player's golfer
// their honours, awards and invitations.
#pragma once

#include <optional>

#include "core/Singleton.h"
#include "data/conf/ConfEnumTypes.h"
#include "data/save/CareerModel.h"
#include "facade/Seasons.h"
#include "facade/Training.h"

namespace GameLogic {
class SeasonManager : public Singleton<SeasonManager>, public ISeasonManager {
public:
    // For the developer tools: gives the player's golfer these ability levels for good, starts a regular season with
    // them in it, and plays it to the end immediately.
    std::shared_ptr<MatchBase> SimulateRegularSeason(ConfMatchEnum matchId, const AbilityLevels& abilities) override;

    // Whether the golfer's tier gives access to the competition, and its previous stage, if there is one, is over. If
    // the competition isn't a tier itself, the golfer must also play, or have played, in the tier that opens it.
    bool IsMatchingLeague(ConfMatchEnum matchId, int stage);
    void SeasonStart(ConfMatchEnum matchId, int stage);
    void SeasonEnd(ConfMatchEnum matchId, int stage);
    void LogHonorAndAchievement(MatchBase& match);
    // Draws one of the season's ten best or worst golfers; `candidates` receives all ten. Empty without a season. If
    // the player's golfer is drawn as the best, SelectMVP gives them the award.
    std::optional<PlayerData> SelectMVP(ConfMatchEnum matchId, std::vector<PlayerData>& candidates);
    std::optional<PlayerData> SelectWorst(ConfMatchEnum matchId, std::vector<PlayerData>& candidates);
    // Invites the player's golfer if they meet at least one entry rule. Returns the ids of the rules that they meet. A
    // wild card is only used up when they meet no other rule.
    std::vector<int> MatchInvite(ConfMatchEnum matchId);
    bool CheckEligibility(int eligibilityId);  // may use up a wild card

private:
    friend class Singleton<SeasonManager>;
    SeasonManager() = default;
};
}  // namespace GameLogic
