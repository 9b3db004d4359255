// Shows the marks and comments for each of the opponent's strokes when its ball has come to rest.
#pragma once

#include "league/play/screens/FightPart.h"

class EnemyShots final : public FightPart {
public:
    void OnFlagShakeEnded();
    void OnFrame() override;
    void Clear() override;

private:
    void PlayOnceRedEnd(const HoleReport::Strikes& strikes);  // shows the last of these strokes

    int endShowRedIndex_ = -1;
    // The opponent's number of strokes, shown when the flag has stopped shaking.
    std::optional<int> pendingEnemyHoleShotCount_;
};
