// The opponent's strokes, each shown at the moment in which its ball came to rest.
#pragma once

#include "league/play/screens/FightPart.h"

class EnemyShots final : public FightPart {
public:
    void OnFlagShaken();
    void OnFrame() override;
    void Clear() override;

private:
    void PlayOnceRedEnd(const Reports::Strikes& strikes);  // the last of them

    int endShowRedIndex_ = -1;
    std::optional<int> pendingEnemyHoleShotCount_;  // counted when the flag has shaken
};
