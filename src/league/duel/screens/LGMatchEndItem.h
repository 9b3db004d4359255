// One player's row in the result: their strokes or play-off distance, the cups that they got or lost, and the winner's
// gold.
#pragma once

#include "data/conf/ConfPvpMatches.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "league/duel/screens/LGMatchEndData.h"

class LGMatchEndItem final : public Component {
public:
    // The winner's glow and stamp.
    Field<RectTransform> winLightImage{this, "winLightImage"}, winImage{this, "winImage"};
    Field<Text> cupText{this, "cupText"}, nameText{this, "nameText"}, strikesText{this, "strikesText"},
        cupChangeText{this, "cupChangeText"}, coinChangeText{this, "coinChangeText"};
    Field<Image> icon{this, "icon"}, nationalIcon{this, "nationalIcon"};
    Field<Node> coinChangePanel{this, "coinChangePanel"};
    Field<Node> plusText{this, "plusText"};  // the sign before the cups that the winner got
    Value<Color> greenColor{this, "greenColor", {0, 1, 0, 1}}, normalColor{this, "normalColor", {0, 0, 0, 1}};

    // `mapInfo` is only needed after a play-off.
    void SetData(const proto::Role& role, const LGMatchEndData& data, const MapInfo* mapInfo);
    bool IsWin() const { return isWin_; }
    const ConfPvpMatch1vs1* Level() const { return level_; }  // null when this version doesn't know the level

    void PrepareEntranceAnimation();
    void PlayEntranceAnimation();
    void StopEntranceAnimation() { entrance_.Kill(); }
    void ResetEntranceAnimation();

private:
    const ConfPvpMatch1vs1* level_ = nullptr;
    bool isWin_ = false;
    Sequence entrance_;
};
