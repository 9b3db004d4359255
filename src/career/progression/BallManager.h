// The golfer's balls. A kind is one pool of wear points: n balls of durability D are n x D points, and each hole takes
// some off. The normal ball is never stored and always usable.
#pragma once

#include "core/Singleton.h"
#include "facade/GameLogic.h"

namespace GameLogic {
class BallManager : public Singleton<BallManager>, public IBallManager {
public:
    void AddBall(ConfGolfBallEnum ballId, int count) override;
    void ChangeBall(ConfGolfBallEnum ballId) override;
    ConfGolfBallEnum GetUsingBallId() override;
    int GetBallCount(ConfGolfBallEnum ballId) override;          // a worn ball counts as one
    int GetBallNowDurability(ConfGolfBallEnum ballId) override;  // of the ball that is being worn
    const ConfGolfBall* GetBallConfig(ConfGolfBallEnum ballId) override;
    bool IsBallUnlock() override;

    // Whether balls of this kind can be added to the stock at all.
    static bool CanHold(ConfGolfBallEnum ballId);
};
}  // namespace GameLogic
