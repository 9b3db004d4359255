// The two competitions that run beside the career, in real time: GameLogic::IndividualTour() and Celebrity(). They have
// random numbers of their own, so that a career can still be replayed from its seed.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "data/save/CareerModel.h"
#include "facade/GameLogic.h"

namespace GameLogic {
// Short tournaments that follow the server clock. Functions with a callback may replace old tours, so they first wait
// for a running career step. Tours are shared pointers, because a screen may still show one that was replaced.
class IIndividualTourManager {
public:
    using Schedules = std::vector<std::shared_ptr<MatchSchedule>>;
    virtual ~IIndividualTourManager() = default;
    virtual void GetSchedules(std::function<void(const Schedules&)>) {}
    virtual std::shared_ptr<MatchSchedule> StartSchedule(int /*index*/) { return nullptr; }  // pays, enters and plays
    virtual bool ClaimScheduleReward(int /*index*/, std::vector<ItemData>& /*rankItems*/,
                                     std::vector<ItemData>& /*statsItems*/) {
        return false;
    }
    virtual std::optional<ItemData> TakeFreeTicket() { return std::nullopt; }  // today's; empty if already taken
    virtual void IsTourAllCanGet(std::function<void(bool)>) {}                 // whether a prize can be claimed
    virtual void EndAllScheduleForTest() {}
    virtual void ClearAllScheduleForTest() {}
};

// How a cup ended for the player.
struct CupResult {
    int rank = 16;
    std::vector<ItemData> items;
    PlayerData teammate;
    std::vector<PlayerData> winners;  // the pair
};

// A knock-out cup in pairs: the player's golfer and a celebrity against fifteen other pairs. Returns copies of golfers.
class ICelebrityTourManager {
public:
    virtual ~ICelebrityTourManager() = default;
    // Creates a cup if there is none to play. Otherwise shortens waits that a wrong clock has made too long.
    virtual void InitMatch(std::function<void()>) {}
    // Returns the id of the partner, who may be another celebrity than the one asked for. 0: not possible now.
    virtual int SelectTeammate(int /*teammateId*/) { return 0; }
    virtual bool ForceSelectTeammate(int /*teammateId*/) { return false; }
    virtual std::shared_ptr<MatchSchedule> Next() { return nullptr; }  // plays a round
    // Once the player's pair is eliminated, plays the rounds of the others that are due by now.
    virtual void CatchUp() {}
    // Pays the prize, once, and creates the next cup.
    virtual std::optional<CupResult> Settle() { return std::nullopt; }
    virtual int ClaimShaftMasterReward() { return -1; }  // index in the list of gifts; -1: none yet
    virtual void ClearMatchCD() {}
    virtual std::shared_ptr<MatchSchedule> GetNowSchedule() { return nullptr; }
    virtual std::vector<PlayerData> GetPlayerDataList() { return {}; }
    virtual int GetCountdownType() { return 0; }  // -1 until the cup opens, -2 until the next round, 0: play now
    virtual double GetLeftTime() { return 0; }    // seconds
    virtual bool IsInviteUnlock() { return false; }
    virtual bool IsInviteUnlockByShaft() { return false; }
    virtual bool IsInviteUnlockByAbility() { return false; }
    virtual std::optional<PlayerData> GetPlayerData(int /*playerId*/) { return std::nullopt; }
    virtual std::optional<PlayerData> GetTeammatePlayerData() { return std::nullopt; }
    virtual int GetPlayerFavor(int /*playerId*/) { return 0; }
    virtual bool IsTeammateSelected() { return false; }
    virtual bool IsPlayerEliminated() { return false; }
    virtual bool IsCanGetFightReward() { return false; }
    virtual int GetFinishSchedule() { return 0; }
    virtual int GetSchedulesCount() { return 0; }
    virtual std::vector<CelebrityRecordData> GetRecordDataList() { return {}; }
    virtual bool IsCanGetShaftGift() { return false; }
    virtual float GetShaftGiftFillAmount() { return 0; }
};
}  // namespace GameLogic
