// Opens and closes seasons when the timeline says so, and settles what a finished one means for the role: honours,
// awards, invitations.
#pragma once

#include <optional>

#include "core/Singleton.h"
#include "data/save/CareerModel.h"
#include "facade/GameLogic.h"

struct ConfMatch;

namespace GameLogic {
class SeasonManager : public Singleton<SeasonManager>, public ISeasonManager {
public:
    // The season, started with the role in it and played out at once: for the developer tools.
    std::shared_ptr<MatchBase> SimulateRegularSeason(ConfMatchEnum matchId, const AbilityLevels& abilities) override;

    bool IsMatchingLeague(ConfMatchEnum matchId, int stage);  // the role may enter this stage
    void SeasonStart(ConfMatchEnum matchId, int stage);
    void SeasonEnd(ConfMatchEnum matchId, int stage);
    void LogHonorAndAchievement(MatchBase& match);
    // Drawn among the ten best or worst, who are the candidates. Nothing without a season.
    std::optional<PlayerData> SelectMVP(ConfMatchEnum matchId, std::vector<PlayerData>& candidates);
    std::optional<PlayerData> SelectWorst(ConfMatchEnum matchId, std::vector<PlayerData>& candidates);
    // The entry rules that the role meets; with at least one it is in.
    std::vector<int> MatchInvite(ConfMatchEnum matchId);
    bool CheckEligibility(int eligibilityId);  // may use up a wild card

private:
    friend class Singleton<SeasonManager>;
    SeasonManager() = default;
};
}  // namespace GameLogic
