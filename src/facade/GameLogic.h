// The entry to the offline career: a getter and an interface for each manager. Managers keep almost no state of their
// own; the career is in the save records.
//     GameLogic::Item().AddMoney(500, true);
//
// A getter that is called before its manager was installed logs an error and aborts the program. Tests that leave
// managers out install the bare interfaces, whose functions do nothing and return 0, false, null or empty.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/OrderedMap.h"
#include "core/OrderedSet.h"
#include "data/conf/ConfEnumTypes.h"
#include "engine/base/NamedEnum.h"
#include "facade/Items.h"

class UIGuideBase;
class Date;
struct DateTime;
class BattleResult;
class SkillTrainCompleteResult;
struct BattleData;
struct BattlePassData;
struct CareerData;
struct ConfAchv;
struct ConfAchvPointReward;
struct ConfBattlePassReward;
struct ConfGolfBall;
struct ConfPersonalTrian;
struct ConfSpecialTrain;
struct ConfTalent2;
struct ConfTalentGroup;
struct ConfTalentGroupLevelUp;
struct ConfTalentLevelUp;
struct ConfXmasRewardPool;
struct DailyShopData;
struct GameData;
struct MatchBase;
struct MatchSchedule;
struct MessageBase;
struct PersonalTrainData;
struct PlayerData;
struct RoleData;
struct RoleMiniData;
struct SpecialTrainData;
struct UserAbility;

enum class MatchDataId : int;
enum class MessageType : int;

// How a career step ended. CD_COMMON, CD_DIAMOND: no day was played, because the wait at this age is not over; with
// CD_DIAMOND, diamonds can end it. END: the golfer has retired. FAILED: nothing was written, and account and golfer
// must be read again from their files. NOT_SAVED: the days were played but could not be written. The next save that
// works writes them, too.
NAMED_ENUM(GameState, None = -1, COMMON = 0, CD_DIAMOND = 1, CD_COMMON = 2, END = 3, FAILED = 4, NOT_SAVED = 5);
// What actions on the seasonal tree return.
NAMED_ENUM(XmasError, Success = 0, LackGoods = 1, TodayReachLimit = 2, NoConf = 3, NotOpen = 4, TaskNotFinished = 5,
           TaskAlreadyClaimed = 6);

// The state of a special training; saved as a number.
NAMED_ENUM(UserSkillState, None = 0, TRAINING = 1, COMPLETE = 2);

// A value for each ability, in the order of the golfer's abilities.
using AbilityLevels = OrderedMap<ConfAbilityEnum, int>;
// Counters of a round or a season, in the order in which they were added.
using MatchCounters = OrderedMap<MatchDataId, int>;

class ITalentManager {
public:
    virtual ~ITalentManager() = default;
    virtual bool IsTalentSystemOpen() { return false; }
    virtual bool IsUnlocked(int /*talentId*/) { return false; }
    virtual bool UnlockTalent(int /*talentId*/) { return false; }
    virtual bool AvailableToUnlock(int /*talentId*/) { return false; }
    // Returns true if the talent can't be unlocked. A tip then tells the player why, unless the talent doesn't exist.
    virtual bool IsCanNotUnLockAndTip(int /*talentId*/) { return false; }
    virtual bool UpgradeTalent(int /*talentId*/) { return false; }
    virtual bool AvailableToUpgrade(int /*talentId*/) { return false; }
    virtual bool IsMaxLevel(int /*talentId*/) { return false; }
    virtual bool IsNotOneLevel(const ConfTalent2* /*confTalent*/) { return false; }
    virtual void ApplyTalentEffect(int /*talentId*/, int /*level*/) {}
    virtual void DestroyInstance() {}       // resets the sums of all talent effects
    virtual void LoadAllTalentEffects() {}  // calculates these sums again for the current golfer
    virtual float GetEnergyReduceRatio() { return 0; }
    virtual float GetBattlePassPtAddRatio() { return 0; }
    virtual int GetBattleAddPoint() { return 0; }  // the talent points that one round brings
    virtual int GetTalentGroupUnlockedStar(const ConfTalentGroup* /*group*/) { return 0; }
    virtual const ConfTalentGroup* GetTalentGroupByIndex(int /*groupIndex*/) { return nullptr; }
    virtual int GetTotalAbilityAddon() { return 0; }
    virtual int GetAbilityAddon(ConfAbilityEnum) { return 0; }
    virtual const ConfTalentGroup* GetConfTalentGroupByCode(ConfTalentGroupEnum) { return nullptr; }
    virtual std::vector<const ConfTalent2*> GetAllConfTalent() { return {}; }
    virtual const ConfTalentGroupLevelUp* GetConfTalentGroupLevelUpByTalentCode(int /*groupId*/, int /*star*/) {
        return nullptr;
    }
    virtual const ConfTalentLevelUp* GetConfTalentLevelUpByTalentCode(int /*talentId*/, int /*level*/) {
        return nullptr;
    }
};

