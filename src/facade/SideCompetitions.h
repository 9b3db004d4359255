// The two side competitions, which run in real time: GameLogic::IndividualTour() and Celebrity(). They draw their own
// random numbers, so that a career can still be replayed from its seed.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "data/save/CareerModel.h"
#include "facade/GameLogic.h"
#include "facade/Items.h"

namespace GameLogic {
// Short tournaments that follow the server clock. Functions with a callback may replace old tours, so they wait until a
// running career step has ended. Tours are shared pointers, because a screen may still show one that was replaced.
class IIndividualTourManager {
public:
    using Schedules = std::vector<std::shared_ptr<MatchSchedule>>;
    virtual ~IIndividualTourManager() = default;
    virtual void GetSchedules(std::function<void(const Schedules&)>) {}
    // Pays for the tour, enters and plays it.
    virtual std::shared_ptr<MatchSchedule> StartSchedule(int /*index*/) { return nullptr; }
    virtual bool ClaimScheduleReward(int /*index*/, std::vector<ItemData>& /*rankItems*/,
                                     std::vector<ItemData>& /*statsItems*/) {
        return false;
    }
    virtual std::optional<ItemData> ClaimFreeTicket() { return std::nullopt; }  // today's; empty if already claimed
    virtual void IsTourAllCanGet(std::function<void(bool)>) {}                  // passes true if a prize can be claimed
    virtual void EndAllScheduleForTest() {}
    virtual void ClearAllScheduleForTest() {}
};

// How a cup ended for the player.
struct CupResult {
    int rank = 16;
    std::vector<ItemData> items;
    PlayerData teammate;
    std::vector<PlayerData> winners;  // both golfers of the winning pair
};

// A knock-out cup in pairs: the player's golfer and a celebrity against fifteen other pairs. Returns copies of golfers.
class ICelebrityTourManager {
public:
    virtual ~ICelebrityTourManager() = default;
    // Creates a cup if there is none to play. Otherwise shortens waits that a wrong clock has made too long.
    virtual void InitMatch(std::function<void()>) {}
    // Returns the id of the partner, who may be another celebrity than the one requested; 0 if the player can't choose
    // now.
    virtual int SelectTeammate(int /*teammateId*/) { return 0; }
    virtual bool ForceSelectTeammate(int /*teammateId*/) { return false; }
    // Plays the cup's next round. Returns null without a partner, when all rounds have been played, or when table data
    // is missing.
    virtual std::shared_ptr<MatchSchedule> Next() { return nullptr; }
    // Once the player's pair is eliminated, plays the rounds of the others that are due by now.
    virtual void PlayDueRounds() {}
    // Once the cup is over, grants the prize and creates the next cup. Until then, returns nothing.
    virtual std::optional<CupResult> Settle() { return std::nullopt; }
    virtual int ClaimShaftMasterReward() { return -1; }  // the gift's index in the list of gifts; -1: no gift yet
    virtual void ClearMatchCD() {}
    virtual std::shared_ptr<MatchSchedule> GetNowSchedule() { return nullptr; }
    virtual std::vector<PlayerData> GetPlayerDataList() { return {}; }
    virtual int GetCountdownType() { return 0; }  // countdown to: -1 the cup's start, -2 the next round; 0: none
    virtual double GetLeftTime() { return 0; }    // seconds until that wait is over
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
