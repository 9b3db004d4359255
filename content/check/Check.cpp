#include "Check.h"

std::vector<std::string> CheckWorld() {
    Report report;
    for (const auto check : {CheckCells, CheckCalendar, CheckPlay, CheckGrowth, CheckEconomy, CheckLeague, CheckHoles})
        check(report);
    return report.lines;
}
