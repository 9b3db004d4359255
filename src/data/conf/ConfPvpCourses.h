// The league's courses, holes and kinds of ground. `MapId` names a course map. Holes with an `OldTag` other than 0 are
// no longer played.
#pragma once

#include "core/Columns.h"

// Splits the league's courses over pairs of tables: one row describes a course, and the rows of
// its holes point back to it through `CourseId`. The kinds of course have separate tables, so a
// course id means something only together with its table. A hole number is unique only within a
// course, so the keys of the hole tables combine it with `CourseId`.
struct ConfPvpCourse : ConfigBase {
    TABLE_ROW(ConfPvpCourse);
    COLUMN(int, Id);
    COLUMN(std::string, Name);
    COLUMN(ListInt, Winds);
    TABLE_KEY(Id);
};

struct ConfPvpCourseMap : ConfigBase {
    TABLE_ROW(ConfPvpCourseMap);
    COLUMN(int, CourseId, .references = "conf_pvp_course");
    COLUMN(int, Hole);
    COLUMN(std::string, MapId);
    COLUMN(int, Par);
    COLUMN(int, ClubControlMoveTime);  // milliseconds
    COLUMN(int, Yard);
    COLUMN(int, GreenSpeed);
    TABLE_KEY(CourseId, Hole);
};

// `CourseId` declares no reference here, unlike in the other three hole tables, so this
// declaration doesn't tie the id to a table of courses.
struct ConfPvpBirdieCourseMap : ConfigBase {
    TABLE_ROW(ConfPvpBirdieCourseMap);
    COLUMN(int, CourseId);
    COLUMN(int, Hole);
    COLUMN(std::string, MapId);
    COLUMN(int, Par);
    COLUMN(int, ClubControlMoveTime);
    COLUMN(int, Yard);
    COLUMN(int, WindSpeed);
    COLUMN(int, WindAngle);
    COLUMN(int, Temp);
    COLUMN(float, TeePosX);  // pixels on the map; both 0: the tee of the map is used
    COLUMN(float, TeePosY);
    COLUMN(std::string, GroundFrictionBonus);  // "ground type:percent|..."
    COLUMN(std::string, Reward, .format = CellFormat::LeagueReward);
    // 0 is accepted although it is no ball's id: those in ConfPvpBallEnum start at 300001.
    COLUMN(int, RecommendBall, .references = "conf_pvp_ball", .allowsZero = true);
    COLUMN(int, OldTag);
    // `OldTag` is part of the key so that a hole that is no longer played can keep its row beside
    // the current one: course 1, hole 3 can exist with `OldTag` 0 and again with 1. Whoever
    // searches by course and hole alone must also check the tag.
    TABLE_KEY(CourseId, Hole, OldTag);
};

struct ConfPvpConquestCourse : ConfigBase {
    TABLE_ROW(ConfPvpConquestCourse);
    COLUMN(int, Id);
    COLUMN(TextKey, Name, .maxLetters = 24);
    // The country's id is held as text here, not as a ConfCountryEnum as in ConfTeam's neighbour
    // ConfNpc, so it has to be converted before the two can be compared.
    COLUMN(std::string, Country, .references = "conf_country");
    COLUMN(TextKey, City, .maxLetters = 24);
    COLUMN(int, WindSpeed);
    COLUMN(int, WindAngle);
    COLUMN(int, Temp);
    COLUMN(std::string, Reward, .format = CellFormat::LeagueReward);
    COLUMN(int, HoleCount);
    COLUMN(bool, IsShow);
    TABLE_KEY(Id);
};

struct ConfPvpConquestCourseMap : ConfigBase {
    TABLE_ROW(ConfPvpConquestCourseMap);
    COLUMN(int, CourseId, .references = "conf_pvp_conquest_course");
    COLUMN(int, Hole);
    COLUMN(std::string, MapId);
    COLUMN(int, Par);
    COLUMN(std::string, Pass);
    COLUMN(float, PosX);
    COLUMN(float, PosY);  // y down
    COLUMN(int, CdTime);  // seconds that the player travels from here to the next hole
    COLUMN(int, ClubControlMoveTime);
    COLUMN(int, Yard);
    COLUMN(int, GreenSpeed);
    COLUMN(std::string, Reward, .format = CellFormat::LeagueReward);
    COLUMN(TextKey, Desc, .maxLetters = 90);
    COLUMN(int, OldTag);
    // The same three-part key as in ConfPvpBirdieCourseMap, for the same reason.
    TABLE_KEY(CourseId, Hole, OldTag);
};

struct ConfPvpConquestCoursePass : ConfigBase {
    TABLE_ROW(ConfPvpConquestCoursePass);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(std::string, Name);
    TABLE_KEY(Id);
};

struct ConfPvpGreenCourse : ConfigBase {
    TABLE_ROW(ConfPvpGreenCourse);
    COLUMN(int, Id);
    COLUMN(TextKey, Name, .maxLetters = 24);
    TABLE_KEY(Id);
};

struct ConfPvpGreenCourseMap : ConfigBase {
    TABLE_ROW(ConfPvpGreenCourseMap);
    COLUMN(int, CourseId, .references = "conf_pvp_green_course");
    COLUMN(int, Hole);
    COLUMN(std::string, MapId);
    COLUMN(int, Par);
    COLUMN(int, Yard);
    COLUMN(int, Time);
    COLUMN(float, TeePosX);
    COLUMN(float, TeePosY);
    COLUMN(float, GreenSlope);
    COLUMN(int, RecommendBall);
    // Without an `OldTag` the key has room for one row per course and hole, so a replaced hole
    // can't stay beside its successor.
    TABLE_KEY(CourseId, Hole);
};

// ConfPvpGroundTypeEnum names these ids. They run from -99 to 99 with gaps, so an id can't serve
// as an array index.
struct ConfPvpGroundType : ConfigBase {
    TABLE_ROW(ConfPvpGroundType);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Name, .maxLetters = 24);
    TABLE_KEY(Id);
};
