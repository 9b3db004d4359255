// The coach's target for a season, and at its end whether it was met.
#pragma once

#include "career/flow/PromptData.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/ICheckNextPop.h"
#include "ui/framework/Screen.h"

class SeasonTargetUI final : public APanelController<SeasonTargetUIProperties>, public ICheckNextPop {
public:
    Field<Button> okBtn{this, "okBtn"};
    Field<Text> btnText{this, "btnText"}, dialogText{this, "dialogText"};
    Field<SeasonTargetItem> targetItem{this, "targetItem"};
    Field<Node> rewardPanel{this, "rewardPanel"};  // hidden without a reward, faded when the target was missed
    Field<Image> rewardIcon{this, "rewardIcon"};
    Field<Text> rewardText{this, "rewardText"};
    void OnPropertiesSet() override;
    void AddListeners() override;
};
