// Courses and their records, the ways in which their holes are played, and the cards of the celebrity cup.
#pragma once

#include "core/Columns.h"
#include "data/conf/ConfEnumTypes.h"

enum class FairwayType : int;

// `Bg`, `Holes` (par) and `Yards` (tenths of a yard) have one value per hole. `Green` to `Len` are grades from 1 to 12.
struct ConfCourse : ConfigBase {
    TABLE_ROW(ConfCourse);
    COLUMN(int, Id);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(TextKey, Description, .maxLetters = 180);
    COLUMN(std::string, MapPic, .format = CellFormat::Picture);
    COLUMN(ListInt, Bg);  // for each hole, one number that stands for both its type and its picture
    COLUMN(int, Save);    // how much a golfer's short game counts, in percent
    COLUMN(ListInt, Holes);
    COLUMN(ListInt, Yards);
    COLUMN(int, Difficulty);
    COLUMN(int, Green);
    COLUMN(int, Hazard);
    COLUMN(int, Slope);
    COLUMN(int, Len);
    COLUMN(int, Length);
    COLUMN(int, Stimpmeter);
    COLUMN(FairwayType, Fairwary);
    COLUMN(int, Type);
    TABLE_KEY(Id);
};

// One way to play a hole: the number of shots with each club. A round stores the `Id` for each hole.
struct ConfHoleShaft : ConfigBase {
    TABLE_ROW(ConfHoleShaft);
    COLUMN(int, Id);
    COLUMN(int, Par);
    COLUMN(int, HoleType);
    COLUMN(int, Strokes);
    COLUMN(int, Weight);
    COLUMN(int, Driver);
    COLUMN(int, LongIron);
    COLUMN(int, ShortIron);
    COLUMN(int, Wedge);
    COLUMN(int, Putter);
    TABLE_KEY(Id);
};

// The fewest and most strokes on holes of one par (`Id`), and how widely good and bad results are spread.
struct ConfSigleHoleRange : ConfigBase {
    TABLE_ROW(ConfSigleHoleRange);
    COLUMN(int, Id);
    COLUMN(int, MinStroke);
    COLUMN(int, MaxStroke);
    COLUMN(float, MinDevitation);
    COLUMN(float, MaxDevitation);
    COLUMN(int, MinYard);
    COLUMN(int, MaxYard);
    TABLE_KEY(Id);
};

struct ConfCourseRecord : ConfigBase {
    TABLE_ROW(ConfCourseRecord);
    COLUMN(int, Id);
    COLUMN(int, MatchDataId);
    COLUMN(int, DataValue);
    COLUMN(std::string, CompareType);
    COLUMN(std::string, PlayerName);
    COLUMN(int, MsgId);
    TABLE_KEY(Id, MatchDataId);
};

// Cards from which the player picks one after special holes of the celebrity cup.
struct ConfMatchTalent : ConfigBase {
    TABLE_ROW(ConfMatchTalent);
    COLUMN(int, Id);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(TextKey, Description, .maxLetters = 70);
    COLUMN(std::string, Icon, .format = CellFormat::Picture);
    TABLE_KEY(Id);
};

// After a hole that was played in the way `TrigHoleShaftId`, the golfer may choose one of up to three cards.
// `TrigPercent` is the chance of this offer. Choosing card 1 adds `Talent1Result` to CelebrityMatch::shaftMaster.
struct ConfMatchTalentRandom : ConfigBase {
    TABLE_ROW(ConfMatchTalentRandom);
    COLUMN(int, Id);
    COLUMN(ConfMatchEnum, MatchId, .references = "conf_match");
    COLUMN(int, TrigHoleShaftId, .references = "conf_hole_shaft");
    COLUMN(int, TrigPercent);
    COLUMN(int, Talent1, .references = "conf_match_talent", .allowsZero = true);
    COLUMN(int, Talent1Result);
    COLUMN(int, Talent2, .references = "conf_match_talent", .allowsZero = true);
    COLUMN(int, Talent2Result);
    COLUMN(int, Talent3, .references = "conf_match_talent", .allowsZero = true);
    COLUMN(int, Talent3Result);
    COLUMN(int, DescId, .references = "conf_match_talent_random_desc");
    TABLE_KEY(Id);
};

struct ConfMatchTalentRandomDesc : ConfigBase {
    TABLE_ROW(ConfMatchTalentRandomDesc);
    COLUMN(int, Id);
    COLUMN(TextKey, Description, .maxLetters = 70);
    TABLE_KEY(Id);
};
