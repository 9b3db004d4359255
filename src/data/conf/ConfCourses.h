// Courses and their records, the ways in which their holes are played, and the cards of the celebrity cup.
#pragma once

#include "core/Columns.h"

// `Bg`, `Holes` (par) and `Yards` (tenths of a yard) have one value per hole. `Green` to `Len` are grades from 1 to 12.
struct ConfCourse : ConfigBase {
    TABLE_ROW(ConfCourse);
    COLUMN(int, Id);
    COLUMN(TextKey, Name, .letters = 24);
    COLUMN(TextKey, Description, .letters = 180);
    COLUMN(std::string, MapPic, .form = CellForm::Picture);
    COLUMN(ListInt, Bg);  // the hole's type and its picture
    COLUMN(int, Save);    // how much the short game counts, in percent
    COLUMN(ListInt, Holes);
    COLUMN(ListInt, Yards);
    COLUMN(int, Difficulty);
    COLUMN(int, Green);
    COLUMN(int, Hazard);
    COLUMN(int, Slope);
    COLUMN(int, Len);
    COLUMN(int, Length);
    COLUMN(int, Stimpmeter);
    COLUMN(int, Fairwary);  // FairwayType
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
    COLUMN(TextKey, Name, .letters = 24);
    COLUMN(TextKey, Description, .letters = 70);
    COLUMN(std::string, Icon, .form = CellForm::Picture);
    TABLE_KEY(Id);
};

// Offers up to three cards after a hole that was played like `TrigHoleShaftId`, with a chance of `TrigPercent`. The
// picked card adds its `Talent...Result` to CelebrityMatch::shaftMaster.
struct ConfMatchTalentRandom : ConfigBase {
    TABLE_ROW(ConfMatchTalentRandom);
    COLUMN(int, Id);
    COLUMN(int, MatchId, .of = "conf_match");
    COLUMN(int, TrigHoleShaftId, .of = "conf_hole_shaft");
    COLUMN(int, TrigPercent);
    COLUMN(int, Talent1, .of = "conf_match_talent", .zero = true);
    COLUMN(int, Talent1Result);
    COLUMN(int, Talent2, .of = "conf_match_talent", .zero = true);
    COLUMN(int, Talent2Result);
    COLUMN(int, Talent3, .of = "conf_match_talent", .zero = true);
    COLUMN(int, Talent3Result);
    COLUMN(int, DescId, .of = "conf_match_talent_random_desc");
    TABLE_KEY(Id);
};

struct ConfMatchTalentRandomDesc : ConfigBase {
    TABLE_ROW(ConfMatchTalentRandomDesc);
    COLUMN(int, Id);
    COLUMN(TextKey, Description, .letters = 70);
    TABLE_KEY(Id);
};
