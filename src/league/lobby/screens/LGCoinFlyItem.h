// A coin that jumps out of a heap and flies to the lobby's counter. Coins are reused, and invisible between flights.
#pragma once

#include <functional>

#include "engine/canvas/Confetti.h"
#include "engine/canvas/Image.h"
#include "engine/scene/Tween.h"

class LGCoinFlyItem final : public Component {
public:
    Field<RectTransform> coinLightRoot{this, "coinLightRoot"}, coinStarImage{this, "coinStarImage"},
        coinScaleRoot{this, "coinScaleRoot"};
    Field<Confetti> particles{this, "particles"};
    Value<float> starRange{this, "starRange", 40};  // maximum distance of the sparkles from the coin

    // Positions are relative to the coins' parent. `midPosRange`: maximum distance to which the coins scatter.
    void PlayAnim(Vec3 startPos, Vec3 endPos, float midPosRange, std::function<void(LGCoinFlyItem*)> onFinished);
    void ClearAnim();

private:
    void Fly(Vec3 endPos, std::function<void(LGCoinFlyItem*)> onFinished);
    Sequence seq_;
};
