// Shows how many putter guides are left, and the button that uses one: it lengthens the preview line of the next
// stroke.
#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "league/LGItemData.h"

class GreenChallengeController;

class GreenGuideCell final : public Component {
public:
    Field<Button> pathGoodsItem{this, "pathGoodsItem"}, pathGoodsUseButton{this, "pathGoodsUseButton"};
    Field<Image> pathGoodsBgImage{this, "pathGoodsBgImage"}, pathGoodsIconImage{this, "pathGoodsIconImage"};
    Field<Text> pathGoodsCountText{this, "pathGoodsCountText"};
    Field<Node> pathGoodsUsingTip{this, "pathGoodsUsingTip"};

    void ShowIcon();
    void Refresh(const GreenChallengeController& challenge);
    void ShowTip();
    void UsePutterGuide(GreenChallengeController& challenge);
    void StopEffect();
    void OnDisable() override { StopEffect(); }

private:
    void PlayEffect();

    LGItemData goods_;
    Ref<Node> ghost_;  // a copy of the icon that grows and fades
};
