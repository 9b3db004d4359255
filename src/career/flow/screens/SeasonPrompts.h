// A season's stage begins with a banner, and the coach says what she wants of it; at its end, whether she got it.
#pragma once

#include "career/flow/PromptData.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/ICheckNextPop.h"
#include "ui/framework/Screen.h"

// Opens, gleams and closes by itself. Meanwhile the home behind it takes no touches.
class MatchStartBannerUI final : public APanelController<VOMatchStartBannerData>, public ICheckNextPop {
public:
    Field<RectTransform> banner{this, "banner"};
    Field<Image> bgShiny{this, "bgShiny"}, textImage{this, "textImage"};
    void OnPropertiesSet() override;
    void AfterActive() override;
    void WhileHiding() override { enterSeq_.Kill(); }

private:
    void Leave();
    Sequence enterSeq_;
};

class SeasonTargetUI final : public APanelController<SeasonTargetUIProperties>, public ICheckNextPop {
public:
    Field<Button> okBtn{this, "okBtn"};
    Field<Text> btnText{this, "btnText"}, dialogText{this, "dialogText"};
    Field<SeasonTargetItem> targetItem{this, "targetItem"};
    Field<Node> rewardPanel{this, "rewardPanel"};  // gone without a reward, pale when it was missed
    Field<Image> rewardIcon{this, "rewardIcon"};
    Field<Text> rewardText{this, "rewardText"};
    void OnPropertiesSet() override;
    void AddListeners() override;
};
