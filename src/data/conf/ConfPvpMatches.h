// The league's head-to-head levels, its computer golfers, its commentary, and rewards by rank.
#pragma once

#include "core/Columns.h"

// `Id` is 600000 + the level.
struct ConfPvpMatch1vs1 : ConfigBase {
    TABLE_ROW(ConfPvpMatch1vs1);
    COLUMN(int, Id);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(int, Cost);
    COLUMN(int, Level);
    COLUMN(int, ReqTrophy);
    COLUMN(int, TotalTrophy);
    COLUMN(int, WinExp);
    COLUMN(int, LoseExp);
    COLUMN(std::string, UpReward, .format = CellFormat::LeagueReward, .maxEntries = 1);
    COLUMN(int, WinTrophy);
    COLUMN(int, LoseTrophy);
    COLUMN(int, DiffTrophy);
    COLUMN(ListInt, MatchTrophyRange);
    COLUMN(ListInt, RandCourses, .references = "conf_pvp_course");
    COLUMN(std::string, EnterBgColor);
    TABLE_KEY(Id);
};

struct ConfPvpMatch1vs1Npc : ConfigBase {
    TABLE_ROW(ConfPvpMatch1vs1Npc);
    COLUMN(int, Id);
    COLUMN(std::string, Name);
    COLUMN(std::string, Icon);
    COLUMN(int, Country, .references = "conf_country");
    COLUMN(int, Trophy);
    COLUMN(int, Drive);
    COLUMN(int, DriveDist);
    COLUMN(int, DriveAcc);
    COLUMN(int, Gir);
    COLUMN(int, Sand);
    COLUMN(int, SandSave);
    TABLE_KEY(Id);
};

struct ConfPvpOfflineRule : ConfigBase {
    TABLE_ROW(ConfPvpOfflineRule);
    COLUMN(int, Id);
    COLUMN(int, Level);
    COLUMN(int, Total);
    COLUMN(int, Weight);
    TABLE_KEY(Id);
};

// Comments on strokes, chosen by the ground on which a stroke began and ended: blank for any, "1|2" for one of these
// types, "!4" for any but this one.
struct ConfPvpFightMessage1v1 : ConfigBase {
    TABLE_ROW(ConfPvpFightMessage1v1);
    COLUMN(int, Id);
    COLUMN(std::string, SpecialConditon);
    COLUMN(std::string, StartGroundType);
    COLUMN(std::string, EndGroundType);
    COLUMN(TextKey, TextList, .maxLetters = 48);
    TABLE_KEY(Id);
};

// `RewardPool` may list several rewards, joined by ";". Each season then grants the next one in place of `Reward`.
struct ConfPvPMatchWeeklyReward : ConfigBase {
    TABLE_ROW(ConfPvPMatchWeeklyReward);
    COLUMN(int, Id);
    COLUMN(int, Rank);
    COLUMN(std::string, Description);
    COLUMN(std::string, Reward, .format = CellFormat::LeagueReward);
    COLUMN(std::string, RewardPool, .format = CellFormat::LeaguePool);
    TABLE_KEY(Id);
};

struct ConfPvPGreenReward : ConfigBase {
    TABLE_ROW(ConfPvPGreenReward);
    COLUMN(int, Id);
    COLUMN(int, Rank);
    COLUMN(std::string, Description);
    COLUMN(std::string, Reward, .format = CellFormat::LeagueReward);
    COLUMN(std::string, RewardPool, .format = CellFormat::LeaguePool);
    TABLE_KEY(Id);
};