namespace GameLogic {
// ── days, rounds and seasons ──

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

struct AllottedExp {
    int levelsGained = 0;                     // levels that the ability gained
    int freeExpBefore = 0, freeExpAfter = 0;  // experience still to allot, before and after this share
};

class IRoleManager {
public:
    virtual ~IRoleManager() = default;
    virtual void CreateRole(const std::string& /*name*/, const std::string& /*icon*/, ConfPlayStyleEnum,
                            ConfCountryEnum, int /*clubId*/) {}
    virtual void DeleteRole(int /*roleId*/) {}
    virtual bool LoginRole(int /*roleId*/) { return false; }  // returns false when the golfer's files cannot be read
    // Allots the next share of the free experience to the ability.
    virtual AllottedExp NextExp(ConfAbilityEnum) { return {}; }
    // Adds energy, or takes some if `addhp` is below 0. Talents may reduce what is taken.
    virtual void ModifyHp(int /*addhp*/) {}
    virtual int AddFreeExp(int /*exp*/) { return 0; }  // returns all experience that can now be allotted
    virtual void AddGameDay(int /*days*/) {}
    // Sets the golfer's form. With `diamond`, the recovery also counts for an achievement.
    virtual void Recover2Status(int /*status*/, bool /*diamond*/) {}
    virtual int GetEnergy() { return 0; }
    virtual void AddAds() {}              // counts a video, watched or skipped, for the achievements
    virtual int EnergyCD() { return 0; }  // seconds until the energy is full
    virtual bool IsEnergyFull() { return false; }
    virtual void SyncRolePoint(int /*point*/) {}  // sets the season's points in the golfer's summary
    virtual void SelectTriggerGiftItem(int /*shopId*/, const OrderedSet<int>& /*itemIndexs*/) {}
    virtual std::vector<ItemData> BuyTriggerGift(int /*shopId*/) { return {}; }
    virtual OrderedSet<int> GetTriggerGiftIndexSet(int /*shopId*/) { return {}; }

    virtual void ModifyStatus(int /*add*/) {}
};

class IMessageManager {
public:
    virtual ~IMessageManager() = default;
    // Returns a random line about the golf world, or null when there is none.
    virtual MessageBase* GetWorldMessage() { return nullptr; }
    // Returns the feed's messages that have not expired, the newest first.
    virtual std::vector<MessageBase*> GetMessageList(bool /*setRead*/) { return {}; }
    // Applies the player's answer to a life event. Returns the text that tells its effect; "" for an unknown answer.
    virtual std::string AnswerMessage(int /*evtId*/, int /*chooseId*/) { return {}; }
    // Like GetMessageList, without life events, messages without a text, and outdated warnings about energy and form.
    virtual std::vector<MessageBase*> GetMainMessageList() { return {}; }
    virtual void ClearWorldMessage() {}
    virtual void CollectWorldMessage(ConfMainMsgEnum, const std::vector<std::string>& /*args*/) {}
    // Marks all messages of this type as handled. With `expiredToday`, they leave the feed after the current day.
    virtual void SetHandleMessageByType(MessageType, bool /*expiredToday*/) {}

