// What a round of the league is worth in points.
#pragma once

namespace BattleUtils {
// `distance` is the sum of each hole's distance to the pin, in thousandths of a point; a stroke is worth 1,000 points.
int CalculatePinProximityScore(int holes, int par, int stroke, double distance, double distanceScore);
}  // namespace BattleUtils
