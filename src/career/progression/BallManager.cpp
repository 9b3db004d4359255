/*
 * Keeps the golfer's stock of special balls as wear points in ballData and converts between points
 * and balls. AddBall turns balls into points, while GetBallCount and GetBallNowDurability turn the
 * points back into whole balls and the rest of the worn one. These conversions divide by the
 * durability from the table, so kinds with a durability below 1 are refused on both ways.
 */
#include "career/progression/BallManager.h"

#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "core/Numbers.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "services/ReportLogManager.h"

namespace GameLogic {
const ConfGolfBall* BallManager::GetBallConfig(ConfGolfBallEnum ballId) {
    return ConfTable<ConfGolfBall>().GetByID(ballId);
}

bool BallManager::CanAddBall(ConfGolfBallEnum ballId) {
    if (ballId == ConfGolfBallEnum::Normal) return false;
    const ConfGolfBall* conf = ConfTable<ConfGolfBall>().GetByID(ballId);
    return conf && conf->Durability >= 1;
}

void BallManager::AddBall(ConfGolfBallEnum ballId, int count) {
    if (ballId == ConfGolfBallEnum::Normal) return;
    if (count < 1) return GolfDebug::LogError("AddBall: count error:", count);
    // After this check GetBallConfig can't return null below. Three balls with a durability of 5
    // add 15 points.
    if (!CanAddBall(ballId)) return GolfDebug::LogError("AddBall: ballId error:", ballId);
    ::RoleData& role = FastLink::RoleData();
    role.ballData.balls[ballId] += static_cast<double>(count) * GetBallConfig(ballId)->Durability;
    SaveData(role);
}

void BallManager::ChangeBall(ConfGolfBallEnum ballId) {
    ::RoleData& role = FastLink::RoleData();
    // Having an entry is enough to choose a ball; the normal ball has none and is let through
    // separately.
    if (ballId != ConfGolfBallEnum::Normal && !role.ballData.balls.contains(ballId)) return;
    role.ballData.ballId = ballId;
    SaveData(role);
    // Raised after the change, so a listener that asks GetUsingBallId gets the new ball.
    ActionManager::ChangeBallUI::ChangeUseBall.Raise();
    ReportLogManager::LogUseBall(static_cast<int>(ballId), GetBallCount(ballId));
}

ConfGolfBallEnum BallManager::GetUsingBallId() { return FastLink::RoleData().ballData.ballId; }

int BallManager::GetBallCount(ConfGolfBallEnum ballId) {
    const double* points = FastLink::RoleData().ballData.balls.Find(ballId);
    if (!points) return 0;
    const ConfGolfBall* conf = GetBallConfig(ballId);
    if (!conf || conf->Durability < 1) {
        GolfDebug::LogError("BallManager , GetBallCount , confBall == null , ballId = ", ballId);
        return 0;
    }
    // Rounds up so that the started ball counts: 11 points with a durability of 5 are 2.2, which
    // gives 3 balls.
    return CeilToInt(static_cast<float>(*points) / static_cast<float>(conf->Durability));
}

int BallManager::GetBallNowDurability(ConfGolfBallEnum ballId) {
    const double* points = FastLink::RoleData().ballData.balls.Find(ballId);
    if (!points) return 0;
    const ConfGolfBall* conf = GetBallConfig(ballId);
    if (!conf || conf->Durability < 1) {
        GolfDebug::LogError("BallManager , GetBallNowDurability , confBall == null , ballId = ", ballId);
        return 0;
    }
    const int wornBallPoints = RoundToInt(static_cast<float>(*points)) % conf->Durability;
    // With a durability of 5, 11 points leave 1 for the worn ball. 10 points leave no remainder,
    // which means that the next ball is still whole, so the result is 5 and not 0.
    return wornBallPoints == 0 ? conf->Durability : wornBallPoints;
}

bool BallManager::IsBallUnlock() { return FastLink::RoleMiniData().matchId != ConfMatchEnum::CGL; }
}  // namespace GameLogic
