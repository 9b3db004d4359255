/*
 * Sends a burst of pooled coins from a place in the lobby to the gold counter. InitCoinPool has to
 * run before the first flight. PlayCoinAddFullAnim sets the counter back, launches the coins and
 * updates the counter after a fixed delay; only time links the two, not the landing of a coin.
 */
#include "league/lobby/screens/LGMainCoins.h"

#include "core/AudioManager.h"
#include "league/LG.h"
#include "ui/common/LayoutExtensions.h"

namespace {
constexpr int kInitialPoolSize = 3;
constexpr float kSoundDelaySeconds = 0.3f, kCounterDelaySeconds = 1;

struct CoinBurst {
    int coins;
    float spread;
};
// Level 3 sends 5 coins, level 4 sends 8 and level 7 sends 15, each step with a wider scatter.
constexpr CoinBurst CoinBurstForLevel(int level) {
    return level < 4 ? CoinBurst{5, 150} : level < 7 ? CoinBurst{8, 200} : CoinBurst{15, 250};
}
}  // namespace

void LGMainCoins::InitCoinPool() {
    if (coinItemPool_.IsInited()) return;
    const auto clear = [](LGCoinFlyItem* item) { item->ClearAnim(); };
    coinItemPool_.BeforeGetFormPoolAction = clear;
    coinItemPool_.BeforeReturnToPoolAction = clear;
    coinItemPool_.InitComponentPool(coin, kInitialPoolSize, GetNode(), clear);
}

void LGMainCoins::FlyCoin(const RectTransform* from, const RectTransform* topCoinIcon, int level) {
    Later::After(kSoundDelaySeconds, [] { AudioManager::Instance().PlaySound(SoundId::LG_COIN_FLY); }, true);
    const RectTransform* const layer = RectTransform::Of(GetNode());
    // The coins move in positions local to this layer, so both ends are converted to it.
    const Vec3 start = Utility::ConvertLocalPosition(from, {}, layer),
               end = Utility::ConvertLocalPosition(topCoinIcon, {}, layer);
    const CoinBurst burst = CoinBurstForLevel(level);
    for (int i = 0; i < burst.coins; ++i) {
        // When the pool yields no item, the burst just has one coin fewer.
        if (LGCoinFlyItem* const item = coinItemPool_.GetComponentFormPool())
            item->PlayAnim(start, end, burst.spread,
                           [this](LGCoinFlyItem* landed) { coinItemPool_.ReturnComponentToPool(landed, true); });
    }
}

void LGMainCoins::PlayCoinAddFullAnim(const RectTransform* from, LGAllResourceItem* counter, int level, int coins) {
    // The stored gold must already include the win: with 1500 stored and 200 won, the counter
    // starts at 1300.
    counter->SetMoney(LG::Data().UpdateData().user().gold() - coins);
    FlyCoin(from, counter->coinIcon, level);
    Later::After(kCounterDelaySeconds, [counter = Ref<LGAllResourceItem>(counter)] {
        if (counter) counter->UpdateResource();
    });
}
