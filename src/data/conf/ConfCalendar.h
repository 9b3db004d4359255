// The career's calendar: timeline, competitions, their events, and what each finishing place is worth.
#pragma once

#include "core/Columns.h"

// One entry of a golfer's year. With `Loop` it fires every year, else only in the year that begins at `Age`.
struct ConfTimeline : ConfigBase {
    TABLE_ROW(ConfTimeline);
    COLUMN(int, Id);
    COLUMN(int, EventContentId, .of = "conf_event_content");
    COLUMN(int, Age);
    COLUMN(int, Month);
    COLUMN(int, Day);
    COLUMN(int, Loop);
    TABLE_KEY(Id);
};

// A kind of timeline event (ConfEventEnum). `Pause` 1 ends the days of one Next.
struct ConfEvent : ConfigBase {
    TABLE_ROW(ConfEvent);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(int, Pause);
    COLUMN(int, EvtType);
    TABLE_KEY(Id);
};

struct ConfEventContent : ConfigBase {
    TABLE_ROW(ConfEventContent);
    COLUMN(int, Id);
    COLUMN(int, EventId, .of = "conf_event");
    COLUMN(TextKey, Name, .letters = 90);
    COLUMN(int, MatchId, .of = "conf_match", .zero = true);
    COLUMN(int, Stage);
    COLUMN(std::string, ExtraParam);
    COLUMN(std::string, Rewards, .form = CellForm::Reward);
    COLUMN(std::string, Pic, .form = CellForm::Picture);
    TABLE_KEY(Id);
};

// A competition (ConfMatchEnum).
struct ConfMatch : ConfigBase {
    TABLE_ROW(ConfMatch);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(std::string, Name, .letters = 24);
    COLUMN(int, MatchType, .of = "conf_match_type", .zero = true);
    COLUMN(int, NextId, .of = "conf_match", .zero = true);  // one tier up
    COLUMN(int, TrainExp);
    COLUMN(std::string, Icon, .form = CellForm::Picture);
    COLUMN(std::string, AtLevel);  // "1002": only there; ">=1003": from there up; blank: everybody
    COLUMN(int, Purse);            // of the season
    COLUMN(int, RankErningId);
    COLUMN(ListInt, Eligibility, .of = "conf_match_eligibility");
    COLUMN(TextKey, EligibilityNotes, .letters = 220);
    COLUMN(std::string, MapName, .letters = 24);
    TABLE_KEY(Id);
};

struct ConfMatchType : ConfigBase {
    TABLE_ROW(ConfMatchType);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Name, .letters = 10);
    TABLE_KEY(Id);
};

// `RuleValue` by kind (EligibilityRule): "match:rank:years|...", the worst world rank, or a goods id.
struct ConfMatchEligibility : ConfigBase {
    TABLE_ROW(ConfMatchEligibility);
    COLUMN(int, Id);
    COLUMN(int, RuleType);
    COLUMN(std::string, RuleValue);
    COLUMN(TextKey, Desc, .letters = 90);
    TABLE_KEY(Id);
};

// The wait in real time before the first Next of an age. `Id` is the age, `CdTime` seconds.
struct ConfMatchCD : ConfigBase {
    TABLE_ROW(ConfMatchCD);
    COLUMN(int, Id);
    COLUMN(TextKey, SeasonName, .letters = 24);
    COLUMN(TextKey, CdName, .letters = 24);
    COLUMN(int, CdTime);
    COLUMN(int, CanClear);
    TABLE_KEY(Id);
};

// Who may be invited to a competition, and how likely.
struct ConfMatchNPCWeight : ConfigBase {
    TABLE_ROW(ConfMatchNPCWeight);
    COLUMN(int, Id);
    COLUMN(int, MatchId, .of = "conf_match");
    COLUMN(int, NpcId, .of = "conf_npc");
    COLUMN(int, Weight);
    TABLE_KEY(Id);
};

// One event of a season's stage. Its place among the rows of its match and stage is its number in the season.
struct ConfSchedule : ConfigBase {
    TABLE_ROW(ConfSchedule);
    COLUMN(int, Id);
    COLUMN(int, MatchId, .of = "conf_match");
    COLUMN(int, Stage);
    COLUMN(int, Participant);  // 1 golfers, 2 teams
    COLUMN(int, ScheduleType, .of = "conf_schedule_type");
    COLUMN(int, Month);
    COLUMN(int, Day);
    COLUMN(int, MatchDays);
    COLUMN(int, Courses, .of = "conf_course");
    COLUMN(int, Person);
    COLUMN(int, Audience);
    COLUMN(int, Exp);
    COLUMN(ListInt, Winds);  // lowest and highest, in hundredths of m/s
    COLUMN(ListInt, Temps);
    COLUMN(int, Purse);
    COLUMN(int, RankErningId);
    COLUMN(int, RankPointId);
    COLUMN(int, RankBattlePassPointId);
    COLUMN(float, DiffRate);
    COLUMN(int, HpCost);
    TABLE_KEY(Id);
};

struct ConfScheduleStage : ConfigBase {
    TABLE_ROW(ConfScheduleStage);
    COLUMN(int, MatchId, .of = "conf_match");
    COLUMN(int, Stage);
    COLUMN(TextKey, Name, .letters = 24);
    TABLE_KEY(MatchId, Stage);
};

struct ConfScheduleType : ConfigBase {
    TABLE_ROW(ConfScheduleType);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    TABLE_KEY(Id);
};

// What a place is worth. Each row serves the places after the row before it, up to its own `Rank`.
struct ConfRankPoint : ConfigBase {
    TABLE_ROW(ConfRankPoint);
    COLUMN(int, RankPointId);
    COLUMN(int, Order);
    COLUMN(int, Rank);
    COLUMN(int, Pts);
    COLUMN(int, WorldPts);
    TABLE_KEY(RankPointId, Order);
};

struct ConfRankErning : ConfigBase {
    TABLE_ROW(ConfRankErning);
    COLUMN(int, RankErningId);
    COLUMN(int, Order);
    COLUMN(int, Rank);
    COLUMN(int, PursePercent);
    TABLE_KEY(RankErningId, Order);
};

struct ConfRankBattlePassPoint : ConfigBase {
    TABLE_ROW(ConfRankBattlePassPoint);
    COLUMN(int, RankPointId);
    COLUMN(int, Order);
    COLUMN(int, Rank);
    COLUMN(int, Pts);
    TABLE_KEY(RankPointId, Order);
};