    // With `distinct`, refuses the message when the feed already has one of the same type.
    virtual bool AddMessage(const MessageBase&, bool /*distinct*/) { return false; }
};

// The steps below 9999 are the tutorial for new players; the others are notices that are shown once.
NAMED_ENUM(GuideType, None = 0, WelcomeWindow = 2001, GuideNextButton = 2002, FirstInCGLWelcome = 20011,
           FirstInTierAWelcome = 20021, FirstInTierBWelcome = 20031, FirstInTierSWelcome = 20041);

class IGuideManager {
public:
    virtual ~IGuideManager() = default;
    virtual bool CheckTrigStarterGuide(GuideType) { return false; }
    virtual void FinishStarterGuide(GuideType) {}
    virtual void RegGuideUI(UIGuideBase*) {}
    virtual void ForceTrigGuide(GuideType) {}
    virtual bool IsTrigGuideFinished(GuideType) { return false; }
    virtual void FinishTrigGuide(GuideType) {}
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

class ICareerManager {
public:
    virtual ~ICareerManager() = default;
    // These change the golfer's record of this year in a competition: the first two add to its counters.
    virtual void SyncMatchData(ConfMatchEnum, const MatchCounters& /*oneMatch*/) {}
    virtual void AddMatchData(ConfMatchEnum, MatchDataId, int /*value*/) {}
    virtual void SyncMatchRank(ConfMatchEnum, int /*rank*/) {}
};

class ICelebrityTourManager;   // defined in facade/SideCompetitions.h
class IIndividualTourManager;  // defined in facade/SideCompetitions.h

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

class IHonorManager {
public:
    virtual ~IHonorManager() = default;
    virtual void LogHonor(ConfHonorEnum, bool /*addEvent*/) {}
    virtual int GetHonorCount(int /*honorId*/) { return 0; }
    virtual bool HasHonor(int /*honorId*/) { return false; }
};

class ISeasonManager {
public:
    virtual ~ISeasonManager() = default;
    virtual std::shared_ptr<MatchBase> SimulateRegularSeason(ConfMatchEnum, const AbilityLevels&) { return nullptr; }
};

class ITargetManager {
public:
    virtual ~ITargetManager() = default;
    virtual void CheckTarget(MatchSchedule*, PlayerData*) {}
    virtual void CheckTarget(TargetType, int /*value*/, bool /*isRank*/) {}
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

// ── what a golfer earns, learns and owns ──

class IAbilityManager {
public:
    virtual ~IAbilityManager() = default;
    virtual UserAbility* GetAbility(ConfAbilityEnum) { return nullptr; }
    virtual UserAbility* GetAbility(int /*id*/) { return nullptr; }
    virtual AbilityLevels GetBattleAbilityLevelDic() { return {}; }  // with all bonuses; rounds also apply form and age

