// This function has a file of its own, because the rest of GolfBallistics needs neither tables nor the log.
#include "core/GolfDebug.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfigManger.h"
#include "league/ball/GolfBallistics.h"

double GolfBallistics::GetHitDistance(int clubId, double velocityMag) {
    const ConfPvpClub* const club = ConfTable<ConfPvpClub>().GetByID(clubId);
    if (!club) {
        GolfDebug::LogError("GetHitDistance: Club not found for ID ", clubId);
        return 0;
    }
    isCalcLength_ = true;
    const State end = SimulateHit(0, 0, velocityMag, club->HeadDeg, 0, club->BackSpin, 0, 0, 0);
    isCalcLength_ = false;
    return Vector2Double{end.x, end.y}.magnitude();
}
