/*
 * Runs the checks one after another on a shared report and returns its lines.
 */
#include "Check.h"

std::vector<std::string> CheckAllTables() {
    Report report;
    for (const auto check :
         {CheckCells, CheckCalendar, CheckCompetitions, CheckGrowth, CheckEconomy, CheckLeague, CheckHoles})
        check(report);
    return report.lines;
}
