// Measures tournaments and whole careers, and compares the values with the bands in content/balance.csv.
#pragma once

#include <string>
#include <vector>

#include "career/console/AutoPlayer.h"
#include "career/console/CareerLog.h"
#include "data/conf/BalanceBands.h"
#include "data/conf/ConfEnumTypes.h"

struct CupStatistics;
struct TournamentStatistics;

std::vector<BalanceValue> MeasureTournamentBalance(ConfMatchEnum match, const TournamentStatistics& statistics);
std::vector<BalanceValue> MeasureIndividualTourBalance(int level, int ability, const TournamentStatistics& statistics);
std::vector<BalanceValue> MeasureCelebrityCupBalance(int ability, const CupStatistics& statistics);
// Measures the current golfer's career after its last season. `playerKind` is a PlayerKind, with "Clubs" after it
// if the golfer began with clubs at step 10, or "Second" if the account has already finished a career.
std::vector<BalanceValue> MeasureCareerBalance(const std::vector<SeasonLog>& seasons, const std::string& playerKind);
// For each kind of player, returns the percentage of years whose target such players rarely meet. `careerValues` must
// come from many careers, because a single one doesn't show which targets these are.
std::vector<BalanceValue> MeasureUnreachableTargetShare(const std::vector<BalanceValue>& careerValues);

// Prints the median career of each PlayerKind, age by age, then the result of each band. Returns true when all values
// are inside their bands.
bool PrintAndCheckBalance(const std::vector<BalanceBand>& bands, const std::vector<BalanceValue>& values,
                          const LinePrinter& printLine);
