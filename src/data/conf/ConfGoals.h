// Long-running goals beside the career: achievements, battle pass, wheel, seasonal tree, individual tours.
#pragma once

#include "core/Columns.h"

// Done when the counter `TriggrId` stands to `Condition` as `CompareType` says. `Condition` also fills "{param1}".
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

// `Reward1` is free, `Reward2` needs the premium track. A new round begins at the `ReturnPoint` reached in the last.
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

// A field's chance is its `Weight` divided by the `GeneralWeight` of the first field with the same item.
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

// The prizes of a day's lamps. `MaxCount` - `MinCount` + 1 entries of `Reward` are granted.
struct ConfXmasRewardPool : ConfigBase {
    TABLE_ROW(ConfXmasRewardPool);
    COLUMN(int, Id);
    COLUMN(int, Day);  // number of the lamp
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

// The first row whose statistic was reached pays, so the highest stands first.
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

// Days (Unix seconds, both included) in which one reward group stands in for another.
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