    virtual void InitData(int /*rebirthCount*/) {}
    virtual int AddAbilityExp(ConfAbilityEnum, int /*exp*/, bool /*save*/) { return 0; }  // returns the levels gained
    virtual void SetAbilityLevel(ConfAbilityEnum, int /*level*/) {}
};

class IAchievementManager {
public:
    virtual ~IAchievementManager() = default;
    virtual void ClearAllAchv() {}
    // Adds a positive value to the trigger's counter. A negative value stands for a record, for example -250 for a
    // drive of 250 yards: the counter keeps the largest record with saveMax, otherwise the smallest.
    virtual void DoAchvUpdate(ConfAchvTriggerEnum, int /*value*/, bool /*saveMax*/) {}
    virtual int GetAchvSaveValue(int /*confAchvId*/) { return 0; }
    virtual int GetAchvSaveValue(const ConfAchv*) { return 0; }
    virtual int GetAchvSaveValue(ConfAchvTriggerEnum) { return 0; }
    virtual bool IsAchvFinish(int /*confAchvId*/) { return false; }
    virtual bool IsAchvFinish(const ConfAchv*) { return false; }
    virtual int GetAchvGroupFinishCount(int /*groupId*/) { return 0; }
    virtual bool IsAchvPointGet(int /*confAchvId*/) { return false; }
    virtual bool IsAchvPointGet(const ConfAchv*) { return false; }
    virtual bool ClaimAchvPoint(int /*confAchvId*/) { return false; }
    virtual bool ClaimAchvPoint(const ConfAchv*) { return false; }
    virtual int GetAchvPointsSum() { return 0; }
    virtual int IsPointRewardGet(int /*confAchvPointRewardId*/) { return 0; }  // 1 or more: the reward was claimed
    virtual bool ReceivePointReward(int /*confAchvPointRewardId*/) { return false; }
    virtual bool ReceivePointReward(const ConfAchvPointReward*) { return false; }
    virtual bool ReceivePointReward(int /*confId*/, int /*needPoint*/, const ItemData& /*reward*/) { return false; }
    virtual bool IsAchvPointCanGet(const ConfAchv*) { return false; }
    virtual bool IsAchvPointGroupCanGet(int /*groupId*/) { return false; }
    virtual bool IsAchvPointAllCanGet() { return false; }
    virtual bool IsAchvRewardCanGet(const ConfAchvPointReward*) { return false; }
    virtual bool IsAchvRewardAllCanGet() { return false; }
};

class IBallManager {
public:
    virtual ~IBallManager() = default;
    virtual void AddBall(ConfGolfBallEnum, int /*count*/) {}
    virtual void ChangeBall(ConfGolfBallEnum) {}
    virtual ConfGolfBallEnum GetUsingBallId() { return {}; }
    virtual int GetBallCount(ConfGolfBallEnum) { return 0; }
    virtual int GetBallNowDurability(ConfGolfBallEnum) { return 0; }
    virtual const ConfGolfBall* GetBallConfig(ConfGolfBallEnum) { return nullptr; }
    virtual bool IsBallUnlock() { return false; }
};

class IBattlePassManager {
public:
    virtual ~IBattlePassManager() = default;
    virtual void AddPoint(int /*point*/, bool /*save*/) {}
    virtual void GetBattlePass(std::function<void(BattlePassData&)> /*successCallback*/) {}
    // Returns the reward that a level would bring now, reached or not. Empty for a reward that has to wait, such as
    // energy for a golfer whose energy is full.
    virtual std::vector<ItemData> GetObtainableReward(const ConfBattlePassReward& /*row*/, bool /*isPremium*/) {
        return {};
    }
    // Position 1 is the free reward, 2 the premium one. Returns nothing when the claim is refused.
    virtual std::optional<std::vector<ItemData>> ClaimBattlePassReward(int /*level*/, int /*position*/) { return {}; }
    virtual void UnlockBattlePassPremium() {}
    virtual const ConfBattlePassReward* GetNowLevelConfig() { return nullptr; }
    virtual const ConfBattlePassReward* GetNextLevelConfig() { return nullptr; }
    virtual void IsBattlePassAllCanGet(std::function<void(bool)> /*hasCanGetCallback*/, bool /*passAd*/,
                                       const BattlePassData* /*battlePassDataOld*/) {}
    virtual std::vector<const ConfBattlePassReward*> GetBattlePassRewardList() { return {}; }
    virtual const ConfBattlePassReward* GetBattlePassRewardConfig(int /*level*/) { return nullptr; }
    virtual bool UpgradeBattlePass() { return false; }
    virtual std::vector<ItemData> ClaimAllBattlePassReward() { return {}; }
    virtual int GetUpgradeDiamondNeed() { return 0; }
    virtual int GetUpgradePointNeed() { return 0; }
    virtual void SetNowBattlePassExpire() {}
};

class IGameManager {
public:
    virtual ~IGameManager() = default;
    virtual void CheckVersionUpdate() {}
    virtual void UnlockByVideo() {}
    virtual std::string GetUuid() { return {}; }
    virtual bool HasOpenedReviewRate() { return false; }
    virtual void SaveOpenedReviewRate(int /*addon*/) {}
    virtual void AddShopLimit(int /*shopId*/, int /*count*/, bool /*save*/) {}
    virtual bool CheckShopLimit(int /*shopId*/, int /*limit*/, int /*count*/) { return false; }  // true: over the limit
    virtual const DailyShopData* GetDailyShopData() { return nullptr; }
    virtual std::optional<std::vector<ItemData>> OpenFreeBallBox() { return {}; }
    virtual bool IsHaveFreeBallBox() { return false; }
    virtual bool IsAdFree() { return false; }
    virtual void SetAdFree() {}
    virtual void SetAdNotFree() {}
    virtual void SaveGrowthGiftPackBuyTime() {}
    virtual bool IsGrowthGiftPackAvailable() { return false; }

