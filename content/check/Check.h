// Checks that the loaded tables are consistent. The game relies on the rules that are checked here. Without these
// checks, a mistake might only show months later, for example as a career that stops in its fourth year.
#pragma once

#include <fmt/format.h>

#include <set>
#include <string>
#include <vector>

#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfigManger.h"
#include "data/conf/Tables.h"
#include "league/ball/MapInfo.h"

class Report {
public:
    // Adds a line such as "conf_schedule 101 Courses: there is no ...". `column` may be empty.
    template <class Row>
    void Add(const Row& row, std::string_view column, const std::string& text) {
        Add(TableInfoOf<Row>(), &row, column, text);
    }
    void Add(const TableInfo& info, const void* row, std::string_view column, const std::string& text) {
        Add(fmt::format("{} {}{}{}: {}", info.name, KeyText(info, row), column.empty() ? "" : " ", column, text));
    }
    void Add(const std::string& line) {
        if (addedLines_.insert(line).second) lines.push_back(line);
    }

    std::vector<std::string> lines;

private:
    std::set<std::string> addedLines_;
};

// Reports each row whose `number` is not between `low` and `high`.
template <class Row, class Number>
void CheckRange(Report& report, Number Row::* number, std::string_view column, double low, double high) {
    for (const Row& row : ConfTable<Row>().GetList()) {
        if (row.*number < low || row.*number > high)
            report.Add(row, column, fmt::format("{} is not between {} and {}", row.*number, low, high));
    }
}

// Runs all checks. Returns a line for each problem: table, row, column and what is wrong.
std::vector<std::string> CheckAllTables();

void CheckCells(Report& report);         // every cell by its column: keys, references, rewards, prices, texts
void CheckCalendar(Report& report);      // careers day by day
void CheckCompetitions(Report& report);  // golfers, colleges, tournament fields, prizes, courses, story
void CheckGrowth(Report& report);        // ages, abilities, talents, trainings, trainers
void CheckEconomy(Report& report);       // clubs, balls, shops, boxes, goals
void CheckLeague(Report& report);        // the league's levels, clubs, shop, quests, prizes and commentary
void CheckHoles(Report& report);         // the league's holes and their maps
// Checks the map of one hole; `id` is that of the map.
void CheckMap(Report& report, const std::string& id, const MapInfo& map);
// Checks one row of the green challenge and its map.
void CheckGreen(Report& report, const ConfPvpGreenCourseMap& row, const MapInfo& map);
