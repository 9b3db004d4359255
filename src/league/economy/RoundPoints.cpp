/*
 * Adds a distance part that stops at zero to a stroke part that can go negative.
 */
#include "league/economy/RoundPoints.h"

#include <algorithm>

int BattleUtils::CalculatePinProximityScore(int holes, int par, int stroke, double distance, double distanceScore) {
    return static_cast<int>(std::max(0.0, holes * 300 - distance / 1000) * distanceScore +
                            (par + 7 * holes - stroke) * 1000);
}
