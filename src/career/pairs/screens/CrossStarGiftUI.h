// The possible club gifts. The cards that partners offer fill a gauge; when it is full, the player gets one of the
// gifts at random.
#pragma once

#include "ui/framework/Screen.h"

class CrossStarGiftUI final : public APanelController<> {
public:
    Field<Button> closeButton{this, "closeButton"}, grayButtonMid{this, "grayButtonMid"},
        greenButtonMid{this, "greenButtonMid"};
    Field<Node> rankRewardContent{this, "rankRewardContent"};
    void OnPropertiesSet() override;
    void AddListeners() override;
};
