// What a trial of the game is held to: measured values against the bands of content/balance.csv, which stand there for
// careers, holes and the league.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "core/Columns.h"

// Where a long run tells what it found, line by line.
using SayLine = std::function<void(const std::string&)>;

// One row of the file. `Of` and `Key`: an event and its match; a single tour and its level; the celebrity cup and its
// golfer's ability; how a career was played, and an age, the match of its seasons, or 0 for all of it; for the league,
// holes and the skill of their golfer, or how its players live and 0. `Stat` is what counts of all
// values: median, mean or most.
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

struct BandResult {
    const BalanceBand* band;
    double value;  // not a number when nothing was measured
    bool Holds() const { return value >= band->Low && value <= band->High; }
};

std::vector<BalanceBand> ReadBands(std::string_view csv);
// Of those bands for which at least one value was measured.
std::vector<BandResult> Compare(const std::vector<BalanceBand>& bands, const std::vector<BalanceValue>& values);
// A line for each of them. True when all hold.
bool PrintBands(const std::vector<BandResult>& results, const SayLine& say);

// The values of one measure, from the lowest to the highest, and the one that such a share lies below.
std::vector<double> SortedValues(const std::vector<BalanceValue>& values, std::string_view of, int key,
                                 std::string_view measure);
double ValueAt(const std::vector<double>& sorted, double share);
