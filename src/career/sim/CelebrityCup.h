// The celebrity cup: sixteen pairs play four rounds, ten minutes apart. The player asks one of 31 celebrities to be
// their partner. The chance that they accept is their favour in percent, but at most 90; otherwise the partner is
// drawn. Favour, records and the progress towards the club gift carry over to the next cup.
#pragma once

#include <array>

#include "career/sim/MatchPlayResult.h"
#include "core/Singleton.h"
#include "facade/SideCompetitions.h"

namespace GameLogic {
class CelebrityTourManager : public Singleton<CelebrityTourManager>, public ICelebrityTourManager {
public:
    void InitMatch(std::function<void()> callback) override;
    int SelectTeammate(int teammateId) override;
    bool ForceSelectTeammate(int teammateId) override;
    std::shared_ptr<MatchSchedule> Next() override;
    void PlayDueRounds() override;
    std::optional<CupResult> Settle() override;
    int ClaimShaftMasterReward() override;
    void ClearMatchCD() override;
    std::shared_ptr<MatchSchedule> GetNowSchedule() override;
    std::vector<PlayerData> GetPlayerDataList() override;
    int GetCountdownType() override;
    double GetLeftTime() override;
    bool IsInviteUnlock() override { return IsInviteUnlockByShaft() && IsInviteUnlockByAbility(); }
    bool IsInviteUnlockByShaft() override;
    bool IsInviteUnlockByAbility() override;
    std::optional<PlayerData> GetPlayerData(int playerId) override;
    std::optional<PlayerData> GetTeammatePlayerData() override;
    int GetPlayerFavor(int playerId) override;
    bool IsTeammateSelected() override;
    bool IsPlayerEliminated() override;
    bool IsCanGetFightReward() override;  // true even if PlayDueRounds() has yet to play the last rounds
    int GetFinishSchedule() override;
    int GetSchedulesCount() override;
    std::vector<CelebrityRecordData> GetRecordDataList() override;
    bool IsCanGetShaftGift() override;
    float GetShaftGiftFillAmount() override;

private:
    friend class Singleton<CelebrityTourManager>;
    CelebrityTourManager() = default;
};
}  // namespace GameLogic

// Two pairs that meet: the golfers of pair A, then those of pair B.
using OpposingPairs = std::array<const PlayerData*, 4>;
// Neighbouring pairs of the field meet, in the order of `matchIndex`. The pointers lead into `field`.
std::vector<OpposingPairs> GetOpposingPairs(const OrderedMap<int, PlayerData>& field);

// The match of two pairs over a round. On each hole the scores of both partners are added up.
struct PairMatch {
    explicit PairMatch(const OpposingPairs& meeting);
    MatchPlayResult result;  // pair A is blue
    // If both won equally many holes, the pair with fewer strokes wins; if these are equal too, pair A.
    bool isTeamAWin = true;
};
