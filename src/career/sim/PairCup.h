// The celebrity cup: sixteen pairs, four rounds, ten minutes between them. The user asks one of 31 celebrities to be
// the partner; who likes the golfer says yes. Favour, records and the half-full club gift outlive each cup.
#pragma once

#include <array>

#include "career/sim/HoleBattle.h"
#include "core/Singleton.h"
#include "facade/BesideCareer.h"

namespace GameLogic {
class CelebrityTourManager : public Singleton<CelebrityTourManager>, public ICelebrityTourManager {
public:
    void InitMatch(std::function<void()> callback) override;
    int SelectTeammate(int teammateId) override;
    bool ForceSelectTeammate(int teammateId) override;
    std::shared_ptr<MatchSchedule> Next() override;
    void CatchUp() override;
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
    bool IsCanGetFightReward() override;  // also when the last rounds are still to be caught up with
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
using PairMeeting = std::array<const PlayerData*, 4>;
// Of a field that is paired: neighbours by number meet. The golfers are those of the field.
std::vector<PairMeeting> GetPairMeetings(const OrderedMap<int, PlayerData>& field);

// Two pairs over a round, by the sum of both partners on each hole.
struct PairMatch {
    explicit PairMatch(const PairMeeting& meeting);
    HoleBattle duel;  // pair A is blue
    // A level duel goes to the fewer strokes of the round, and then to pair A.
    bool isTeamAWin = true;
};
