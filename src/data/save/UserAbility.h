// One ability of a role. Experience is the truth; the rest follows from the table of ability levels.
#pragma once

#include <string>

#include "data/conf/ConfEnums.h"

struct ConfAbility;

struct UserAbility {
    ConfAbilityEnum Id{};
    int CurExp = 0;
    int Level = 0;
    int NowLevelExp = 0;   // past the level reached
    int NextLevelExp = 0;  // what the next level needs beyond the level reached; 0 at the top
    bool IsMaxLevel = false;

    UserAbility() = default;
    UserAbility(ConfAbilityEnum id, int curExp, bool checkLevel = true);
    // At the start of a level, which must stand in the table.
    static UserAbility Create(ConfAbilityEnum id, int level);

    void CheckLevel();
    int AddExp(int addExp);  // gives the levels gained
    float FillAmount() const;
    const ConfAbility* Cfg() const;
    std::string Name() const;
};
