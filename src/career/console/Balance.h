// Whether golf and careers come out as they should: measured values against the bands of content/balance.csv.
#pragma once

#include <string>
#include <vector>

#include "career/console/CareerLog.h"
#include "data/conf/Bands.h"

struct EventPicture;

std::vector<BalanceValue> Measure(ConfMatchEnum match, const EventPicture& picture);
// After the last season; `of` is "career", or "idle" when nobody looked after the golfer.
std::vector<BalanceValue> Measure(const std::vector<SeasonLog>& seasons, const std::string& of);

// The 10, 50 and 90 % values for each age, then every band. True when all hold.
bool PrintBalance(const std::vector<BalanceBand>& bands, const std::vector<BalanceValue>& values, const SayLine& say);
