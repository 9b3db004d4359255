// Whether golf and careers come out as they should: measured values against the bands of content/balance.csv.
#pragma once

#include <string>
#include <vector>

#include "career/console/CareerLog.h"
#include "core/Columns.h"

struct EventPicture;

// One row of the file. `Of` and `Key`: an event and its match, an age, a whole career (and the match of its seasons, or
// 0), the career of an idle player. `Stat` is what counts of all careers: median, mean or most.
struct BalanceBand : ConfigBase {
    TABLE_ROW(BalanceBand);
    COLUMN(std::string, Of);
    COLUMN(int, Key);
    COLUMN(std::string, Measure);
    COLUMN(std::string, Stat);
    COLUMN(float, Low);
    COLUMN(float, High);
    TABLE_KEY(Of, Key, Measure);
};

struct BalanceValue {
    std::string of;
    int key = 0;
    std::string measure;
    double value = 0;
};

std::vector<BalanceBand> ReadBands(std::string_view csv);
std::vector<BalanceValue> Measure(ConfMatchEnum match, const EventPicture& picture);
// After the last season; `of` is "career", or "idle" when nobody looked after the golfer.
std::vector<BalanceValue> Measure(const std::vector<SeasonLog>& seasons, const std::string& of);

struct BandResult {
    const BalanceBand* band;
    double value;  // not a number when nothing was measured
    bool Holds() const { return value >= band->Low && value <= band->High; }
};
// Of those bands for which at least one value was measured.
std::vector<BandResult> Compare(const std::vector<BalanceBand>& bands, const std::vector<BalanceValue>& values);

// The 10, 50 and 90 % values for each age, then every band. True when all hold.
bool PrintBalance(const std::vector<BalanceBand>& bands, const std::vector<BalanceValue>& values, const SayLine& say);
