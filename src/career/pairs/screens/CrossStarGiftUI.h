// One of these items, whenever the cards of the partners have filled the gauge.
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
