/*
 * Reduces measured values to one statistic per band and reports whether it lies within the limits.
 * EvaluateBands collects and sorts the values for each band, and PrintAndCheckBandResults prints
 * the outcome. Results point into the caller's bands, which must stay alive and in place until
 * then.
 */
#include "data/conf/BalanceBands.h"

#include <fmt/format.h>

#include <algorithm>
#include <numeric>

#include "core/ColumnList.h"
#include "core/Csv.h"

namespace {
double ComputeStatistic(const std::string& stat, const std::vector<double>& sorted) {
    if (stat == "most") return sorted.back();
    if (stat == "mean") return std::accumulate(sorted.begin(), sorted.end(), 0.0) / static_cast<double>(sorted.size());
    // Any other text than "most" or "mean" gives the median.
    return Quantile(sorted, 0.5);
}
}  // namespace

std::vector<BalanceBand> ParseBands(std::string_view csv) { return CSVService::LoadObjects<BalanceBand>(csv); }

std::vector<double> SortedValues(const std::vector<BalanceValue>& values, std::string_view subject, int subjectKey,
                                 std::string_view measure) {
    std::vector<double> found;
    for (const BalanceValue& value : values) {
        if (value.subject == subject && value.subjectKey == subjectKey && value.measure == measure)
            found.push_back(value.value);
    }
    std::sort(found.begin(), found.end());
    return found;
}

double Quantile(const std::vector<double>& sorted, double position) {
    // Adding 0.5 rounds to the nearest index. With four values, position 0.5 gives 1.5 + 0.5 = 2,
    // the upper of the middle two. An empty list would make size() - 1 wrap around.
    return sorted[static_cast<std::size_t>(position * static_cast<double>(sorted.size() - 1) + 0.5)];
}

std::vector<BandResult> EvaluateBands(const std::vector<BalanceBand>& bands, const std::vector<BalanceValue>& values) {
    std::vector<BandResult> results;
    for (const BalanceBand& band : bands) {
        const auto measured = SortedValues(values, band.Of, band.Key, band.Measure);
        // Bands without values must be dropped here, as every statistic needs at least one.
        if (!measured.empty()) results.push_back({&band, ComputeStatistic(band.Stat, measured)});
    }
    return results;
}

bool PrintAndCheckBandResults(const std::vector<BandResult>& results, const LinePrinter& printLine) {
    bool areAllInside = true;
    for (const BandResult& result : results) {
        const BalanceBand& band = *result.band;
        printLine(fmt::format("{:<14}{:>5}  {:<15}{:<7}{:>8.2f}  wanted {} to {}{}", band.Of, band.Key, band.Measure,
                              band.Stat, result.value, band.Low, band.High, result.IsInsideBand() ? "" : "  OUTSIDE"));
        // Keeps going after a failure so that every line is printed; no results count as true.
        areAllInside &= result.IsInsideBand();
    }
    return areAllInside;
}