    virtual int GenerateId() { return 0; }
    virtual void AddPlayerId(int /*roleId*/) {}
    virtual void UpdateLastPlayId(int /*roleId*/) {}
    virtual void DeletePlayId(int /*roleId*/) {}
};

class IGolfShaftManager {
public:
    virtual ~IGolfShaftManager() = default;
    virtual bool DeleteGolfShaft(int /*dbId*/, bool /*save*/) { return false; }
    virtual bool UpgradeGolfShaft(int /*dbId*/, bool /*save*/) { return false; }
    virtual bool CheckGolfShaftChip(int /*dbId*/) { return false; }
    virtual bool ChangeGolfShaft(int /*wantEquipDbid*/, int /*oldEquipDbid*/, bool /*save*/) { return false; }
    virtual bool IsGolfShaftChipCanUpgradeAll() { return false; }
};

class IItemManager {
public:
    virtual ~IItemManager() = default;
    virtual void AddResource(ConfResourceEnum, std::int64_t /*count*/, ItemChangeReason, bool /*save*/) {}
    virtual bool CheckResourceEnough(ConfResourceEnum, int /*count*/) { return false; }
    virtual bool CheckResourceEnough(const ItemData&) { return false; }
    virtual void AddMoney(std::int64_t /*count*/, bool /*save*/) {}
    virtual bool CheckMoneyEnough(std::int64_t /*count*/) { return false; }
    // Amounts that are passed as text are encoded as in the tables. A damaged one throws before anything changes.
    virtual void AddDiamond(const std::string& /*decode*/, ItemChangeReason, bool /*save*/) {}
    virtual void ReduceDiamond(const std::string& /*decode*/, ItemChangeReason, bool /*save*/) {}
    virtual bool CheckDiamondEnough(int /*count*/) { return false; }
    virtual bool CheckDiamondEnough(const std::string& /*decode*/) { return false; }
    virtual void AddEnergy(int /*count*/, bool /*save*/) {}
    virtual void AddStatus(int /*count*/, bool /*save*/) {}
    virtual void AddBattlePassPoint(int /*point*/, bool /*save*/) {}
    virtual bool CheckEnergyEnough(int /*count*/) { return false; }
    virtual void AddGood(int /*goodId*/, int /*count*/, bool /*save*/) {}
    virtual bool CheckGoodEnough(int /*goodId*/, int /*count*/) { return false; }
    virtual void AddGolfShaftChip(int /*shaftChipId*/, int /*count*/, bool /*save*/) {}
    virtual bool CheckGolfShaftChipEnough(int /*shaftChipId*/, int /*count*/) { return false; }
    virtual bool AddOneItem(const ItemData&, ItemChangeReason, bool /*isReduce*/, bool /*save*/) { return false; }
    virtual void AddItem(const std::vector<ItemData>&, ItemChangeReason, bool /*save*/) {}
    virtual bool ExchangeItem(const ItemData& /*cost*/, const ItemData& /*reward*/, ItemChangeReason) { return false; }
    virtual bool ExchangeItem(const std::vector<ItemData>& /*costs*/, const std::vector<ItemData>& /*rewards*/,
                              ItemChangeReason) {
        return false;
    }
    virtual bool CostItem(const ItemData&, ItemChangeReason) { return false; }
    virtual bool CostItem(const std::vector<ItemData>&, ItemChangeReason) { return false; }
    virtual std::string BuyShopBox(std::vector<ItemData>& /*itemDatas*/, bool /*isTen*/, bool /*byAds*/,
                                   int /*shopBoxId*/) {
        return {};
    }
    virtual std::string GetRecoverDiamond(bool /*isEnergy*/) { return {}; }  // a price encoded by DecodeUtil
    virtual std::vector<ItemData> AddReward(const std::string& /*rewardStr*/, ItemChangeReason, bool /*save*/) {
        return {};
    }
    virtual void EndAndRefundExpBuff() {}  // ends the running boost and refunds its remaining rounds
    // Returns the price in diamonds of replacing the running boost with the next stronger one, whose ConfExchange id
    // `exchangeId` receives. `resCode` receives 0; 1: there is no stronger one; -1: no offer matches the running boost.
    virtual int GetUpgardeLuckyBallDiamond(int& /*resCode*/, int& /*exchangeId*/) { return 0; }
    virtual std::string GetLackOfStr(const ItemData&) { return {}; }
    // The same as GetUpgardeLuckyBallDiamond.
    virtual int GetUpgardeCheering_Diamond(int& /*resCode*/, int& /*buyShopId*/) { return 0; }
    virtual int GetGoodCount(int /*goodId*/) { return 0; }
    virtual int GetGoodCount(ConfGoodsEnum) { return 0; }
    virtual std::int64_t GetResourceCount(ConfResourceEnum) { return 0; }
    virtual int GetShaftChipCount(int /*shaftChipId*/) { return 0; }

