// What a golfer can do, and learns: GameLogic::Ability(), Train() and TalentMgr().
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/OrderedMap.h"
#include "data/conf/ConfEnumTypes.h"
#include "engine/base/NamedEnum.h"
#include "facade/GameLogic.h"

class SkillTrainCompleteResult;
struct ConfPersonalTrian;
struct ConfSpecialTrain;
struct ConfTalent2;
struct ConfTalentGroup;
struct ConfTalentGroupLevelUp;
struct ConfTalentLevelUp;
struct PersonalTrainData;
struct SpecialTrainData;
struct UserAbility;

// The state of a special training; saved as a number.
NAMED_ENUM(UserSkillState, None = 0, TRAINING = 1, COMPLETE = 2);

// A value for each ability, in the order of the golfer's abilities.
using AbilityLevels = OrderedMap<ConfAbilityEnum, int>;

namespace GameLogic {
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
    // Reason 0: the term is over or could not be paid; 1: the golfer moved up a tier; 2: the player dismissed the
    // trainer, or the golfer retires, which is no news.
    virtual void StopPersonalTrain(PersonalTrainType, int /*reason*/) {}
    // Dismisses all trainers, refunds their remaining days, and completes a running special training immediately.
    virtual void Retire() {}
    virtual int GetPersonalTrainTotalWeekCost() { return 0; }
    virtual bool IsNeedTrainSpecialRedDot() { return false; }
};
}  // namespace GameLogic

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
