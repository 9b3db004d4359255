// The whole hole from above, with both players' marks and the way of the player's ball.
#pragma once

#include "league/play/screens/FightPart.h"

class BigMap final : public FightPart {
public:
    void SetMapData();  // picture, flags, and the marks of all strokes so far
    void DrawAllLine();
    void PlayDrawLineAnim();   // of the latest stroke, while it lands
    void RefreshBigMapLine();  // dashes from the ball to the hole
    void AddBlueBigMapMark();  // of the player's latest stroke
    void AddRedBigMapMark(int index, const proto::StrikeData& strike, std::function<void()> shown = nullptr);
    void PlayShakeEndFlagAnim(std::function<void()> shaken);
    void Clear() override;
};
