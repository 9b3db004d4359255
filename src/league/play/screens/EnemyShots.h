// Shows each of the opponent's strokes when its ball has come to rest.
#pragma once

#include "league/play/screens/FightPart.h"

class EnemyShots final : public FightPart {
public:
    void OnFlagShaken();
    void OnFrame() override;
    void Clear() override;

private:
    void PlayOnceRedEnd(const Reports::Strikes& strikes);  // shows the last one

    int endShowRedIndex_ = -1;
    std::optional<int> pendingEnemyHoleShotCount_;  // shown when the flag has stopped shaking
};
