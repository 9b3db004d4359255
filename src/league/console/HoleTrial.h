// Checks whether a hole is fair and worth playing: computer golfers of different skill play it many times.
#pragma once

#include "data/conf/Bands.h"
#include "data/conf/ConfPvpCourses.h"
#include "league/console/HolePlay.h"

// Values under "hole" and a skill, one per round. Yes and no are 1 and 0, so that their mean is a share.
//   10 lost       the ball is not in after par + 6 strokes
//   30 target     the target of a conquest hole is met
//   50 toPar      strokes above par
//   50 greens     the green is hit in regulation
//   50 ties       two golfers of about this skill tie; only on head-to-head holes
//   90 ties       the same with the best clubs; only on the highest level
//   90 fewer      strokes fewer than the golfer of skill 50
//   90 otherLine  the best clubs open another line from the tee of a par 4 or 5; only one value
std::vector<BalanceValue> TryHole(const GolfBallistics::MapInfo& map, const HoleCard& hole, int rounds);

// Values under "birdie" and the stage's number: `passes` is 1 when a golfer of skill 50 plays the stage under par, in
// its wind and with its recommended ball.
std::vector<BalanceValue> TryStage(const GolfBallistics::MapInfo& map, const ConfPvpBirdieCourseMap& stage, int rounds);
