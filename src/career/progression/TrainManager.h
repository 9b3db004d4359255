// Training between tournaments: points spread over four training areas, hired trainers, and special trainings, which
// take some weeks. The code calls the areas talents, too; they have nothing to do with those of TalentManager.
#pragma once

#include "core/Singleton.h"
#include "data/conf/ConfEnumTypes.h"
#include "facade/Training.h"

namespace GameLogic {
class TrainManager : public Singleton<TrainManager>, public ITrainManager {
public:
    // The level that a special training requires of an ability.
    struct Requirement {
        int abilityId = 0, level = 0;  // level 0: no requirement
    };
    static Requirement UnmetRequirement(const ConfSpecialTrain& training);  // the first one, if there are several
    // The most energy that a special training can take; longer career steps take less.
    static int MaxEnergyCost(const ConfSpecialTrain& training);
    // Returns the text that says why the golfer cannot hire this trainer; empty when they can. They may also pay with
    // the refund for their current trainer. Doesn't check whether this one is already hired.
    static std::string HireRefusalReason(const ConfPersonalTrian& conf);

    void InitData(ConfPlayStyleEnum confPlayStyleEnum) override;
    void CheckTrain() override;
    bool AddTalentPoint(ConfTalentEnum talentEnum, int point) override;
    int GetDefaultAddPoint(ConfTalentEnum talentEnum) override;
    int GetUserAddPoint(ConfTalentEnum talentEnum) override;
    int GetTalentFreePoint() override;
    SpecialTrainData* GetSpecialTrainData(int id) override;
    SpecialTrainData* GetTrainingSpecialData() override;
    UserSkillState GetSpecialTrainState(int id) override;
    std::string LearnSpecialSkill(int id) override;
    int CheckSkillCanTrain(const ConfSpecialTrain* skill) override;
    std::string SpeedUpSpecialTrainCD() override;
    std::shared_ptr<SkillTrainCompleteResult> DoubleSpecialTrainExp(const ConfSpecialTrain* conf, UserAbility* ua,
                                                                    int oldLevel) override;
    bool IsPersonalLearning(int id) override;
    bool IsPersonalLearning(const ConfPersonalTrian* conf) override;
    std::string LearnPersonalSkill(const ConfPersonalTrian* conf) override;
    PersonalTrainData* GetPersonalTrainData(PersonalTrainType type) override;
    void StopPersonalTrain(PersonalTrainType type, int reason) override;
    void Retire() override;
    int GetPersonalTrainTotalWeekCost() override;
    bool IsNeedTrainSpecialRedDot() override;

    void CheckTalentTrain(int days);
    void RenewPersonalTrain(PersonalTrainType type);
    void CheckSpecilTrainComplete();
    int GetPersonalTrainRate(PersonalTrainType type);  // percent; 0 without a trainer at work
    int GetDailyTotalEnergyOutput(int days);           // the energy that the golfer recovers in this number of days
    bool IsCanTrainSpecial();
};
}  // namespace GameLogic
