// The two competitions that run beside the career, on the player's own time: GameLogic::IndividualTour() and
// Celebrity(). Whatever is drawn for them takes no number from the career.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "data/save/CareerModel.h"
#include "facade/GameLogic.h"

namespace GameLogic {
// Short events on the server's clock. What writes the records waits for the career step that
// runs: then a callback comes later. Events are shared, since they are renewed while screens show them.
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
    virtual std::optional<ItemData> TakeFreeTicket() { return std::nullopt; }  // the day's; nothing when it was taken
    virtual void IsTourAllCanGet(std::function<void(bool)>) {}                 // whether some prize waits
    virtual void EndAllScheduleForTest() {}
    virtual void ClearAllScheduleForTest() {}
};

// How a cup ended for the user.
struct CupResult {
    int rank = 16;
    std::vector<ItemData> items;
    PlayerData teammate;
    std::vector<PlayerData> winners;  // the pair
};

// A knock-out cup in pairs: the user's golfer and a celebrity against fifteen other pairs. Entrants are copies.
class ICelebrityTourManager {
public:
    virtual ~ICelebrityTourManager() = default;
    virtual void InitMatch(std::function<void()>) {}              // opens the first cup, and mends what a clock did
    virtual int SelectTeammate(int /*teammateId*/) { return 0; }  // who it became; 0: not now
    virtual bool ForceSelectTeammate(int /*teammateId*/) { return false; }
    virtual std::shared_ptr<MatchSchedule> Next() { return nullptr; }   // plays a round
    virtual void CatchUp() {}                                           // plays what others have played meanwhile
    virtual std::optional<CupResult> Settle() { return std::nullopt; }  // the prize, once; the next cup is made with it
    virtual int ClaimShaftMasterReward() { return -1; }                 // the place in the list of gifts
    virtual void ClearMatchCD() {}
    virtual std::shared_ptr<MatchSchedule> GetNowSchedule() { return nullptr; }
    virtual std::vector<PlayerData> GetPlayerDataList() { return {}; }
    virtual int GetCountdownType() { return 0; }  // -1 until the cup opens, -2 until the next round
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
