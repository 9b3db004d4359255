// Gold that was won flies from where it lay into the lobby's counter. It lies over all of the lobby.
#pragma once

#include "league/lobby/screens/LGCoinFlyItem.h"
#include "league/screens/LGAllResourceItem.h"
#include "ui/framework/ComponentPool.h"

class LGMainCoins final : public Component {
public:
    Field<Node> coin{this, "coin"};  // what all of them are copies of

    void InitCoinPool();  // once
    // Every coin that still flies goes back.
    void Clear() { coinItemPool_.ClearOutComponent(); }
    // The higher the match's level, the more of them. `topCoinIcon` is the counter's.
    void FlyCoin(const RectTransform* from, const RectTransform* topCoinIcon, int level);
    // The counter first shows what there was before the win.
    void PlayCoinAddFullAnim(const RectTransform* from, LGAllResourceItem* counter, int level, int coins);

private:
    ComponentPool<LGCoinFlyItem> coinItemPool_;
};
