// The golfer's balls. Each kind is stored as one number of wear points: n balls with durability D are n x D points, and
// each hole takes some from the ball in use. The normal ball is never stored and always available.
#pragma once

#include "core/Singleton.h"
#include "data/conf/ConfEnumTypes.h"
#include "facade/Belongings.h"

namespace GameLogic {
class BallManager : public Singleton<BallManager>, public IBallManager {
public:
    void AddBall(ConfGolfBallEnum ballId, int count) override;
    void ChangeBall(ConfGolfBallEnum ballId) override;
    ConfGolfBallEnum GetUsingBallId() override;
    int GetBallCount(ConfGolfBallEnum ballId) override;          // a worn ball counts as one
    int GetBallNowDurability(ConfGolfBallEnum ballId) override;  // wear points left in the ball that is used up next
    const ConfGolfBall* GetBallConfig(ConfGolfBallEnum ballId) override;
    bool IsBallUnlock() override;  // false in college

    // False for the normal ball and for kinds without a valid row: these cannot be added.
    static bool CanAddBall(ConfGolfBallEnum ballId);
};
}  // namespace GameLogic
