// Whether golf and careers come out as they should: measured values against the bands of content/balance.csv.
#pragma once

#include <string>
#include <vector>

#include "career/console/AutoPlayer.h"
#include "career/console/CareerLog.h"
#include "data/conf/Bands.h"

struct CupPicture;
struct EventPicture;

std::vector<BalanceValue> Measure(ConfMatchEnum match, const EventPicture& picture);
std::vector<BalanceValue> MeasureTour(int level, int ability, const EventPicture& picture);
std::vector<BalanceValue> MeasureCup(int ability, const CupPicture& picture);
// Of the current golfer after the last season. Who began with ten-star clubs is another kind of player: "keenClubs".
std::vector<BalanceValue> Measure(const std::vector<SeasonLog>& seasons, PlayerManner manner, bool hadClubs);

// The median career of each kind of player, age by age, then every band. True when all hold.
bool PrintBalance(const std::vector<BalanceBand>& bands, const std::vector<BalanceValue>& values, const SayLine& say);
