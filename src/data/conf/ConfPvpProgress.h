// The league's achievements, league pass, quests, sign-in days, titles and notifications.
#pragma once

#include "core/Columns.h"
#include "data/conf/ConfEnumTypes.h"

// Describes how league play turns into rewards. An achievement belongs to a group, names the
// trigger it depends on and carries points, while ConfPvpAchvPointReward ties rewards to a number
// of points. Quests work in parallel with triggers of their own and carry their rewards directly.
// The league pass and the sign-in days have reward rows that use no trigger.
struct ConfPvpAchv : ConfigBase {
    TABLE_ROW(ConfPvpAchv);
    COLUMN(int, Id);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(int, GroupId, .references = "conf_pvp_achv_group");
    // An id from ConfPvpAchvTriggerEnum, such as 10001 for BIRD. Several achievements can share a
    // trigger and differ in their `Condition`.
    COLUMN(int, TriggerId, .references = "conf_pvp_achv_trigger");
    COLUMN(std::string, CompareType);
    COLUMN(std::string, Condition, .format = CellFormat::Threshold);
    COLUMN(int, Points);
    COLUMN(TextKey, Desc, .maxLetters = 90);
    COLUMN(std::string, Icon, .format = CellFormat::Picture);
    TABLE_KEY(Id);
};

struct ConfPvpAchvGroup : ConfigBase {
    TABLE_ROW(ConfPvpAchvGroup);
    COLUMN(int, Id);
    COLUMN(TextKey, Name, .maxLetters = 24);
    TABLE_KEY(Id);
};

struct ConfPvpAchvTrigger : ConfigBase {
    TABLE_ROW(ConfPvpAchvTrigger);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(int, DataType);
    TABLE_KEY(Id);
};

struct ConfPvpAchvPointReward : ConfigBase {
    TABLE_ROW(ConfPvpAchvPointReward);
    COLUMN(int, Id);
    COLUMN(int, NeedPoint);
    COLUMN(std::string, Reward, .format = CellFormat::LeagueReward);
    TABLE_KEY(Id);
};

struct ConfPvpBattlePassReward : ConfigBase {
    TABLE_ROW(ConfPvpBattlePassReward);
    COLUMN(int, Id);
    // `Round` and `Level` are not in the key, so the row for a given round and level has to be
    // searched for by these columns.
    COLUMN(int, Round);
    COLUMN(int, Level);
    COLUMN(int, Point);
    COLUMN(int, AdsClaim);
    COLUMN(std::string, Reward1, .format = CellFormat::LeagueReward);
    COLUMN(std::string, Reward2, .format = CellFormat::LeagueReward);
    COLUMN(int, ReturnPoint);
    TABLE_KEY(Id);
};

// `RewardPool` may list several rewards, joined by ";". Each day then grants the next one in place of `Reward`.
struct ConfPvpQuest : ConfigBase {
    TABLE_ROW(ConfPvpQuest);
    COLUMN(int, Id);
    // Quest triggers are separate from those of achievements: LOGIN is 1001 here, and
    // ConfPvpAchvTriggerEnum has no such number.
    COLUMN(ConfPvpQuestTriggerEnum, TrigId, .references = "conf_pvp_quest_trigger");
    COLUMN(int, TrigValue);
    COLUMN(std::string, Reward, .format = CellFormat::LeagueReward);
    COLUMN(std::string, RewardPool, .format = CellFormat::LeaguePool);
    TABLE_KEY(Id);
};

struct ConfPvpQuestTrigger : ConfigBase {
    TABLE_ROW(ConfPvpQuestTrigger);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    // ConfPvpQuest has no text column of its own, so a change to this text affects all quests with
    // this trigger.
    COLUMN(TextKey, Desc, .maxLetters = 90);
    COLUMN(int, Type);
    TABLE_KEY(Id);
};

struct ConfPvpDailyReward : ConfigBase {
    TABLE_ROW(ConfPvpDailyReward);
    COLUMN(int, Id);
    COLUMN(int, Days);
    COLUMN(std::string, Reward, .format = CellFormat::LeagueReward);
    TABLE_KEY(Id);
};

struct ConfPvpPrestige : ConfigBase {
    TABLE_ROW(ConfPvpPrestige);
    COLUMN(int, Id);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(int, TotalExp);
    TABLE_KEY(Id);
};

struct ConfPvpNotification : ConfigBase {
    TABLE_ROW(ConfPvpNotification);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(int, Level);
    COLUMN(std::string, Title);
    // The texts are stored here in one column per language, not as a TextKey as in the tables
    // above, so another language needs another column. `Title` has a single column for all of
    // them.
    COLUMN(std::string, ContentZhCN);
    COLUMN(std::string, ContentZhTW);
    COLUMN(std::string, ContentEn);
    COLUMN(int, Limit);
    TABLE_KEY(Id);
};
