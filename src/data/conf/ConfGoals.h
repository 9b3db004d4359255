// Long-running goals beside the career: achievements, battle pass, wheel, seasonal tree, individual tours.
#pragma once

#include "core/Columns.h"

// An achievement. It is reached when its counter (`TriggrId`) compares to `Condition` as `CompareType` says, for
// example ">=". `Condition` also replaces "{param1}" in `Desc`.
struct ConfAchv : ConfigBase {
    TABLE_ROW(ConfAchv);
    COLUMN(int, Id);
    COLUMN(TextKey, Name, .letters = 24);
    COLUMN(int, GroupId, .of = "conf_achv_group");
    COLUMN(int, TriggrId, .of = "conf_achv_trigger");
    COLUMN(std::string, CompareType);
    COLUMN(std::string, Condition, .form = CellForm::Number);
    COLUMN(int, Points);
    COLUMN(TextKey, Desc, .letters = 90);
    COLUMN(std::string, Icon, .form = CellForm::Picture);
    TABLE_KEY(Id);
};

struct ConfAchvGroup : ConfigBase {
    TABLE_ROW(ConfAchvGroup);
    COLUMN(int, Id);
    COLUMN(TextKey, Name, .letters = 10);
    TABLE_KEY(Id);
};

struct ConfAchvPointReward : ConfigBase {
    TABLE_ROW(ConfAchvPointReward);
    COLUMN(int, Id);
    COLUMN(int, NeedPoint);
    COLUMN(std::string, Reward, .form = CellForm::Reward, .entries = 1);
    TABLE_KEY(Id);
};

struct ConfAchvTrigger : ConfigBase {
    TABLE_ROW(ConfAchvTrigger);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    TABLE_KEY(Id);
};

// `Reward1` is free, or with `AdsClaim` costs a video; `Reward2` is on the premium side. The next round starts with the
// last reached `ReturnPoint`.
struct ConfBattlePassReward : ConfigBase {
    TABLE_ROW(ConfBattlePassReward);
    COLUMN(int, Id);
    COLUMN(int, Round);
    COLUMN(int, Level);
    COLUMN(int, Point);
    COLUMN(int, AdsClaim);
    COLUMN(std::string, Reward1, .form = CellForm::Reward, .entries = 1);
    COLUMN(std::string, Reward2, .form = CellForm::Reward, .entries = 2);
    COLUMN(int, ReturnPoint);
    TABLE_KEY(Id);
};

// The prizes of the wheel. The chance of a prize is in proportion to its `Weight` divided by `GeneralWeight`; the
// latter is taken from the first prize with the same item.
struct ConfLuckyWheel : ConfigBase {
    TABLE_ROW(ConfLuckyWheel);
    COLUMN(int, Id);
    COLUMN(std::string, Reward, .form = CellForm::Reward, .entries = 1);
    COLUMN(int, Weight);
    COLUMN(int, GeneralWeight);
    TABLE_KEY(Id);
};

struct ConfLuckWheelMilestone : ConfigBase {
    TABLE_ROW(ConfLuckWheelMilestone);
    COLUMN(int, Id);
    COLUMN(std::string, Reward, .form = CellForm::Reward, .entries = 1);
    COLUMN(int, Weight);
    TABLE_KEY(Id);
};

struct ConfXmasTask : ConfigBase {
    TABLE_ROW(ConfXmasTask);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Desc, .letters = 90);
    COLUMN(std::string, Reward, .form = CellForm::Reward);
    TABLE_KEY(Id);
};

struct ConfXmasExchange : ConfigBase {
    TABLE_ROW(ConfXmasExchange);
    COLUMN(int, Id);
    COLUMN(std::string, SrcReward, .form = CellForm::Cost, .entries = 1);
    COLUMN(std::string, TargetReward, .form = CellForm::Reward, .entries = 1);
    TABLE_KEY(Id);
};

// A lamp of the seasonal tree. Lighting it grants `MinSock` to `MaxSock` socks, and `MaxCount` - `MinCount` + 1 random
// entries of `Reward`, drawn from those that are useful to the golfer.
struct ConfXmasRewardPool : ConfigBase {
    TABLE_ROW(ConfXmasRewardPool);
    COLUMN(int, Id);
    COLUMN(int, Day);  // number of the lamp, from 1; all are dark again on the next day
    COLUMN(std::string, Reward, .form = CellForm::Reward, .entries = 8);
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
    COLUMN(int, ScheduleId, .of = "conf_schedule");
    COLUMN(int, MinNpcScore);
    COLUMN(int, MaxNpcScore);
    COLUMN(int, RankRewardGroup);
    COLUMN(int, StatsRewardGroup);
    COLUMN(int, TicketId, .of = "conf_goods");
    COLUMN(int, TicketCount);
    TABLE_KEY(Id);
};

struct ConfIndividualTourRankReward : ConfigBase {
    TABLE_ROW(ConfIndividualTourRankReward);
    COLUMN(int, Group);
    COLUMN(int, Order);
    COLUMN(int, Rank);
    COLUMN(std::string, Description, .letters = 24);
    COLUMN(std::string, Reward, .form = CellForm::Reward);
    TABLE_KEY(Group, Order);
};

// Only the first row whose statistic was reached is paid, so the highest one must come first.
struct ConfIndividualTourStatsReward : ConfigBase {
    TABLE_ROW(ConfIndividualTourStatsReward);
    COLUMN(int, Group);
    COLUMN(int, Order);
    COLUMN(int, MatchDataId);
    COLUMN(int, MatchData);
    COLUMN(TextKey, Description, .letters = 24);
    COLUMN(std::string, Reward, .form = CellForm::Reward);
    TABLE_KEY(Group, Order);
};

// From `StartTime` to `EndTime` (Unix seconds, both included) `RewardGroup` replaces `OldRewardGroup`.
struct ConfIndividualFestivalRewardGroup : ConfigBase {
    TABLE_ROW(ConfIndividualFestivalRewardGroup);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(int, StartTime);
    COLUMN(int, EndTime);
    COLUMN(int, GroupType);  // 1 places, 2 statistics
    COLUMN(int, OldRewardGroup);
    COLUMN(int, RewardGroup);
    TABLE_KEY(Id);
};
