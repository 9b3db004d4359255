// The career's calendar: timeline, competitions, who may enter them, their tournaments, what each finishing place is
// worth, and how long the player must wait at each age before the button Next works.
#pragma once

#include "core/Columns.h"
#include "data/conf/ConfEnumTypes.h"

// A date on which something happens in a career: every year with `Loop`, otherwise only when the player's golfer is
// `Age` years old.
struct ConfTimeline : ConfigBase {
    TABLE_ROW(ConfTimeline);
    COLUMN(int, Id);
    COLUMN(int, EventContentId, .references = "conf_event_content");
    COLUMN(int, Age);
    COLUMN(int, Month);
    COLUMN(int, Day);
    COLUMN(int, Loop);
    TABLE_KEY(Id);
};

// A kind of timeline event. With `Pause` 1 it ends the run of days that the Next button has started.
struct ConfEvent : ConfigBase {
    TABLE_ROW(ConfEvent);
    COLUMN(ConfEventEnum, Id);
    COLUMN(std::string, Code);
    COLUMN(int, Pause);
    COLUMN(int, EvtType);
    TABLE_KEY(Id);
};

struct ConfEventContent : ConfigBase {
    TABLE_ROW(ConfEventContent);
    COLUMN(int, Id);
    COLUMN(ConfEventEnum, EventId, .references = "conf_event");
    COLUMN(TextKey, Name, .maxLetters = 90);
    COLUMN(ConfMatchEnum, MatchId, .references = "conf_match", .allowsZero = true);
    COLUMN(int, Stage);
    COLUMN(std::string, ExtraParam);
    COLUMN(std::string, Rewards, .format = CellFormat::Reward);
    COLUMN(std::string, Pic, .format = CellFormat::Picture);
    TABLE_KEY(Id);
};

// A competition.
struct ConfMatch : ConfigBase {
    TABLE_ROW(ConfMatch);
    COLUMN(ConfMatchEnum, Id);
    COLUMN(std::string, Code);
    COLUMN(std::string, Name, .maxLetters = 24);
    COLUMN(ConfMatchTypeEnum, MatchType, .references = "conf_match_type", .allowsZero = true);
    COLUMN(ConfMatchEnum, NextId, .references = "conf_match", .allowsZero = true);  // the next higher tier
    COLUMN(int, TrainExp);
    COLUMN(std::string, Icon, .format = CellFormat::Picture);
    COLUMN(std::string, AtLevel);  // open to: "1002": that tier; ">=1003": that tier or higher; blank: everybody
    COLUMN(int, Purse);            // prize money of the whole season
    COLUMN(int, RankErningId);
    COLUMN(ListInt, Eligibility, .references = "conf_match_eligibility");
    COLUMN(TextKey, EligibilityNotes, .maxLetters = 220);
    COLUMN(std::string, MapName, .maxLetters = 24);
    TABLE_KEY(Id);
};

struct ConfMatchType : ConfigBase {
    TABLE_ROW(ConfMatchType);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Name, .maxLetters = 10);
    TABLE_KEY(Id);
};

// Who may enter a competition. `RuleValue` is a world rank, the id of a wild card's goods, or "match:rank:years|...":
// "2001:1:5" asks for a win in competition 2001 five years ago or, with RECENT_MATCH_RANKING, at any time since then.
struct ConfMatchEligibility : ConfigBase {
    TABLE_ROW(ConfMatchEligibility);
    COLUMN(int, Id);
    COLUMN(EligibilityRule, RuleType);
    COLUMN(std::string, RuleValue);
    COLUMN(TextKey, Desc, .maxLetters = 90);
    TABLE_KEY(Id);
};

// The cooldown at each age: the real time that the player must wait before Next works. `Id` is the age, `CdTime` is in
// seconds.
struct ConfMatchCD : ConfigBase {
    TABLE_ROW(ConfMatchCD);
    COLUMN(int, Id);
    COLUMN(TextKey, SeasonName, .maxLetters = 24);
    COLUMN(TextKey, CdName, .maxLetters = 24);
    COLUMN(int, CdTime);
    COLUMN(int, CanClear);
    TABLE_KEY(Id);
};

// The golfers who may be invited to a competition. Their chance is in proportion to `Weight`.
struct ConfMatchNPCWeight : ConfigBase {
    TABLE_ROW(ConfMatchNPCWeight);
    COLUMN(int, Id);
    COLUMN(ConfMatchEnum, MatchId, .references = "conf_match");
    COLUMN(int, NpcId, .references = "conf_npc");
    COLUMN(int, Weight);
    TABLE_KEY(Id);
};

// A tournament in one stage of a season. The tournaments of a stage are numbered in the order of their rows.
struct ConfSchedule : ConfigBase {
    TABLE_ROW(ConfSchedule);
    COLUMN(int, Id);
    COLUMN(ConfMatchEnum, MatchId, .references = "conf_match");
    COLUMN(int, Stage);
    COLUMN(MatchParticipantType, Participant);
    COLUMN(ConfScheduleTypeEnum, ScheduleType, .references = "conf_schedule_type");
    COLUMN(int, Month);
    COLUMN(int, Day);
    COLUMN(int, MatchDays);
    COLUMN(int, Courses, .references = "conf_course");
    COLUMN(int, Person);
    COLUMN(int, Audience);
    COLUMN(int, Exp);
    COLUMN(ListInt, Winds);  // lowest and highest wind speed, in hundredths of m/s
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
    COLUMN(ConfMatchEnum, MatchId, .references = "conf_match");
    COLUMN(int, Stage);
    COLUMN(TextKey, Name, .maxLetters = 24);
    TABLE_KEY(MatchId, Stage);
};

struct ConfScheduleType : ConfigBase {
    TABLE_ROW(ConfScheduleType);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    TABLE_KEY(Id);
};

// The points for each place. A row covers the places after the previous row's `Rank`, up to its own.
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
