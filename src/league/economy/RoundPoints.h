// The points of a weekly round.
#pragma once

namespace BattleUtils {
// `distance`: the sum of the distances to the pin on all holes, in ten-thousandths of a metre. Each stroke costs 1,000
// points, and each 0.1 m costs `distanceScore` points, up to 30 m per hole on average.
int CalculatePinProximityScore(int holes, int par, int stroke, double distance, double distanceScore);
}  // namespace BattleUtils