    virtual bool AddFans(int /*count*/, bool /*save*/) { return false; }
};

class IMatchCdManager {
public:
    virtual ~IMatchCdManager() = default;
    virtual std::string GetMatchCdDiamondCost() { return {}; }      // returns a price encoded by DecodeUtil
    virtual std::string ClearMatchCd(bool /*isAd*/) { return {}; }  // returns "" on success, otherwise the text to show
};

class ITrainManager {
public:
    virtual ~ITrainManager() = default;
    virtual void InitData(ConfPlayStyleEnum) {}
    virtual void CheckTrain() {}  // updates energy and training for the days of a career step, once they are over
    virtual bool AddTalentPoint(ConfTalentEnum, int /*point*/) { return false; }
    virtual int GetDefaultAddPoint(ConfTalentEnum) { return 0; }  // the points that the play style gives
    virtual int GetUserAddPoint(ConfTalentEnum) { return 0; }     // the points that the player has placed
    virtual int GetTalentFreePoint() { return 0; }
    virtual SpecialTrainData* GetSpecialTrainData(int /*id*/) { return nullptr; }
    virtual SpecialTrainData* GetTrainingSpecialData() { return nullptr; }
    virtual UserSkillState GetSpecialTrainState(int /*id*/) { return {}; }
    // Functions of this class that return a text return "" on success, otherwise the error text to show.
    virtual std::string LearnSpecialSkill(int /*id*/) { return {}; }
    // Returns 0 if the golfer could start this training once no other is running.
    virtual int CheckSkillCanTrain(const ConfSpecialTrain*) { return 0; }
    virtual std::string SpeedUpSpecialTrainCD() { return {}; }
    virtual std::shared_ptr<SkillTrainCompleteResult> DoubleSpecialTrainExp(const ConfSpecialTrain*, UserAbility*,
                                                                            int /*oldLevel*/) {
        return nullptr;
    }
    virtual bool IsPersonalLearning(int /*id*/) { return false; }
    virtual bool IsPersonalLearning(const ConfPersonalTrian*) { return false; }
    virtual std::string LearnPersonalSkill(const ConfPersonalTrian*) { return {}; }
    virtual PersonalTrainData* GetPersonalTrainData(PersonalTrainType) { return nullptr; }
    // Reason 0: the term is over, could not be paid, or the golfer retires; 1: the golfer moved up a tier; 2: the
    // player dismissed the trainer.
    virtual void StopPersonalTrain(PersonalTrainType, int /*reason*/) {}
    // Dismisses all trainers, refunds their remaining days, and completes a running special training immediately.
    virtual void Retire() {}
    virtual int GetPersonalTrainTotalWeekCost() { return 0; }
    virtual bool IsNeedTrainSpecialRedDot() { return false; }
};

class IXmasManager {
public:
    virtual ~IXmasManager() = default;
    virtual void TryResetXmas(const DateTime&) {}
    virtual XmasError LightTree(std::vector<ItemData>& /*rewardList*/) { return XmasError::NotOpen; }
    virtual int GetLightTreeCount() { return 0; }
    virtual bool IsTreeLight(const ConfXmasRewardPool*) { return false; }
    virtual bool AvaiableLightTree() { return false; }
    virtual bool AvaialbeClaimTask(int /*tid*/) { return false; }
    virtual void FinishTask(ConfXmasTaskEnum) {}
    virtual XmasError ClaimTask(ConfXmasTaskEnum, std::vector<ItemData>& /*outRewardList*/) {
        return XmasError::NotOpen;
    }
    virtual XmasError ExchangeItemBySock(int /*confId*/, std::optional<ItemData>& /*exchangedItem*/) {
        return XmasError::NotOpen;
    }
    virtual void AddMatchCount() {}
    virtual void CheckDate(const Date&) {}  // on 24 December of the career, finishes the task for that date
    virtual bool IsTaskFinished(int /*tid*/) { return false; }
    virtual bool IsTaskClaimed(int /*tid*/) { return false; }
};

// ── the getters ──

// Each getter with its interface. The first call, from any thread, creates the manager, which then lives as long as the
// program. It always serves the golfer whose records are loaded.
#define CAREER_MANAGERS(ROW)                    \
    ROW(Ability, IAbilityManager)               \
    ROW(Achv, IAchievementManager)              \
    ROW(Ball, IBallManager)                     \
    ROW(Battle, IBattleManager)                 \
    ROW(BattlePass, IBattlePassManager)         \
    ROW(Career, ICareerManager)                 \
    ROW(Celebrity, ICelebrityTourManager)       \
    ROW(Draft, IDraftManager)                   \
    ROW(Game, IGameManager)                     \
    ROW(GolfShaft, IGolfShaftManager)           \
    ROW(GrandSlam, IGrandSlamManager)           \
    ROW(Guide, IGuideManager)                   \
    ROW(HofMgr, IHofManager)                    \
    ROW(Honor, IHonorManager)                   \
    ROW(IndividualTour, IIndividualTourManager) \
    ROW(Item, IItemManager)                     \
    ROW(MatchCd, IMatchCdManager)               \
    ROW(Message, IMessageManager)               \
    ROW(Role, IRoleManager)                     \
    ROW(Round, IRoundManager)                   \
    ROW(Season, ISeasonManager)                 \
    ROW(Target, ITargetManager)                 \
    ROW(Train, ITrainManager)                   \
    ROW(WorldPoint, IWorldPointManager)         \
    ROW(XmasMgr, IXmasManager)                  \
    ROW(TalentMgr, ITalentManager)

#define CAREER_GETTER(Name, Interface) Interface& Name();
CAREER_MANAGERS(CAREER_GETTER)
#undef CAREER_GETTER

// Where the getters find the managers. RegisterProgressionManagers(), RegisterSimulationManagers() and
// RegisterGuideManager() fill in their own before the first getter is called:
//     managers.Item = [] { return static_cast<IItemManager*>(&ItemManager::Instance()); };
struct Managers {
#define CAREER_SOURCE(Name, Interface) std::function<Interface*()> Name;
    CAREER_MANAGERS(CAREER_SOURCE)
#undef CAREER_SOURCE
};
Managers& TheManagers();
}  // namespace GameLogic
