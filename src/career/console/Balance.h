// Measures tournaments and whole careers, and compares the values with the bands in content/balance.csv.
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
// Measures the current golfer's career after its last season. `who` is the kind of player: a PlayerManner, with "Clubs"
// after it if the golfer began with clubs at step 10, or "Second" if the account has already finished a career.
std::vector<BalanceValue> Measure(const std::vector<SeasonLog>& seasons, const std::string& who);
// For each kind of player, the percentage of years with a target that such players rarely meet. It takes many careers
// to tell which targets these are.
std::vector<BalanceValue> MeasureTargets(const std::vector<BalanceValue>& careers);

// Prints the median career of each PlayerManner, age by age, then how each band compares. Returns true when all hold.
bool PrintBalance(const std::vector<BalanceBand>& bands, const std::vector<BalanceValue>& values, const SayLine& say);
