// Whether golf and careers come out as they should: measured values against the bands of content/balance.csv.
#pragma once

#include <string>
#include <vector>

#include "career/console/AutoPlayer.h"
#include "career/console/CareerLog.h"
#include "core/Columns.h"

struct EventPicture;

// One row of the file. `Of` is "event", with its match as `Key`, or how a career was played: a `Key` is then an age,
// the match of its seasons, or 0 for all of it. `Stat` is what counts of all careers: median, mean or most.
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
std::vector<BalanceValue> Measure(const std::vector<SeasonLog>& seasons, PlayerManner manner);  // after the last one

struct BandResult {
    const BalanceBand* band;
    double value;  // not a number when nothing was measured
    bool Holds() const { return value >= band->Low && value <= band->High; }
};
// Of those bands for which at least one value was measured.
std::vector<BandResult> Compare(const std::vector<BalanceBand>& bands, const std::vector<BalanceValue>& values);

// The median career of each kind of player, age by age, then every band. True when all hold.
bool PrintBalance(const std::vector<BalanceBand>& bands, const std::vector<BalanceValue>& values, const SayLine& say);
