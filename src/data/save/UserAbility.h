// One ability of a golfer. Level and the other numbers are computed from `CurExp` and the table of ability levels.
#pragma once

#include <string>

#include "data/conf/ConfEnumTypes.h"

struct ConfAbility;

struct UserAbility {
    ConfAbilityEnum Id{};
    int CurExp = 0;
    int Level = 0;
    int NowLevelExp = 0;   // experience gained since the current level was reached
    int NextLevelExp = 0;  // experience from the current level to the next; 0 at the highest level
    bool IsMaxLevel = false;

    UserAbility() = default;
    UserAbility(ConfAbilityEnum id, int curExp, bool checkLevel = true);
    // An ability that has just reached `level`. Throws MissingDataError if the table has no such level.
    static UserAbility Create(ConfAbilityEnum id, int level);

    void CheckLevel();
    int AddExp(int addExp);    // returns the number of levels gained
    float FillAmount() const;  // progress to the next level, 0 to 1
    const ConfAbility* Cfg() const;
    std::string Name() const;
};
