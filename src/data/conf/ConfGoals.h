// Long-running goals besides the career's seasons: achievements, battle pass, wheel, seasonal tree, individual tours.
#pragma once

#include "core/Columns.h"
#include "data/conf/ConfEnumTypes.h"

// An achievement. It is reached when the counter of its trigger (`TriggrId`) passes a comparison such as ">= 10":
// `CompareType` is the operator, `Condition` the number, which also replaces "{param1}" in `Desc`.
struct ConfAchv : ConfigBase {
    TABLE_ROW(ConfAchv);
    COLUMN(int, Id);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(int, GroupId, .references = "conf_achv_group");
    COLUMN(ConfAchvTriggerEnum, TriggrId, .references = "conf_achv_trigger");
    COLUMN(std::string, CompareType);
    COLUMN(std::string, Condition, .format = CellFormat::Number);
    COLUMN(int, Points);
    COLUMN(TextKey, Desc, .maxLetters = 90);
    COLUMN(std::string, Icon, .format = CellFormat::Picture);
    TABLE_KEY(Id);
};

struct ConfAchvGroup : ConfigBase {
    TABLE_ROW(ConfAchvGroup);
    COLUMN(int, Id);
    COLUMN(TextKey, Name, .maxLetters = 10);
    TABLE_KEY(Id);
};

struct ConfAchvPointReward : ConfigBase {
    TABLE_ROW(ConfAchvPointReward);
    COLUMN(int, Id);
    COLUMN(int, NeedPoint);
    COLUMN(std::string, Reward, .format = CellFormat::Reward, .maxEntries = 1);
    TABLE_KEY(Id);
};

struct ConfAchvTrigger : ConfigBase {
    TABLE_ROW(ConfAchvTrigger);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    TABLE_KEY(Id);
};

// `Reward1` is free, or with `AdsClaim` costs a video; `Reward2` needs the premium pass. The next pass starts with the
// `ReturnPoint` of the highest level that was reached.
struct ConfBattlePassReward : ConfigBase {
    TABLE_ROW(ConfBattlePassReward);
    COLUMN(int, Id);
    COLUMN(int, Round);
    COLUMN(int, Level);
    COLUMN(int, Point);
    COLUMN(int, AdsClaim);
    COLUMN(std::string, Reward1, .format = CellFormat::Reward, .maxEntries = 1);
    COLUMN(std::string, Reward2, .format = CellFormat::Reward, .maxEntries = 2);
    COLUMN(int, ReturnPoint);
    TABLE_KEY(Id);
};

// The prizes of the wheel. The chance of a prize is in proportion to `Weight` / `GeneralWeight`. If several prizes have
// the same item, the `GeneralWeight` of the first one is used for all of them.
struct ConfLuckyWheel : ConfigBase {
    TABLE_ROW(ConfLuckyWheel);
    COLUMN(int, Id);
    COLUMN(std::string, Reward, .format = CellFormat::Reward, .maxEntries = 1);
    COLUMN(int, Weight);
    COLUMN(int, GeneralWeight);
    TABLE_KEY(Id);
};

struct ConfLuckWheelMilestone : ConfigBase {
    TABLE_ROW(ConfLuckWheelMilestone);
    COLUMN(int, Id);
    COLUMN(std::string, Reward, .format = CellFormat::Reward, .maxEntries = 1);
    COLUMN(int, Weight);
    TABLE_KEY(Id);
};

struct ConfXmasTask : ConfigBase {
    TABLE_ROW(ConfXmasTask);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Desc, .maxLetters = 90);
    COLUMN(std::string, Reward, .format = CellFormat::Reward);
    TABLE_KEY(Id);
};

struct ConfXmasExchange : ConfigBase {
    TABLE_ROW(ConfXmasExchange);
    COLUMN(int, Id);
    COLUMN(std::string, SrcReward, .format = CellFormat::Cost, .maxEntries = 1);
    COLUMN(std::string, TargetReward, .format = CellFormat::Reward, .maxEntries = 1);
    TABLE_KEY(Id);
};

// A lamp of the seasonal tree. Lighting it grants `MinSock` to `MaxSock` socks, and `MaxCount` - `MinCount` + 1 random
// entries of `Reward`, drawn from those that are useful to the golfer.
struct ConfXmasRewardPool : ConfigBase {
    TABLE_ROW(ConfXmasRewardPool);
    COLUMN(int, Id);
    COLUMN(int, Day);  // number of the lamp, from 1; all are dark again on the next day
    COLUMN(std::string, Reward, .format = CellFormat::Reward, .maxEntries = 8);
    COLUMN(int, MinCount);
    COLUMN(int, MaxCount);
    COLUMN(bool, IsBig);
    COLUMN(int, MinSock);
    COLUMN(int, MaxSock);
    TABLE_KEY(Id);
};

struct ConfIndividualTourRule : ConfigBase {
    TABLE_ROW(ConfIndividualTourRule);
    COLUMN(int, Id);
    COLUMN(int, Group);
    COLUMN(int, Level);
    COLUMN(int, ScheduleId, .references = "conf_schedule");
    COLUMN(int, MinNpcScore);
    COLUMN(int, MaxNpcScore);
    COLUMN(int, RankRewardGroup);
    COLUMN(int, StatsRewardGroup);
    COLUMN(int, TicketId, .references = "conf_goods");
    COLUMN(int, TicketCount);
    TABLE_KEY(Id);
};

struct ConfIndividualTourRankReward : ConfigBase {
    TABLE_ROW(ConfIndividualTourRankReward);
    COLUMN(int, Group);
    COLUMN(int, Order);
    COLUMN(int, Rank);
    COLUMN(std::string, Description, .maxLetters = 24);
    COLUMN(std::string, Reward, .format = CellFormat::Reward);
    TABLE_KEY(Group, Order);
};

// Only the first row whose number (`MatchData`) the golfer has reached brings a prize, so the highest must come first.
struct ConfIndividualTourStatsReward : ConfigBase {
    TABLE_ROW(ConfIndividualTourStatsReward);
    COLUMN(int, Group);
    COLUMN(int, Order);
    COLUMN(int, MatchDataId);
    COLUMN(int, MatchData);
    COLUMN(TextKey, Description, .maxLetters = 24);
    COLUMN(std::string, Reward, .format = CellFormat::Reward);
    TABLE_KEY(Group, Order);
};

// From `StartTime` to `EndTime` (Unix seconds, both included) `RewardGroup` replaces `OldRewardGroup`.
struct ConfIndividualFestivalRewardGroup : ConfigBase {
    TABLE_ROW(ConfIndividualFestivalRewardGroup);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(int, StartTime);
    COLUMN(int, EndTime);
    COLUMN(int, GroupType);  // 1: prizes by rank, 2: prizes by statistics
    COLUMN(int, OldRewardGroup);
    COLUMN(int, RewardGroup);
    TABLE_KEY(Id);
};
