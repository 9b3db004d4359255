#include "Check.h"

std::vector<std::string> CheckWorld() {
    Report report;
    for (const auto check : {CheckCells, CheckCalendar, CheckPlay, CheckGrowth, CheckEconomy}) check(report);
    return report.lines;
}
