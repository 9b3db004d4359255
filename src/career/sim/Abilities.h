// A golfer's twelve abilities, and how the course and its wind change them.
#pragma once

#include "data/conf/ConfEnumTypes.h"
#include "data/save/CareerModel.h"

struct ConfAbility;
struct ConfCourse;

// In ConfAbilityEnum's order. Computed on the first call and cached in `player`; each round creates new PlayerData.
const std::array<int, 12>& Abilities(PlayerData& player);
void SyncPlayerAbility(PlayerData& player);  // recomputes the abilities of the player's golfer
int AvgAbility(PlayerData& player);
// What form adds to the abilities of the player's golfer; negative when it is bad.
int GolferFormBonusPercent(int status);

// A golfer's abilities, summed up for each kind of shot.
struct ShotAbilities {
    int TEEAbility = 0;
    int LongAbility = 0;
    int MiddleAbility = 0;
    int SaveAbility = 0;
    int GreenAbility = 0;
};

// The course and the weather of one round, and their effect on a golfer's abilities.
class Conditions {
public:
    explicit Conditions(const BattleData& round);

    int GetAbility(PlayerData& player, ConfAbilityEnum abilityId) const;
    int GetAbilityForPar(PlayerData& player, ConfAbilityEnum abilityId) const;  // weighted by its BattleRate
    ShotAbilities GetShotAbilities(PlayerData& player) const;
    int GetParAbility(const ShotAbilities& shots, int par) const;

private:
    const ConfCourse& course_;
    float wind_;
    double windStrength_ = 0;
    double ballFactor_ = 1;  // share of the wind that affects the ball of the player's golfer
    std::array<const ConfAbility*, 12> rows_{};
};
