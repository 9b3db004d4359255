// Whether a hole is fair, and worth playing: golfers of four kinds play it many times.
#pragma once

#include "data/conf/Bands.h"
#include "data/conf/ConfPvpCourses.h"
#include "league/console/HolePlay.h"

// One value a round for each measure, "hole" and the golfer's skill: strokes `toPar`; `fewer` strokes than a golfer of
// 50; and as 0 or 1, so that the mean is a share: `greens` hit in regulation, balls `lost` as they are not in after
// par + 6; on a conquest hole, whether its `target` is met. Of head-to-head holes: `ties` of two golfers of 50,
// and of two of 90 with the best clubs where such golfers meet. `otherLine` when these clubs open another way from the
// tee of a par 4 or 5.
std::vector<BalanceValue> TryHole(const GolfBallistics::MapInfo& map, const HoleCard& hole, int rounds);

// "birdie", the number of the stage, and whether a golfer of 50 `passes` it: in its wind and with its ball, one under
// par or better.
std::vector<BalanceValue> TryStage(const GolfBallistics::MapInfo& map, const ConfPvpBirdieCourseMap& stage, int rounds);
