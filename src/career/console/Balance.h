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
// Of the current golfer after the last season. `who` is the player's manner. Who began with ten-star clubs is another
// kind of player ("keenClubs"), and so is whoever has a career behind them ("keenSecond").
std::vector<BalanceValue> Measure(const std::vector<SeasonLog>& seasons, const std::string& who);
// Which targets are out of reach only many careers together can tell: the share of each kind of player's years that
// brought one of these.
std::vector<BalanceValue> MeasureTargets(const std::vector<BalanceValue>& careers);

// The median career of each kind of player, age by age, then every band. True when all hold.
bool PrintBalance(const std::vector<BalanceBand>& bands, const std::vector<BalanceValue>& values, const SayLine& say);
