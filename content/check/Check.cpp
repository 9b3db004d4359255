#include "Check.h"

std::vector<std::string> CheckWorld() {
    Report report;
    for (const auto check : {CheckCells, CheckCalendar, CheckPlay, CheckGrowth, CheckEconomy, CheckHoles})
        check(report);
    return report.lines;
}
