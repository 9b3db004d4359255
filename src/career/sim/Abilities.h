// What a golfer can do: the twelve abilities as they stand, and what is left of them on a course and in its wind.
#pragma once

#include "data/save/CareerModel.h"

struct ConfAbility;
struct ConfCourse;

// In the order of ConfAbilityEnum. Built at the first read and kept: an entrant lives for one round.
const std::array<int, 12>& Abilities(PlayerData& player);
void SyncPlayerAbility(PlayerData& player);  // builds the user's anew
int AvgAbility(PlayerData& player);

// The abilities that a kind of shot leans on.
struct ShotAbilities {
    int TEEAbility = 0;
    int LongAbility = 0;
    int MiddleAbility = 0;
    int SaveAbility = 0;
    int GreenAbility = 0;
};

// Course and weather of one round, and what they do to a golfer.
class Conditions {
public:
    explicit Conditions(const BattleData& round);

    int GetAbility(PlayerData& player, ConfAbilityEnum abilityId) const;
    int GetAbilityForPar(PlayerData& player, ConfAbilityEnum abilityId) const;
    ShotAbilities GetShotAbilities(PlayerData& player) const;
    int GetParAbility(const ShotAbilities& shots, int par) const;

private:
    const ConfCourse& course_;
    float wind_;
    double windStrength_ = 0;
    double ballFactor_ = 1;  // what the user's ball leaves of the wind
    std::array<const ConfAbility*, 12> rows_{};
};
