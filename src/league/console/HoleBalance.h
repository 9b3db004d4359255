// Checks whether a hole is fair and worth playing: computer golfers of different skill play it many times.
#pragma once

#include "data/conf/BalanceBands.h"
#include "data/conf/ConfPvpCourses.h"
#include "league/console/HolePlay.h"

// Lets golfers play the hole `rounds` times, in its constant wind or else in random ones, and returns these measures,
// with the subject "hole" and the golfer's skill as its key. Each has one value per round, otherLine only one. Yes is 1
// and no is 0, so that the mean is a share.
//   skill  measure
//   10     lost       the ball is not in after par + 6 strokes
//   30     target     the target of a conquest hole is met
//   50     toPar      strokes above par
//   50     greens     the green is hit in regulation
//   50     ties       two golfers of about this skill tie; only on head-to-head holes
//   90     ties       the same with the best clubs; only on the highest level
//   90     fewer      strokes fewer than the golfer of skill 50
//   90     otherLine  the best clubs open another way to play a par 4 or 5 from the tee
std::vector<BalanceValue> MeasureHoleBalance(const MapInfo& map, const HoleData& hole, int rounds);

// Returns the places on which a ball can get stuck: no stroke leads on from there with the weakest clubs and against
// the strongest wind. They are in yards from the tee, as in content/courses. Looks at the tees and at the grass and
// sand every ten yards.
std::vector<std::string> FindDeadEnds(const MapInfo& map);

// Returns one value `passes` per round, with the subject "birdie" and the stage's number as its key: 1 when a golfer of
// skill 50 plays the stage under par, in its wind and with its recommended ball, else 0.
std::vector<BalanceValue> MeasureBirdieStageBalance(const MapInfo& map, const ConfPvpBirdieCourseMap& stage,
                                                    int rounds);
