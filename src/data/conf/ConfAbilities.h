// Tables of a golfer's abilities, training and talents.
#pragma once

#include "core/Columns.h"
#include "data/conf/ConfEnumTypes.h"

struct ConfAbility : ConfigBase {
    TABLE_ROW(ConfAbility);
    COLUMN(ConfAbilityEnum, Id);
    COLUMN(std::string, Code);
    // For each core ability, the percentage of this ability's level that is added to it.
    COLUMN(std::string, HexAttrs, .references = "conf_core_ability", .format = CellFormat::Pairs);
    COLUMN(float, BattleRate);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(TextKey, Desc, .maxLetters = 180);
    COLUMN(float, WindRate);
    TABLE_KEY(Id);
};

// A level is reached with more than `TotalExp` points of experience, not with exactly as many.
struct ConfAbilityLevel : ConfigBase {
    TABLE_ROW(ConfAbilityLevel);
    COLUMN(int, Id);
    COLUMN(int, Level);
    COLUMN(int, TotalExp);
    COLUMN(int, UpgradeExp);
    COLUMN(int, DiamondLevel);
    COLUMN(int, PayLevel);
    TABLE_KEY(Id);
};

struct ConfCoreAbility : ConfigBase {
    TABLE_ROW(ConfCoreAbility);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Name, .maxLetters = 8);
    TABLE_KEY(Id);
};

// What a new golfer starts with: the levels of the abilities, and a bonus on the experience from rounds (`ExpBuff`, in
// percent). `Id` is 100 + the number of golfers who have retired before. Later golfers get the last row.
struct ConfBaseProp : ConfigBase {
    TABLE_ROW(ConfBaseProp);
    COLUMN(int, Id);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(ListInt, AbilityLv);
    COLUMN(int, ExpBuff);
    TABLE_KEY(Id);
};

struct ConfSpecialTrain : ConfigBase {
    TABLE_ROW(ConfSpecialTrain);
    COLUMN(int, Id);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(std::string, Icon, .format = CellFormat::Picture);
    COLUMN(TextKey, Desc, .maxLetters = 90);
    COLUMN(int, ExpBase);    // experience per day
    COLUMN(int, TrainTime);  // days until the training is finished
    COLUMN(std::string, Requires, .references = "conf_ability", .format = CellFormat::Pairs);
    COLUMN(int, NeedAd);
    COLUMN(int, ApSpeed);  // energy that the training costs per day
    COLUMN(int, Ability, .references = "conf_ability");
    TABLE_KEY(Id);
};

// Trainers for hire. `WeekCost` is the price of a whole term (`LastDays`), in money, or in diamonds for `Type` 3.
struct ConfPersonalTrian : ConfigBase {
    TABLE_ROW(ConfPersonalTrian);
    COLUMN(int, Id);
    COLUMN(ConfMatchEnum, MatchType, .references = "conf_match", .allowsZero = true);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(int, Icon);
    COLUMN(int, IconBack);
    COLUMN(int, BaseAp);
    COLUMN(TextKey, Desc, .maxLetters = 90);
    COLUMN(PersonalTrainType, Type);
    COLUMN(int, Ratio);
    COLUMN(int, WeekCost);
    COLUMN(int, LastDays);
    TABLE_KEY(Id);
};

struct ConfTalent : ConfigBase {
    TABLE_ROW(ConfTalent);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(TextKey, Desc, .maxLetters = 90);
    COLUMN(std::string, Ability);  // ability ids joined by "|"
    TABLE_KEY(Id);
};

// The talents on the talent grid, which is 4 cells wide. `GridOcuupy` has all cells of a talent, `GridIndex` the first.
struct ConfTalent2 : ConfigBase {
    TABLE_ROW(ConfTalent2);
    COLUMN(int, Id);
    COLUMN(std::string, EftType);  // a name of ConfTalentEffectEnum
    COLUMN(float, EftValue);
    COLUMN(bool, IsFirst);
    COLUMN(std::string, Group);  // a name of ConfTalentGroupEnum
    COLUMN(std::string, Icon, .format = CellFormat::Picture);
    COLUMN(int, GridIndex);
    COLUMN(ListInt, GridOcuupy);
    COLUMN(std::string, UnlockNeed);  // a cost, or "ADS" for a video
    COLUMN(int, Level);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(TextKey, Desc, .maxLetters = 90);
    TABLE_KEY(Id);
};

struct ConfTalentEffect : ConfigBase {
    TABLE_ROW(ConfTalentEffect);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(ListInt, AbilityItems, .references = "conf_ability");
    TABLE_KEY(Id);
};

struct ConfTalentGroup : ConfigBase {
    TABLE_ROW(ConfTalentGroup);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(int, BgIndex);
    TABLE_KEY(Id);
};

struct ConfTalentGroupLevelUp : ConfigBase {
    TABLE_ROW(ConfTalentGroupLevelUp);
    COLUMN(int, Id);
    COLUMN(int, GroupId, .references = "conf_talent_group");
    COLUMN(int, Star);
    COLUMN(int, ExpNeedUpgrade);
    COLUMN(int, ExpNeedTotal);
    COLUMN(TextKey, Desc, .maxLetters = 90);
    TABLE_KEY(Id);
};

// `EftValue` is the talent's whole effect at that level, not the difference to the level before.
struct ConfTalentLevelUp : ConfigBase {
    TABLE_ROW(ConfTalentLevelUp);
    COLUMN(int, Id);
    COLUMN(int, TalentId, .references = "conf_talent2");
    COLUMN(int, Level);
    COLUMN(std::string, UpgradeNeed, .format = CellFormat::Cost);
    COLUMN(float, EftValue);
    TABLE_KEY(Id);
};
