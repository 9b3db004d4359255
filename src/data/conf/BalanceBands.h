// Checks the game's balance: compares values measured in simulated play with the bands of content/balance.csv.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "core/Columns.h"

// Receives the output of a long run, line by line.
using LinePrinter = std::function<void(const std::string&)>;

// One row of the file. The "median", "mean" or highest value ("most") of a measure must be between `Low` and `High`.
// `Stat` says which of these. `Of` and `Key` say what is measured:
//     Of             what is measured                Key
//     tournament     one tournament of the career    its ConfMatchEnum
//     tour           an individual tour              its level
//     cup            the celebrity cup               the golfer's ability
//     keen, ...      careers of one kind of player   an age, the ConfMatchEnum of a season, or 0 for the whole career
//     hole           the league's holes              the golfer's skill
//     birdie         the league's birdie challenge   the stage
//     daily, ...     one kind of league player       0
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
    std::string subject;
    int subjectKey = 0;
    std::string measure;
    double value = 0;
};

struct BandResult {
    const BalanceBand* band;
    double value;  // the `Stat` of all measured values, such as their median
    bool IsInsideBand() const { return value >= band->Low && value <= band->High; }
};

std::vector<BalanceBand> ParseBands(std::string_view csv);
// One result for each band that has at least one value.
std::vector<BandResult> EvaluateBands(const std::vector<BalanceBand>& bands, const std::vector<BalanceValue>& values);
// Prints one line per result. Returns true when all of them are inside their bands.
bool PrintAndCheckBandResults(const std::vector<BandResult>& results, const LinePrinter& printLine);

// SortedValues returns the values of one measure, the lowest first. Quantile picks one of them by its position, from 0
// for the lowest to 1 for the highest; there must be at least one.
std::vector<double> SortedValues(const std::vector<BalanceValue>& values, std::string_view subject, int subjectKey,
                                 std::string_view measure);
double Quantile(const std::vector<double>& sorted, double position);
