// Lets won gold fly into the counter at the top of the lobby. This layer covers the whole lobby.
#pragma once

#include "league/lobby/screens/LGCoinFlyItem.h"
#include "league/screens/LGAllResourceItem.h"
#include "ui/framework/ComponentPool.h"

class LGMainCoins final : public Component {
public:
    Field<Node> coin{this, "coin"};  // copied for each flying coin

    void InitCoinPool();  // further calls do nothing
    // Returns all flying coins to the pool.
    void Clear() { coinItemPool_.ClearOutComponent(); }
    // More coins fly for higher levels. `topCoinIcon`: the icon of the counter.
    void FlyCoin(const RectTransform* from, const RectTransform* topCoinIcon, int level);
    // The counter first shows the gold without these `coins`, then counts up to all of it.
    void PlayCoinAddFullAnim(const RectTransform* from, LGAllResourceItem* counter, int level, int coins);

private:
    ComponentPool<LGCoinFlyItem> coinItemPool_;
};
