// The possible club gifts. The cards that the player chooses during matches fill a gauge; when it is full, the player
// can claim one of the gifts, drawn at random.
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
