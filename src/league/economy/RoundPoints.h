// The points of a weekly round.
#pragma once

namespace BattleUtils {
// `distance`: the distances to the pin on all holes, summed, in thousandths of a point. `distanceScore` weights the
// points for being near. A stroke costs 1,000 points.
int CalculatePinProximityScore(int holes, int par, int stroke, double distance, double distanceScore);
}  // namespace BattleUtils
