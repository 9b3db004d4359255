// The conditions for inviting a partner to the celebrity cup, and whether the golfer meets them.
#pragma once

#include "ui/common/SmallWidgets.h"
#include "ui/framework/Screen.h"

class CrossStarConditionUI final : public APanelController<> {
public:
    Field<SeasonTargetItem> condition1{this, "condition1"}, condition2{this, "condition2"};  // for clubs, for abilities
    Field<Text> fragmentTip{this, "fragmentTip"};
    Field<Button> openGrowthPackBtn{this, "openGrowthPackBtn"}, okBtn{this, "okBtn"}, closeBtn{this, "closeBtn"};
    void OnPropertiesSet() override;
    void AddListeners() override;
};
