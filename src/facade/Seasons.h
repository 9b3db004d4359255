// How a career goes on: GameLogic::Round() plays its days, and MatchCd() ends the wait at a new age. The other managers
// serve rounds, seasons and rankings.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/OrderedMap.h"
#include "data/conf/ConfEnumTypes.h"
#include "engine/base/NamedEnum.h"
#include "facade/GameLogic.h"

class BattleResult;
struct BattleData;
struct MatchBase;
struct MatchSchedule;
struct PlayerData;

enum class MatchDataId : int;

// How a career step ended. COMMON: days were played. CD_COMMON, CD_DIAMOND: none were, because the cooldown
// (ConfMatchCD) is not over; with CD_DIAMOND, diamonds can end it. END: the golfer has retired. FAILED: nothing was
// written, and account and golfer must be read again from their files. NOT_SAVED: the days were played but could not be
// written. The next save that works writes them, too.
NAMED_ENUM(GameState, None = -1, COMMON = 0, CD_DIAMOND = 1, CD_COMMON = 2, END = 3, FAILED = 4, NOT_SAVED = 5);

// Counters of a round or a season, in the order in which they were added.
using MatchCounters = OrderedMap<MatchDataId, int>;

namespace GameLogic {
class IRoundManager {
public:
    virtual ~IRoundManager() = default;
    // Plays one career step, unless the golfer has retired or must wait. NextResult then tells how it ended.
    virtual void Next(bool /*save*/) {}
    // Plays this many days, even if the golfer must wait, and doesn't stop at events. For developers.
    virtual void NextDays(int /*days*/, bool /*save*/) {}
    virtual GameState NextResult() { return GameState::COMMON; }
    virtual void ResetNextResult() {}
    // The prize money since ResetNextResult. What a step has added is paid out at its end.
    virtual int GetBattleErning() { return 0; }
    virtual void AddBattleErning(int /*value*/) {}
    // Returns COMMON when the golfer need not wait. The first call at a new age starts the wait.
    virtual GameState CheckSeasonCD() { return GameState::COMMON; }
};

class IMatchCdManager {
public:
    virtual ~IMatchCdManager() = default;
    virtual std::string GetMatchCdDiamondCost() { return {}; }      // returns a price encoded by DecodeUtil
    virtual std::string ClearMatchCd(bool /*isAd*/) { return {}; }  // returns "" on success, otherwise the text to show
};

class IBattleManager {
public:
    virtual ~IBattleManager() = default;
    virtual std::shared_ptr<BattleResult> DoBattle(MatchBase*, const std::shared_ptr<MatchSchedule>&) {
        return nullptr;
    }
    virtual std::shared_ptr<BattleData> TestBattle() { return nullptr; }
    virtual void TestMatch() {}
    virtual std::shared_ptr<MatchSchedule> GetNextSchedule() { return nullptr; }
    // Picks card `choose` (1 to 3) of an offer in the celebrity cup. `index`: which of the golfer's offers in the last
    // round, from 0.
    virtual bool SelectRoguelike(MatchSchedule*, int /*index*/, int /*choose*/) { return false; }
};

class ISeasonManager {
public:
    virtual ~ISeasonManager() = default;
    virtual std::shared_ptr<MatchBase> SimulateRegularSeason(ConfMatchEnum,
                                                             const OrderedMap<ConfAbilityEnum, int>& /*abilities*/) {
        return nullptr;
    }
};

class ICareerManager {
public:
    virtual ~ICareerManager() = default;
    // These change the golfer's record of this year in a competition: the first two add to its counters.
    virtual void SyncMatchData(ConfMatchEnum, const MatchCounters& /*oneMatch*/) {}
    virtual void AddMatchData(ConfMatchEnum, MatchDataId, int /*value*/) {}
    virtual void SyncMatchRank(ConfMatchEnum, int /*rank*/) {}
};

class IDraftManager {
public:
    virtual ~IDraftManager() = default;
    virtual bool ConfirmDraftSignUp() { return false; }
    virtual void PlayerMatchUp(ConfMatchEnum) {}  // moves the player's golfer up to this tier
};

class IGrandSlamManager {
public:
    virtual ~IGrandSlamManager() = default;
    virtual void AddInviteEvent(int /*eventContentId*/) {}  // only writes to the log
};

class IHofManager {
public:
    virtual ~IHofManager() = default;
};

class IWorldPointManager {
public:
    virtual ~IWorldPointManager() = default;
    virtual double GetPlayerAvgPoint(int /*playerId*/) { return 0; }
    // Returns the first 50 golfers. The arguments receive the points and the rank of the player's golfer; 0: no rank.
    virtual std::vector<std::shared_ptr<PlayerData>> GetWorldPointRanks(int& /*myPoint*/, int& /*myRank*/) {
        return {};
    }
    virtual void AddWorldPoint(const std::vector<PlayerData*>& /*players*/) {}
};
}  // namespace GameLogic
